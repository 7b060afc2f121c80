#pragma once

#include <vector>

#include "engine/scene/component.h"

namespace Game {

// Beside an animator: tells when its animation is over, and reveals objects one after the other.
class AnimatorManager final : public Engine::Component {
 public:
  std::vector<Engine::Ref<Engine::GameObject>> hiddenObjects;
  Engine::Event<> AnimationCompleted;

  void AddHiddenObjects(Engine::GameObject& object) { hiddenObjects.emplace_back(object); }
  void ShowHiddenObjects(float delay);  // before each of those that it hasn't revealed yet
  void RaiseAnimationCompletedEvent() { AnimationCompleted.Raise(); }

 private:
  Engine::Routine Reveal(float delay);

  size_t iterator_ = 0;
};

}  // namespace Game
