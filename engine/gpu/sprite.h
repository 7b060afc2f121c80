#pragma once

#include <memory>
#include <string>

#include "engine/gpu/texture.h"

namespace Engine {

// A part of a texture, as images on screens and sprite renderers in the world show it.
struct Sprite {
  Sprite() = default;  // without a texture, for kinds that are drawn by a formula
  explicit Sprite(std::shared_ptr<Engine::Texture> texture) : Texture(std::move(texture)) {
    Area = {0, 0, Texture->Width(), Texture->Height()};
  }
  Sprite(std::shared_ptr<Engine::Texture> texture, PixelArea area) : Texture(std::move(texture)), Area(area) {}
  virtual ~Sprite() = default;

  std::string Name;
  std::shared_ptr<Engine::Texture> Texture;
  PixelArea Area;
  Vector2 Pivot{0.5f, 0.5f};   // in shares of its size
  Vector4 Border{0, 0, 0, 0};  // pixels at the left, bottom, right and top that don't stretch
  float PixelsPerUnit = 100;   // a unit is a metre in the world

  Vector2 Size() const { return {Area.Width, Area.Height}; }
  // The texture coordinates of a point that is given in shares of the sprite's size.
  Vector2 Coordinates(Vector2 share) const {
    return (Vector2(Area.X, Area.Y) + share * Size()) / Texture->Size().AsVector();
  }
};

}  // namespace Engine
