#pragma once

#include <cmath>

#include "engine/ui/canvas/canvas.h"

namespace Engine {

// Scales the canvas of its object, which must be there first, so that screens can be written for one size.
class CanvasScaler final : public Component {
 public:
  Vector2 ReferenceSize{1280, 720};
  // At 0 the canvas is always as wide as the reference, at 1 as high. Without a value it is at least both.
  std::optional<float> Match;

  float FactorFor(Vector2 pixels) const {
    const Vector2 factors = pixels / ReferenceSize;
    if (!Match) return std::min(factors.x, factors.y);
    return std::pow(factors.x, 1 - *Match) * std::pow(factors.y, *Match);
  }

 private:
  void OnAdded() override { RectTransform::Of(Object()).With.Canvas->scaler_ = this; }
};

}  // namespace Engine
