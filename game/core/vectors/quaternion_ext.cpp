/*
 * Makes a quaternion from the cosine and sine of half the angle: 90 degrees about (0, 1, 0) give
 * roughly (0.707, 0, 0.707, 0).
 */
#include "game/core/vectors/quaternion_ext.h"

#include <cmath>
#include <numbers>

namespace Game::QuaternionExt {

static constexpr float degree = static_cast<float>(std::numbers::pi / 180);

Engine::Quaternion FromAngleAxis(float angle, Engine::Vector3 axis) {
  // Without this the cosine would remain as the first component.
  if (axis == Engine::Vector3(0)) return {0, 0, 0, 0};
  const double half = static_cast<double>(angle * degree) / 2;
  const double sine = std::sin(half);
  return {static_cast<float>(std::cos(half)), static_cast<float>(axis.x * sine), static_cast<float>(axis.y * sine),
          static_cast<float>(axis.z * sine)};
}

}  // namespace Game::QuaternionExt
