#pragma once

#include <functional>
#include <vector>

#include "engine/scene/component.h"

namespace Game {

enum class PendingActionResult { Consumed, NotConsumed };

// Holds what a copy was told to do and can't do yet, and tries it again in each frame.
class DeferredActionComponent : public Engine::Component {
 public:
  using Action = std::function<PendingActionResult()>;

  int AddPreInputAction(Action action);  // answers the number by which it can be removed
  void RemovePreInputAction(int number);
  void ExecutePendingInputActions();

 private:
  struct Pending {
    int number;
    Action action;
  };

  void OnFrame() override { ExecutePendingInputActions(); }

  std::vector<Pending> pendingInputActions_;
  int lastNumber_ = 0;
};

}  // namespace Game
