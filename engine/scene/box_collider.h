#pragma once

#include "engine/scene/game_object.h"

namespace Engine {

// The room of an object that others bump into, as a box that turns and grows with it.
class BoxCollider : public Component {
 public:
  Vector3 Center{0, 0, 0};
  Vector3 Size{1, 1, 1};

  // In the world; the empty box while the collider is off.
  Box Bounds() const {
    return IsActive() ? Object().Transform.ToWorld({Center - Size * 0.5f, Center + Size * 0.5f}) : Box();
  }
};

}  // namespace Engine
