/*
 * Runs actions at once or queues them while scopes are open.
 */
#include "game/core/async/deferred_action.h"

#include "engine/base/newest.h"

namespace Game {

Engine::Task<> DeferredAction::Execute(Action action) {
  if (isDeferring()) {
    constexpr size_t mostDeferred = 200;
    Engine::AddToNewest(mostDeferred, deferredActions_, std::move(action));
  } else {
    co_await action();
  }
}

Engine::Task<> DeferredAction::EndDeferAndExecute() {
  --deferState_;
  // With two scopes open, the first close only counts from 2 to 1.
  if (isDeferring()) co_return;
  // Emptied first, so that actions queued meanwhile don't disturb the loop.
  const std::vector<Action> batch = std::exchange(deferredActions_, {});
  for (const Action& action : batch) co_await action();
}

}  // namespace Game
