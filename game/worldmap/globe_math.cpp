#include "game/worldmap/globe_math.h"

#include "game/core/util/vector3_ext.h"

namespace Game {

Engine::Vector3 DirectionOf(Engine::Vector3 vector) {
  return IsNowhere(vector) ? Engine::Vector3(0) : glm::normalize(vector);
}

bool IsSamePlace(Engine::Vector3 first, Engine::Vector3 second) {
  return Vector3Ext::DistanceSq(first, second) < 1e-10f;
}

Engine::Quaternion ShortestTurn(Engine::Vector3 from, Engine::Vector3 to) {
  if (IsNowhere(from) || IsNowhere(to)) return Engine::noRotation;
  return {glm::normalize(from), glm::normalize(to)};
}

}  // namespace Game
