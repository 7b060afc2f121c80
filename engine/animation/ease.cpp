/*
 * Turns the part of the time that has passed into the part of the way that is done, by a formula
 * or by a curve.
 */
#include "engine/animation/ease.h"

#include <cmath>

namespace Engine {

static float SwingingBack(float part) {
  constexpr float swing = 1.70158f;  // goes a tenth of the way beyond
  // It is negative until part reaches swing / (swing + 1), about 0.63, and is 1 at 1.
  return part * part * ((swing + 1) * part - swing);
}

// A ball that falls, and each time comes back to a quarter of its height.
static float Bouncing(float part) {
  // The arcs last 1, 1, 0.5 and 0.25, together 2.75. Half of the time gives 1.375, in the second
  // arc: 0.75 + 0.125 * 0.125, about 0.77.
  const float time = part * 2.75f;
  const auto arc = [time](float top, float height) { return 1 - height + (time - top) * (time - top); };
  if (time < 1) return arc(0, 1);
  if (time < 2) return arc(1.5f, 1 / 4.0f);
  if (time < 2.5f) return arc(2.25f, 1 / 16.0f);
  return arc(2.625f, 1 / 64.0f);
}

float Eased(Ease ease, float part) {
  if (part <= 0) return 0;
  if (part >= 1) return 1;
  const float rest = 1 - part;
  switch (ease) {
    case Ease::Linear:
      return part;
    case Ease::InQuad:
      return part * part;
    case Ease::OutQuad:
      return 1 - rest * rest;
    case Ease::InOutQuad:
      return part < 0.5f ? 2 * part * part : 1 - 2 * rest * rest;
    case Ease::OutQuart:
      return 1 - rest * rest * rest * rest;
    case Ease::OutCirc:
      return std::sqrt(1 - rest * rest);
    case Ease::InBack:
      return SwingingBack(part);
    case Ease::OutBack:
      // The same swing run backwards, so it passes 1 before it settles there.
      return 1 - SwingingBack(rest);
    case Ease::OutBounce:
      return Bouncing(part);
  }
  return part;
}

float Eased(const EaseOrCurve& ease, float part) {
  const Curve* curve = std::get_if<Curve>(&ease);
  if (!curve) return Eased(std::get<Ease>(ease), part);
  // Unlike the formulas, a curve gets a part below 0 or above 1 as it is.
  return curve->Keys().empty() ? Eased(usualEase, part) : curve->Evaluate(part * curve->LastTime());
}

}  // namespace Engine
