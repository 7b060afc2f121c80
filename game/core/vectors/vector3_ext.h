#pragma once

#include "engine/base/vectors.h"

// Vector arithmetic that glm lacks. Lengths, dot and cross products are glm's own.
namespace Game::Vector3Ext {

float DistanceSq(Engine::Vector3 a, Engine::Vector3 b);
// In radians, as seen against an axis of length 1: positive when the turn goes the way of the cross product.
float AngleAroundAxis(Engine::Vector3 from, Engine::Vector3 to, Engine::Vector3 axis);
bool IsNaN(Engine::Vector3 vector);  // in any component

}  // namespace Game::Vector3Ext
