#pragma once

#include <string>

#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

namespace Engine {

// Space is left-handed: x points right, y up, z forward. Angles are in degrees.
using Vector2 = glm::vec2;
using Vector3 = glm::vec3;
using Vector4 = glm::vec4;
using Matrix4 = glm::mat4;
using Quaternion = glm::quat;

inline constexpr Vector3 right{1, 0, 0};
inline constexpr Vector3 up{0, 1, 0};
inline constexpr Vector3 forward{0, 0, 1};
inline constexpr Quaternion noRotation{1, 0, 0, 0};

Quaternion FromAngles(Vector3 degrees);  // about z first, then x, then y
Vector3 ToAngles(Quaternion rotation);   // each from 0, below 360
// Turns the forward axis into a direction, with the head towards `upwards`.
Quaternion LookAlong(Vector3 direction, Vector3 upwards = up);
Quaternion RotateTowards(Quaternion from, Quaternion to, float mostDegrees);

struct Color {
  float r = 1, g = 1, b = 1, a = 1;
  friend bool operator==(const Color&, const Color&) = default;
};

std::string ToText(Vector2 vector);  // "(1.0, 2.5)"
std::string ToText(Vector3 vector);

}  // namespace Engine

// Format texts look for the text form of a value beside its type.
namespace glm {
using Engine::ToText;
}
