#pragma once

#include "engine/base/vectors.h"

namespace Engine {

// Also the place of that coordinate in a vector.
enum Axis { Horizontal = 0, Vertical = 1 };

// Room that is left free inside the edges of a rectangle.
struct Padding {
  float Left = 0, Top = 0, Right = 0, Bottom = 0;

  static constexpr Padding All(float width) { return {width, width, width, width}; }
  static constexpr Padding Sides(float leftAndRight, float topAndBottom = 0) {
    return {leftAndRight, topAndBottom, leftAndRight, topAndBottom};
  }
  Vector2 Total() const { return {Left + Right, Top + Bottom}; }
  friend bool operator==(const Padding&, const Padding&) = default;
};

// Points of a rectangle in shares of its size, for anchors, pivots and alignment.
namespace Anchor {
inline constexpr Vector2 topLeft{0, 1}, top{0.5f, 1}, topRight{1, 1};
inline constexpr Vector2 left{0, 0.5f}, centre{0.5f, 0.5f}, right{1, 0.5f};
inline constexpr Vector2 bottomLeft{0, 0}, bottom{0.5f, 0}, bottomRight{1, 0};
}  // namespace Anchor

// An upright rectangle, from its lower left corner to its upper right one.
struct Rect {
  Vector2 Minimum{0, 0};
  Vector2 Maximum{0, 0};

  static Rect Around(Vector2 centre, Vector2 size) { return {centre - size / 2.f, centre + size / 2.f}; }

  Vector2 Size() const { return Maximum - Minimum; }
  float Width() const { return Size().x; }
  float Height() const { return Size().y; }
  Vector2 At(Vector2 share) const { return Minimum + share * Size(); }
  Vector2 Centre() const { return At(Anchor::centre); }
  Vector2 ShareOf(Vector2 point) const { return (point - Minimum) / Size(); }
  bool IsEmpty() const { return !(Width() > 0 && Height() > 0); }
  bool Contains(Vector2 point) const {
    return point.x >= Minimum.x && point.x < Maximum.x && point.y >= Minimum.y && point.y < Maximum.y;
  }

  Rect Moved(Vector2 by) const { return {Minimum + by, Maximum + by}; }
  Rect Grown(float onEachSide) const { return {Minimum - onEachSide, Maximum + onEachSide}; }
  Rect Inside(Padding padding) const {
    return {Minimum + Vector2(padding.Left, padding.Bottom), Maximum - Vector2(padding.Right, padding.Top)};
  }
  Rect SharedWith(const Rect& other) const {
    return {glm::max(Minimum, other.Minimum), glm::min(Maximum, other.Maximum)};
  }

  friend bool operator==(const Rect&, const Rect&) = default;
};

}  // namespace Engine
