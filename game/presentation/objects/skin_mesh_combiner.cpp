/*
 * Builds one skinned mesh out of several. Combine lists the distinct materials, then feeds
 * MergedSkin each submesh under the number of its material. MergedSkin gathers vertices and
 * triangles as they come, and Finish adds the blend shapes and normals once the vertices are
 * complete.
 */
#include "game/presentation/objects/skin_mesh_combiner.h"

#include <algorithm>

#include "engine/scene/scene.h"

namespace Game::Utility {
namespace {

// Keeps bare pointers to the source meshes, which must therefore live until Finish has run.
class MergedSkin {
 public:
  void AddSubmesh(const Engine::MeshData& from, size_t submesh, size_t into) {
    // Indices count from the start of their own mesh. After a first mesh of 100 vertices, index 7
    // of the second becomes 107.
    const uint32_t offset = OffsetOf(from);
    mesh_.Submeshes.resize(std::max(mesh_.Submeshes.size(), into + 1));
    for (const uint32_t vertex : from.Submeshes[submesh]) mesh_.Submeshes[into].push_back(vertex + offset);
  }

  Engine::MeshData Finish() && {
    // Left until the end because a new shape is sized by the full number of vertices.
    for (const auto& [from, offset] : offsets_) {
      for (const Engine::BlendShape& shape : from->BlendShapes) {
        if (shape.Frames.empty()) continue;
        // Only the last frame of a source shape is kept. Parts with a shape of the same name share
        // one merged shape, each filling its own range of vertices.
        Engine::BlendShape::Frame& frame = ShapeCalled(shape.Name).Frames.back();
        std::ranges::copy(shape.Frames.back().PositionChanges, frame.PositionChanges.begin() + offset);
        std::ranges::copy(shape.Frames.back().NormalChanges, frame.NormalChanges.begin() + offset);
      }
    }
    mesh_.RecalculateNormals();
    return std::move(mesh_);
  }

 private:
  // The vertices of a mesh are taken when it is first met.
  uint32_t OffsetOf(const Engine::MeshData& from) {
    for (const auto& [known, offset] : offsets_) {
      if (known == &from) return offset;
    }
    const auto offset = static_cast<uint32_t>(mesh_.Positions.size());
    offsets_.emplace_back(&from, offset);
    // The resize pads a list that is shorter than the positions, such as absent coordinates, so
    // that the next mesh's entries still line up with its vertices.
    const auto append = [&](auto list) {
      (mesh_.*list).insert((mesh_.*list).end(), (from.*list).begin(), (from.*list).end());
      (mesh_.*list).resize(offset + from.Positions.size());
    };
    append(&Engine::MeshData::Positions);
    append(&Engine::MeshData::Coordinates);
    append(&Engine::MeshData::BoneWeights);
    return offset;
  }

  Engine::BlendShape& ShapeCalled(const std::string& name) {
    const auto known = std::ranges::find(mesh_.BlendShapes, name, &Engine::BlendShape::Name);
    if (known != mesh_.BlendShapes.end()) return *known;
    const std::vector<Engine::Vector3> still(mesh_.Positions.size(), Engine::Vector3(0));
    // Frame 0 stays without changes; Finish fills the one at 1.
    return mesh_.BlendShapes.emplace_back(Engine::BlendShape{name, {{0, still, still}, {1, still, still}}});
  }

  Engine::MeshData mesh_;
  std::vector<std::pair<const Engine::MeshData*, uint32_t>> offsets_;
};

Engine::Renderer::MaterialList DistinctMaterials(std::span<const SkinnedMeshData> parts) {
  Engine::Renderer::MaterialList distinct;
  for (const SkinnedMeshData& part : parts) {
    for (size_t submesh = 0; submesh < part.mesh->SubmeshCount(); ++submesh) {
      // The checked access throws for a missing material before Combine has touched the renderer,
      // and lets its later loop index without a check.
      if (std::ranges::count(distinct, part.materials.at(submesh)) == 0) distinct.push_back(part.materials[submesh]);
    }
  }
  return distinct;
}

}  // namespace

Engine::SkinnedRenderer& SkinMeshCombiner::Combine(Engine::GameObject& baseBone, Bones bones,
                                                   std::span<const SkinnedMeshData> skinnedMeshes) {
  Engine::GameObject& skin = baseBone.Parent() ? baseBone.Parent()->AddChild("Skin") : baseBone.Scene().Add("Skin");
  auto& renderer = skin.Add<Engine::SkinnedRenderer>();
  Combine(renderer, baseBone, std::move(bones), skinnedMeshes);
  return renderer;
}

void SkinMeshCombiner::Combine(Engine::SkinnedRenderer& renderer, Engine::GameObject& baseBone, Bones bones,
                               std::span<const SkinnedMeshData> skinnedMeshes) {
  if (skinnedMeshes.empty()) return;
  const Engine::Renderer::MaterialList materials = DistinctMaterials(skinnedMeshes);
  MergedSkin skin;
  // The group is both the submesh number and the place in the material list, so the two must keep
  // the same order.
  for (size_t group = 0; group < materials.size(); ++group) {
    for (const SkinnedMeshData& part : skinnedMeshes) {
      for (size_t submesh = 0; submesh < part.mesh->SubmeshCount(); ++submesh) {
        if (part.materials[submesh] == materials[group]) skin.AddSubmesh(part.mesh->Data(), submesh, group);
      }
    }
  }
  Engine::MeshData merged = std::move(skin).Finish();
  // Bone weights were copied with their bone numbers unchanged, so the parts must list their bones
  // in the same order.
  merged.BindPoses = skinnedMeshes.front().mesh->Data().BindPoses;
  merged.BoneNames = skinnedMeshes.front().mesh->Data().BoneNames;

  renderer.SetMesh(std::make_shared<Engine::Mesh>(std::move(merged)));
  renderer.Bones = std::move(bones);
  renderer.RootBone = baseBone;
  renderer.SetSharedMaterials(materials);
}

}  // namespace Game::Utility
