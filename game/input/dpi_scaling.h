#pragma once

#include <algorithm>
#include <cmath>

#include "engine/device/screen.h"

namespace Game {

// On a dense screen a finger crosses more pixels, so each of them moves a camera less.
struct DPIScaling {
  static constexpr float BaseDPI = 120, ReferenceDPI = 480;
  float ScaleReferenceDPI = 0.75f;

  float GetScale() const {
    const float density = (Engine::Screen::DotsPerInch() - BaseDPI) / (ReferenceDPI - BaseDPI);
    return std::lerp(1.f, ScaleReferenceDPI, std::clamp(density, 0.f, 1.f));
  }
  float ScaleValue(float value) const { return value * GetScale(); }
};

}  // namespace Game
