#pragma once

#include <vector>

#include "engine/animation/stepped_component.h"
#include "engine/ui/rectangles/rect_transform.h"

namespace Game {

// Keeps an element of the overlay over an object of the world.
class UiBinderComponent final : public Engine::SteppedComponent<Engine::FramePhase::Layout> {
 public:
  Engine::Ref<Engine::GameObject> targetObject;                // without one it stays where it is
  Engine::Vector3 Offset3d{0, 0, 0};                           // in the world
  float OffsetX = 0, OffsetY = 0;                              // on the screen
  std::vector<Engine::Ref<Engine::RectTransform>> KeptInView;  // parts that never leave the screen while they show
  Engine::Padding ViewMargin = Engine::Padding::All(28);       // for them; a caption has room in it

  void Follow();

 private:
  void Step(float) override { Follow(); }
  void KeepInView(const Engine::RectTransform& part) const;
};

}  // namespace Game
