#pragma once

#include "engine/scene/game_object.h"
#include "engine/ui/events/pointer_event.h"

namespace Game {

// Lets pointers hit its object only while that is active.
// Waiting: for screen designers.
class IgnoreUiRaycastWhenInactive final : public Engine::Component, public Engine::IRaycastFilter {
 public:
  bool IsRaycastLocationValid(Engine::Vector2) const override { return Object().IsActive(); }
};

}  // namespace Game
