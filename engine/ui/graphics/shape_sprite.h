#pragma once

#include <memory>
#include <vector>

#include "engine/gpu/sprite.h"
#include "engine/ui/rectangles/rect.h"

namespace Engine {

// A rounded box over the rectangle of an image, or a symbol in its middle. It is drawn by formula, and so is sharp at
// every size and density.
struct Shape {
  static constexpr float round = 1e6f;  // corners as round as can be: a disc, or a pill
  static constexpr Color clear{0, 0, 0, 0};

  Color Top = clear;
  Color Bottom = Top;
  float Corners = 0;
  float Border = 0;  // inside the edge
  Color BorderColor = clear;
  float Softness = 0;  // the width over which the edge fades: for shadows and glows
  bool Glows = false;  // adds its light to what is behind it
  float Spread = 0;    // beyond each edge of the rectangle; below 0 it stays inside
  Vector2 Offset{0, 0};
  Rect Part{Anchor::bottomLeft, Anchor::topRight};  // of the rectangle, in shares of its size
  char32_t Symbol = 0;                              // of the symbol font, or any letter; the border is its outline
};

// A sprite without a texture, for images only: shapes that lie over each other, the first one lowest.
struct ShapeSprite final : Sprite {
  static std::shared_ptr<Sprite> Of(std::vector<Shape> shapes, Vector2 nativeSize = {64, 64}) {
    auto sprite = std::make_shared<ShapeSprite>();
    sprite->Shapes = std::move(shapes);
    sprite->Area = {0, 0, static_cast<int>(nativeSize.x), static_cast<int>(nativeSize.y)};
    return sprite;
  }

  std::vector<Shape> Shapes;
};

}  // namespace Engine
