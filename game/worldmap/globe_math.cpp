/*
 * Small helpers for places and directions on the globe, which treat zero as no place at all.
 */
#include "game/worldmap/globe_math.h"

#include "engine/render/cameras/camera.h"
#include "game/core/vectors/vector3_ext.h"

namespace Game {

Engine::Vector3 DirectionOf(Engine::Vector3 vector) {
  // Normalizing zero would divide by its length of 0.
  return IsNowhere(vector) ? Engine::Vector3(0) : glm::normalize(vector);
}

bool IsSamePlace(Engine::Vector3 first, Engine::Vector3 second) {
  // Squared, so places less than 0.00001 units apart count as one.
  return Vector3Ext::DistanceSq(first, second) < 1e-10f;
}

Engine::Quaternion ShortestTurn(Engine::Vector3 from, Engine::Vector3 to) {
  if (IsNowhere(from) || IsNowhere(to)) return Engine::noRotation;
  return {glm::normalize(from), glm::normalize(to)};
}

float AlphaOnGlobe(Engine::Vector3 position, Engine::Vector3 centre, float fadeRange) {
  if (!Engine::Camera::Main()) return 0;
  const Engine::Vector3 eye = Engine::Camera::Main()->Object().Transform.Position();
  // Fades over one unit: with the centre 10 away and a range of 0.8, it is 1 up to distance 7, 0.6
  // at 7.4 and 0 from 8 on.
  return glm::clamp(glm::distance(eye, centre) * fadeRange - glm::distance(eye, position), 0.f, 1.f);
}

}  // namespace Game
