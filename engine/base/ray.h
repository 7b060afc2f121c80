/*
 * Finds points along a line from its start; negative distances lie behind it.
 */
#pragma once

#include "engine/base/vectors.h"

namespace Engine {

struct Ray {
  Vector3 Origin{0, 0, 0};
  Vector3 Direction = forward;  // of length 1

  Vector3 At(float distance) const { return Origin + Direction * distance; }
};

}  // namespace Engine
