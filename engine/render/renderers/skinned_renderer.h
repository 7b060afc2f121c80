#pragma once

#include "engine/render/renderers/mesh_renderer.h"

namespace Engine {

// Shows a mesh that follows bones, in one draw call. The bones are objects anywhere in the scene.
class SkinnedRenderer final : public MeshRenderer {
 public:
  SkinnedRenderer() { SetSharedMaterial(Material::Shared("Figure")); }

  // In the order that the mesh's bone weights count in. The vertices of a missing one follow this object.
  std::vector<Ref<GameObject>> Bones;
  Ref<GameObject> RootBone;
  // Fills both from a skeleton, by the bone names of the mesh. False when one of them is not found.
  bool BindTo(GameObject& skeleton);

  void SetBlendShapeWeight(size_t shape, float weight);
  float BlendShapeWeight(size_t shape) const { return shape < weights_.size() ? weights_[shape] : 0; }

  Box Bounds() const override;
  ShownMesh Show(const CameraView& view) override;

 private:
  bool IsRestless() const override { return true; }
  void OnMeshChanged() override;
  const Engine::Mesh* ShapedMesh() const;
  const GameObject* Bone(size_t number) const { return number < Bones.size() ? Bones[number].Get() : nullptr; }

  std::vector<float> weights_;
  mutable std::unique_ptr<Engine::Mesh> blended_;
  mutable bool isBlendStale_ = false;
  std::vector<Vector4> boneRows_;
};

}  // namespace Engine
