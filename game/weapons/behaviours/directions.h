#pragma once

#include "engine/base/vectors.h"

namespace Game {

inline Engine::Vector3 OnGround(Engine::Vector3 vector) {
  return {vector.x, 0, vector.z};
}

// Of length 1; zero for a way that is too short to have a direction.
inline Engine::Vector3 DirectionOf(Engine::Vector3 way) {
  const float length = glm::length(way);
  return length > 1e-5f ? way / length : Engine::Vector3{0, 0, 0};
}

// Over the ground, and no further than the goal.
inline Engine::Vector3 CreepTowards(Engine::Vector3 from, Engine::Vector3 goal, float step) {
  const Engine::Vector3 way = OnGround(goal - from);
  return from + DirectionOf(way) * glm::min(step, glm::length(way));
}

}  // namespace Game
