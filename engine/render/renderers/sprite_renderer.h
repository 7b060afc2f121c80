#pragma once

#include "engine/gpu/sprite.h"
#include "engine/render/renderers/renderer.h"

namespace Engine {

// Shows a sprite in the plane of its object's x and y, with the pivot at the object.
class SpriteRenderer final : public Renderer {
 public:
  SpriteRenderer() { SetSharedMaterial(Material::Shared("Transparent")); }

  Engine::Color Color{};

  const std::shared_ptr<Engine::Sprite>& Sprite() const { return sprite_; }  // may be none
  void SetSprite(std::shared_ptr<Engine::Sprite> sprite);

  Box Bounds() const override { return Object().Transform.ToWorld(LocalBounds()); }
  ShownMesh Show(const CameraView& view) override;

 private:
  Box LocalBounds() const;

  std::shared_ptr<Engine::Sprite> sprite_;
  MeshInstance instance_;
  PropertyBlock picture_;
};

}  // namespace Engine
