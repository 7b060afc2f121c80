#pragma once

#include "engine/async/coroutine.h"
#include "engine/base/handle.h"

namespace Game {

// What a large component has in place of being it: one subject, in a class of its own. The component ends its parts
// when it is destroyed: from then on their coroutines, subscriptions and references are gone, like its own.
class ComponentPart : public virtual Engine::Referable, public Engine::TaskOwner {
 public:
  ComponentPart() = default;
  ComponentPart(const ComponentPart&) = delete;

  void End() {
    EndTasksForGood();
    EndLife();
  }
};

}  // namespace Game
