#pragma once

#include "engine/base/vectors.h"

// Waiting: for programmers.
namespace Game::QuaternionExt {

// In degrees. The axis is taken as it is: with another length than 1 the result is no pure rotation, and with length 0
// all four components are 0.
Engine::Quaternion FromAngleAxis(float angle, Engine::Vector3 axis);

}  // namespace Game::QuaternionExt
