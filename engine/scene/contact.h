#pragma once

#include <span>

#include "engine/base/vectors.h"

namespace Engine {

class GameObject;

struct ContactPoint {
  Vector3 Position;
  Vector3 Normal;  // away from the other one
};

// Two objects touch. Good only while the hook runs.
struct Contact {
  GameObject& Other;                       // the one that has the other collider, not its parents
  bool IsTrigger = false;                  // one of the two only senses, and nothing is pushed
  std::span<const ContactPoint> Points{};  // none for a trigger, and when the contact has ended
};

}  // namespace Engine
