#pragma once

#include "engine/base/vectors.h"

namespace Game {

Engine::Vector3 DirectionOf(Engine::Vector3 vector);  // of length 1; zero stays zero
bool IsSamePlace(Engine::Vector3 first, Engine::Vector3 second);
inline bool IsNowhere(Engine::Vector3 position) {  // zero stands for a position that was never set
  return IsSamePlace(position, {0, 0, 0});
}
Engine::Quaternion ShortestTurn(Engine::Vector3 from, Engine::Vector3 to);  // none when either is zero
// 1 in front, and 0 for what is further from the main camera than that share of its way to the globe's centre.
float AlphaOnGlobe(Engine::Vector3 position, Engine::Vector3 centre, float fadeRange);

}  // namespace Game
