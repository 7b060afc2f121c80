#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/async/task.h"

namespace Game {

// A gate for asynchronous actions: while a scope is open they queue, and run one after another when the last one
// closes. They end with the gate.
class DeferredAction : public Engine::TaskOwner {
 public:
  using Action = std::function<Engine::Task<>()>;

  explicit DeferredAction(std::string actionName) : actionName_(std::move(actionName)) {}

  const std::string& actionName() const { return actionName_; }
  bool isDeferring() const { return deferState_ > 0; }

  void BeginDefer() { ++deferState_; }
  // Ends with the action, or at once when that has to wait.
  Engine::Task<> Execute(Action action);
  // Ends with the last queued action, or at the first one that fails; those behind that one are lost.
  Engine::Task<> EndDeferAndExecute();

 private:
  std::string actionName_;
  int deferState_ = 0;  // below 0 after a close too many: then the next scope doesn't defer
  std::vector<Action> deferredActions_;
};

}  // namespace Game
