/*
 * Shows a sprite as the shared quad, stretched and shifted to the sprite's size and pivot.
 */
#include "engine/render/renderers/sprite_renderer.h"

#include <glm/ext/matrix_transform.hpp>

namespace Engine {

void SpriteRenderer::SetSprite(std::shared_ptr<Engine::Sprite> sprite) {
  sprite_ = std::move(sprite);
  OnBoundsChanged();
}

Box SpriteRenderer::LocalBounds() const {
  if (!sprite_) return {};
  // 200 by 100 pixels at 100 per unit are 2 by 1. A pivot of (0.5, 0) then gives the corners (-1,
  // 0) and (1, 1).
  const Vector2 size = sprite_->Size() / sprite_->PixelsPerUnit;
  return {{-sprite_->Pivot * size, 0}, {(1.0f - sprite_->Pivot) * size, 0}};
}

ShownMesh SpriteRenderer::Show(const CameraView&) {
  static const PropertyId texture("_MainTex"), scaleAndOffset("_MainTex_ST");
  if (!sprite_ || !sprite_->Texture) return {};
  const Vector2 lowerLeft = sprite_->Coordinates({0, 0});
  picture_.SetTexture(texture, sprite_->Texture);
  picture_.SetVector(scaleAndOffset, Vector4(sprite_->Coordinates({1, 1}) - lowerLeft, lowerLeft));

  const Box local = LocalBounds();
  // The box has no depth, so forward keeps the scale along z from being 0.
  instance_.Rows =
      RowsOf(glm::scale(glm::translate(Object().Transform.Matrix(), local.Center()), local.Size() + forward));
  instance_.Tint = Color;
  return {.Mesh = Mesh::Quad().get(), .Instances = {&instance_, 1}, .Properties = &picture_};
}

}  // namespace Engine
