/*
 * Paints a sprite or a plain box, whole or filled in part. Paint fits the area and picks the
 * method: a bar is drawn into a smaller area, while the other fills draw at full size through a
 * brush cut by half planes, so that the picture isn't squeezed.
 */
#include "engine/ui/graphics/image.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/ui/drawing/brush.h"
#include "engine/ui/graphics/shape_sprite.h"

namespace Engine {

// What lies in a direction, seen from a point.
static HalfPlane Towards(Vector2 direction, Vector2 from) {
  // A point is inside where the result isn't negative: towards (1, 0) from x = 30, x = 40 gives 10
  // and x = 20 gives -10.
  return {{direction, -glm::dot(direction, from)}};
}

void Image::SetFillAmount(float amount) {
  // Not-a-number becomes 0 too. Paint relies on exact 0 and 1 at the ends.
  fillAmount_ = amount > 0 ? std::min(amount, 1.f) : 0;
}

void Image::SetNativeSize() {
  if (const Engine::Sprite* sprite = ShownSprite()) Rectangle().SetSize(sprite->Size());
}

void Image::Paint(Brush& brush) {
  // This has to come first, as FittedArea reads the sprite's size.
  if (IsPicture && !ShownSprite()) return;
  const Rect area = FittedArea();
  if (Fill == FillMethod::None || fillAmount_ == 1) return PaintWhole(brush, area);
  if (fillAmount_ == 0) return;
  if (Fill == FillMethod::Bar) return PaintWhole(brush, FilledPart(area, Horizontal));
  if (Fill == FillMethod::Radial) return PaintRadially(brush, area);

  const Axis axis = Fill == FillMethod::Horizontal ? Horizontal : Vertical;
  const Rect filled = FilledPart(area, axis);
  Vector2 backwards{0, 0};
  backwards[axis] = FillsBackwards ? 1 : -1;
  // A quarter of an area from x = 0 to 200 keeps what is left of 50; backwards, what is right of
  // 150.
  Brush cut = brush.Within(Towards(backwards, FillsBackwards ? filled.Minimum : filled.Maximum));
  PaintWhole(cut, area);
}

Rect Image::FittedArea() const {
  const Rect& area = Rectangle().Area();
  if (!IsPicture) return area;
  // At least 1, against division by zero. A sprite of 100 x 50 in 200 x 200 has factors 2 and 4,
  // and is shown at 200 x 100.
  const Vector2 size = glm::max(ShownSprite()->Size(), 1.f), factors = area.Size() / size;
  return Rect::Around(area.Centre(), size * std::min(factors.x, factors.y));
}

Rect Image::FilledPart(const Rect& area, Axis axis) const {
  Rect part = area;
  const float missing = area.Size()[axis] * (1 - fillAmount_);
  if (FillsBackwards) {
    part.Minimum[axis] += missing;
  } else {
    part.Maximum[axis] -= missing;
  }
  return part;
}

// A brush can only be cut along straight lines, so more than half a turn takes two strokes.
void Image::PaintRadially(Brush& brush, const Rect& area) const {
  const float side = FillsBackwards ? -1 : 1, angle = 2 * std::numbers::pi_v<float> * fillAmount_;
  const HalfPlane beforeHand = Towards({-side * std::cos(angle), std::sin(angle)}, area.Centre());
  Brush firstHalf = brush.Within(Towards({side, 0}, area.Centre()));
  const bool passesHalf = fillAmount_ > 0.5f;
  if (passesHalf) PaintWhole(firstHalf, area);
  // At 0.25 the right half is cut to its upper part. At 0.75 the right half is whole and the left
  // one is cut to its lower part.
  Brush wedge = (passesHalf ? brush.Within(Towards({-side, 0}, area.Centre())) : firstHalf).Within(beforeHand);
  PaintWhole(wedge, area);
}

void Image::PaintWhole(Brush& brush, const Rect& area) const {
  if (const Engine::Sprite* sprite = ShownSprite()) {
    brush.Draw(area, *sprite, Corners);
  } else {
    brush.Draw(area, Shape{.Top = {}, .Corners = Corners});
  }
}

}  // namespace Engine
