#pragma once

#include "engine/animation/stepped_component.h"
#include "engine/ui/rectangles/rect_transform.h"

namespace Game {

// Keeps an element of the overlay over an object of the world.
class UiBinderComponent final : public Engine::SteppedComponent<Engine::FramePhase::Layout> {
 public:
  Engine::Ref<Engine::GameObject> targetObject;   // without one it stays where it is
  Engine::Vector3 Offset3d{0, 0, 0};              // in the world
  float OffsetX = 0, OffsetY = 0;                 // on the screen
  Engine::Ref<Engine::RectTransform> KeptInView;  // a part of the element that never leaves the screen while it shows

  void Follow();

 private:
  void Step(float) override { Follow(); }
  void StayInView() const;
};

}  // namespace Game
