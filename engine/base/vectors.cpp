#include "engine/base/vectors.h"

#include "engine/base/text.h"

namespace Engine {

Quaternion FromAngles(Vector3 degrees) {
  // The product of the three turns, written out: every animated bone comes through here in every frame.
  const Vector3 halves = glm::radians(degrees) / 2.0f;
  const Vector3 s = glm::sin(halves), c = glm::cos(halves);
  return {c.y * c.x * c.z + s.y * s.x * s.z, c.y * s.x * c.z + s.y * c.x * s.z, s.y * c.x * c.z - c.y * s.x * s.z,
          c.y * c.x * s.z - s.y * s.x * c.z};
}

Vector3 ToAngles(Quaternion rotation) {
  const glm::mat3 m = glm::mat3_cast(rotation);
  const float tilt = std::asin(std::clamp(-m[2][1], -1.0f, 1.0f));
  Vector3 angles;
  if (std::fabs(m[2][1]) < 0.99999f) {
    angles = {tilt, std::atan2(m[2][0], m[2][2]), std::atan2(m[0][1], m[1][1])};
  } else {
    angles = {tilt, std::atan2(-m[0][2], m[0][0]), 0};  // straight up or down: turning and rolling are one
  }
  angles = glm::degrees(angles);
  for (int i = 0; i < 3; ++i) {
    if (angles[i] < 0) angles[i] += 360;
    if (angles[i] >= 360) angles[i] = 0;  // a hair below zero has become a whole turn
  }
  return angles;
}

Quaternion LookAlong(Vector3 direction, Vector3 upwards) {
  if (glm::dot(direction, direction) == 0) return noRotation;
  const Vector3 ahead = glm::normalize(direction);
  Vector3 side = glm::cross(upwards, ahead);
  if (glm::dot(side, side) < 1e-12f) side = glm::cross(std::fabs(ahead.y) < 0.9f ? up : forward, ahead);
  side = glm::normalize(side);
  return glm::quat_cast(glm::mat3(side, glm::cross(ahead, side), ahead));
}

Quaternion RotateTowards(Quaternion from, Quaternion to, float mostDegrees) {
  const float degrees = glm::degrees(2 * std::acos(std::min(std::abs(glm::dot(from, to)), 1.0f)));
  return degrees <= mostDegrees ? to : glm::slerp(from, to, mostDegrees / degrees);
}

std::string ToText(Vector2 vector) {
  return Format("({0:F1}, {1:F1})", vector.x, vector.y);
}
std::string ToText(Vector3 vector) {
  return Format("({0:F1}, {1:F1}, {2:F1})", vector.x, vector.y, vector.z);
}

}  // namespace Engine
