#pragma once

#include "engine/render/renderers/renderer.h"

namespace Engine {

// Shows a mesh where its object is. Those with the same mesh and material share a draw call.
class MeshRenderer : public Renderer {
 public:
  MeshRenderer() { SetSharedMaterial(Material::Shared("Lit")); }

  Color Tint{};  // multiplies its colours, without costing a draw call

  const std::shared_ptr<Engine::Mesh>& Mesh() const { return mesh_; }  // may be none
  void SetMesh(std::shared_ptr<Engine::Mesh> mesh);

  // Makes the different meshes on and below these objects share a draw call for each material. They move with the root
  // from then on, and keep their tints. Each is still culled, and switched off, by itself; a new mesh ends its part.
  static void BatchStatically(std::span<GameObject* const> objects, GameObject& root);

  Box Bounds() const override;
  ShownMesh Show(const CameraView& view) override;

 protected:
  virtual void OnMeshChanged();

 private:
  struct StaticBatch {
    Engine::Mesh mesh;
    Ref<GameObject> root;
    MeshInstance instance;
  };

  std::shared_ptr<Engine::Mesh> mesh_;
  MeshInstance instance_;
  std::shared_ptr<StaticBatch> batch_;
  std::vector<uint32_t> submeshesInBatch_;
};

}  // namespace Engine
