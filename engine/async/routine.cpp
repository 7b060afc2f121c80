/*
 * Hands a held routine to an owner and starts it.
 */
#include "engine/async/routine.h"

namespace Engine {

Task<> Routine::StartFor(TaskOwner& owner) && {
  promise_type& promise = *std::exchange(promise_, nullptr);
  promise.BelongTo(owner);
  // Taken before resume(), since a routine that ends at once frees its promise.
  Task<> task(promise.state_);
  promise.isRunning_ = true;
  promise.self_.resume();
  return task;
}

}  // namespace Engine
