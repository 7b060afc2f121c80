/*
 * Shows a mesh that follows bones, with its blend shapes mixed in first. Bounds and Show both
 * start from ShapedMesh, which blends again only after a weight or the mesh has changed. Show then
 * adds the matrix rows of each bone to what MeshRenderer answers.
 */
#include "engine/render/renderers/skinned_renderer.h"

#include <algorithm>

namespace Engine {

static GameObject* FindBone(GameObject& object, std::string_view name) {
  if (object.Name == name) return &object;
  for (const auto& child : object.Children()) {
    if (GameObject* found = FindBone(*child, name)) return found;
  }
  return nullptr;
}

bool SkinnedRenderer::BindTo(GameObject& skeleton) {
  RootBone = skeleton;
  Bones.clear();
  if (!Mesh()) return false;
  // A bone that isn't found keeps an empty entry, so the later ones keep their numbers.
  for (const std::string& name : Mesh()->Data().BoneNames) Bones.emplace_back(FindBone(skeleton, name));
  return std::ranges::all_of(Bones, [](const Ref<GameObject>& bone) { return bone != nullptr; });
}

void SkinnedRenderer::SetBlendShapeWeight(size_t shape, float weight) {
  // Shapes beyond the list count as 0, so setting one of them to 0 doesn't start a blended copy.
  if (weight == BlendShapeWeight(shape)) return;
  weights_.resize(std::max(weights_.size(), shape + 1));
  weights_[shape] = weight;
  isBlendStale_ = true;
}

void SkinnedRenderer::OnMeshChanged() {
  isBlendStale_ = true;
  MeshRenderer::OnMeshChanged();
}

const Mesh* SkinnedRenderer::ShapedMesh() const {
  if (!Mesh() || weights_.empty()) return Mesh().get();
  if (!blended_) blended_ = std::make_unique<Engine::Mesh>();
  if (std::exchange(isBlendStale_, false)) blended_->SetData(Mesh()->Data().Blended(weights_));
  return blended_.get();
}

Box SkinnedRenderer::Bounds() const {
  const Engine::Mesh* mesh = ShapedMesh();
  if (!mesh) return MeshRenderer::Bounds();
  const auto unmoved = [&] { return Object().Transform.ToWorld(mesh->Bounds()); };
  std::optional<Box> around;
  for (size_t number = 0; number < mesh->BoneBounds().size(); ++number) {
    const std::optional<Box>& ofBone = mesh->BoneBounds()[number];
    if (!ofBone) continue;
    const Box inWorld = Bone(number) ? Bone(number)->Transform.ToWorld(*ofBone) : unmoved();
    // The first box starts from itself, so that no default box is counted in.
    around = BoxAround(around.value_or(inWorld), inWorld);
  }
  return around ? *around : unmoved();
}

ShownMesh SkinnedRenderer::Show(const CameraView& view) {
  ShownMesh shown = MeshRenderer::Show(view);
  // Without a mesh, or in a static batch, there are no bones to add.
  if (!shown.Mesh || !shown.Submeshes.empty()) return shown;
  shown.Mesh = ShapedMesh();
  boneRows_.clear();
  for (size_t number = 0; number < shown.Mesh->BoneBounds().size(); ++number) {
    const GameObject* bone = Bone(number);
    // The bind pose takes a vertex from the mesh into the bone's space, and the bone's matrix
    // takes it into the world.
    const auto rows =
        RowsOf(bone ? bone->Transform.Matrix() * shown.Mesh->Data().BindPose(number) : Object().Transform.Matrix());
    boneRows_.insert(boneRows_.end(), rows.begin(), rows.end());
  }
  // Taken only after the loop, since a growing vector may move its rows.
  shown.BoneRows = boneRows_;
  return shown;
}

}  // namespace Engine
