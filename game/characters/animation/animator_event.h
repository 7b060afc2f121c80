#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Game {

// Beside the animator of a figure: passes on the events of its clips.
class AnimatorEvent : public Engine::Component {
 public:
  Engine::Event<const std::string&> AnimationTrigger;

  void OnAnimEvent(std::string name) { AnimationTrigger.Raise(name); }
};

}  // namespace Game
