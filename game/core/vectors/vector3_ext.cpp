/*
 * Measures distances and signed angles between vectors and finds components that are no numbers.
 */
#include "game/core/vectors/vector3_ext.h"

#include <cmath>

namespace Game::Vector3Ext {

float DistanceSq(Engine::Vector3 a, Engine::Vector3 b) {
  const Engine::Vector3 between = a - b;
  return glm::dot(between, between);
}

float AngleAroundAxis(Engine::Vector3 from, Engine::Vector3 to, Engine::Vector3 axis) {
  // Takes away the part along the axis, which is right only for an axis of length 1.
  from -= axis * glm::dot(from, axis);
  to -= axis * glm::dot(to, axis);
  const Engine::Vector3 normal = glm::cross(from, to);
  // From 0 to pi, as a length is never negative; the sign comes from the side to which normal
  // points. From (1, 0, 0) to (0, 1, 0) about (0, 0, 1) it is pi/2.
  const float angle = std::atan2(glm::length(normal), glm::dot(from, to));
  return glm::dot(axis, normal) < 0 ? -angle : angle;
}

bool IsNaN(Engine::Vector3 vector) {
  return glm::any(glm::isnan(vector));
}

}  // namespace Game::Vector3Ext
