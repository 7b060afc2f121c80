/*
 * Shows a mesh by itself or as part of a static batch. BatchStatically merges submeshes of many
 * renderers into one mesh in the root's space, and each renderer notes which merged submeshes are
 * its own. Show uses the batch while its root exists. A new or changed mesh drops the renderer's
 * part, and it shows its own mesh again.
 */
#include "engine/render/renderers/mesh_renderer.h"

#include <algorithm>

namespace Engine {

void MeshRenderer::SetMesh(std::shared_ptr<Engine::Mesh> mesh) {
  if (mesh == mesh_) return;
  if (mesh_) mesh_->Changed.Unsubscribe<&MeshRenderer::OnMeshChanged>(*this);
  mesh_ = std::move(mesh);
  if (mesh_) mesh_->Changed.Subscribe<&MeshRenderer::OnMeshChanged>(*this);
  OnMeshChanged();
}

void MeshRenderer::OnMeshChanged() {
  batch_.reset();
  submeshesInBatch_.clear();
  OnBoundsChanged();
}

Box MeshRenderer::Bounds() const {
  return Object().Transform.ToWorld(mesh_ ? mesh_->Bounds() : Box());
}

ShownMesh MeshRenderer::Show(const CameraView&) {
  if (batch_ && batch_->root) {
    // The renderers of a batch share this instance. They may all write it, since the rows depend
    // on the root alone; tints are already in the vertex colours.
    batch_->instance.Rows = RowsOf(batch_->root->Transform.Matrix());
    return {.Mesh = &batch_->mesh, .Instances = {&batch_->instance, 1}, .Submeshes = submeshesInBatch_};
  }
  instance_.Rows = RowsOf(Object().Transform.Matrix());
  instance_.Tint = Tint;
  return {.Mesh = mesh_.get(), .Instances = {&instance_, 1}};
}

namespace {
struct BatchedSubmesh {
  MeshRenderer* renderer;
  size_t submesh;
  const Material* material;
};
}  // namespace

// Those of one material stand together, so that their triangles follow each other.
static std::vector<BatchedSubmesh> SubmeshesToBatch(std::span<GameObject* const> objects) {
  std::vector<BatchedSubmesh> submeshes;
  for (const GameObject* object : objects) {
    for (MeshRenderer* renderer : object->GetAllBelow<MeshRenderer>(GameObject::Which::All)) {
      // Meshes with bones stay out, as one matrix can't place their vertices.
      if (!renderer->Mesh() || !renderer->Mesh()->BoneBounds().empty()) continue;
      const Renderer::MaterialList& materials = renderer->SharedMaterials();
      for (size_t submesh = 0; submesh < renderer->Mesh()->SubmeshCount(); ++submesh) {
        submeshes.push_back({renderer, submesh, submesh < materials.size() ? materials[submesh].get() : nullptr});
      }
    }
  }
  std::ranges::stable_sort(submeshes, {}, &BatchedSubmesh::material);
  return submeshes;
}

static void TintSubmesh(MeshData& data, size_t submesh, Color tint) {
  // The smallest and largest index of an empty list would be undefined.
  if (tint == Color{} || data.Submeshes[submesh].empty()) return;
  data.Colors.resize(data.Positions.size());
  // Indices 12, 14, 13 tint the vertices 12 to 14, so that whole range must belong to this submesh
  // alone.
  const auto [first, last] = std::ranges::minmax(data.Submeshes[submesh]);
  for (uint32_t vertex = first; vertex <= last; ++vertex) {
    data.Colors[vertex] = AsColor(AsVector(data.Colors[vertex]) * AsVector(tint));
  }
}

void MeshRenderer::BatchStatically(std::span<GameObject* const> objects, GameObject& root) {
  const std::vector<BatchedSubmesh> submeshes = SubmeshesToBatch(objects);
  const Matrix4 worldToRoot = glm::inverse(root.Transform.Matrix());
  std::vector<MeshPart> parts;
  for (const auto& [renderer, submesh, material] : submeshes) {
    parts.push_back({&renderer->mesh_->Data(), submesh, worldToRoot * renderer->Object().Transform.Matrix()});
  }
  MeshData merged = MergeMeshes(parts, MergeInto::SubmeshForEach);

  const auto batch = std::make_shared<StaticBatch>();
  batch->root = root;
  for (uint32_t number = 0; number < submeshes.size(); ++number) {
    MeshRenderer& renderer = *submeshes[number].renderer;
    TintSubmesh(merged, number, renderer.Tint);
    renderer.batch_ = batch;
    renderer.submeshesInBatch_.resize(renderer.mesh_->SubmeshCount());
    // The place in the sorted list is the number in the merged mesh. If A and B have two submeshes
    // each, with the same two materials, the order is A0, B0, A1, B1, and A keeps 0 and 2.
    renderer.submeshesInBatch_[submeshes[number].submesh] = number;
  }
  // Comes last, because the loop still writes tints into the merged data.
  batch->mesh.SetData(std::move(merged));
}

}  // namespace Engine
