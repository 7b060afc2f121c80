#pragma once

#include "engine/animation/stepped_component.h"
#include "engine/scene/game_object.h"

namespace Game {

// Keeps an element of the overlay over an object of the world.
class UiBinderComponent final : public Engine::SteppedComponent<Engine::FramePhase::Layout> {
 public:
  Engine::Ref<Engine::GameObject> targetObject;  // without one it stays where it is
  Engine::Vector3 Offset3d{0, 0, 0};             // in the world
  float OffsetX = 0, OffsetY = 0;                // on the screen

  void Follow();

 private:
  void Step(float) override { Follow(); }
};

}  // namespace Game
