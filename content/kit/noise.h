#pragma once

#include "content/kit/paint.h"

namespace Game::Kit {

// Soft hills between about -1 and 1, the same on every device. There are about so many on a metre.
float Noise(Vector2 point, float frequency);

// 0 up to `from`, 1 beyond `to`, and smooth between. `to` may be the lower one.
constexpr float Ramp(float from, float to, float value) {
  const float way = std::clamp((value - from) / (to - from), 0.f, 1.f);
  return way * way * (3 - 2 * way);
}

}  // namespace Game::Kit
