#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/render/renderers/skinned_renderer.h"

namespace Game::Utility {

struct SkinnedMeshData {
  SkinnedMeshData(std::shared_ptr<Engine::Mesh> mesh, Engine::Renderer::MaterialList materials)
      : mesh(std::move(mesh)), materials(std::move(materials)) {}
  SkinnedMeshData(std::shared_ptr<Engine::Mesh> mesh, std::shared_ptr<Engine::Material> material)
      : mesh(std::move(mesh)), materials{std::move(material)} {}

  std::shared_ptr<Engine::Mesh> mesh;
  Engine::Renderer::MaterialList materials;  // one for each submesh
};

// Merges meshes that follow the same bones into one, with a submesh for each material. Bone weights and blend shapes
// are kept, the bind poses are the first one's, normals are made anew, and vertex colours are left behind.
// Waiting: for programmers.
class SkinMeshCombiner {
 public:
  using Bones = std::vector<Engine::Ref<Engine::GameObject>>;

  // On a new object beside the base bone.
  static Engine::SkinnedRenderer& Combine(Engine::GameObject& baseBone, Bones bones,
                                          std::span<const SkinnedMeshData> skinnedMeshes);
  // Without meshes the renderer stays as it is. Throws std::out_of_range for a submesh without a material.
  static void Combine(Engine::SkinnedRenderer& renderer, Engine::GameObject& baseBone, Bones bones,
                      std::span<const SkinnedMeshData> skinnedMeshes);
};

}  // namespace Game::Utility
