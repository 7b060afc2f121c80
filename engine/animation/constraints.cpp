/*
 * Sets an object to the weighted mean of its sources' positions or rotations, with an offset. Both
 * steps give MeanOf a getter and a way to mix, and do nothing when it finds no source that counts.
 */
#include "engine/animation/constraints.h"

namespace Engine {

template <class T, class Mix>
static std::optional<T> MeanOf(const std::vector<Constraint::Source>& sources, T (Transform::*read)() const, Mix mix) {
  std::optional<T> mean;
  float total = 0;
  for (const auto& [object, weight] : sources) {
    if (!object || weight <= 0) continue;
    total += weight;
    const T value = (object->Transform.*read)();
    // Weights 1, 1 and 2 are mixed in by 1/2 and then 2/4, which leaves shares of 1/4, 1/4 and
    // 1/2.
    mean = mean ? mix(*mean, value, weight / total) : value;
  }
  return mean;
}

void PositionConstraint::Step(float) {
  const auto mix = [](Vector3 from, Vector3 to, float part) { return glm::mix(from, to, part); };
  if (const auto mean = MeanOf(Sources, &Transform::Position, mix)) Object().Transform.SetPosition(*mean + Offset);
}

void RotationConstraint::Step(float) {
  const auto mix = [](Quaternion from, Quaternion to, float part) { return glm::slerp(from, to, part); };
  if (const auto mean = MeanOf(Sources, &Transform::Rotation, mix)) {
    Object().Transform.SetRotation(*mean * FromAngles(Offset));
  }
}

}  // namespace Engine
