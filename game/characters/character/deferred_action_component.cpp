/*
 * Keeps a numbered list of actions and runs it through on each call, holding on to those that
 * answer NotConsumed.
 */
#include "game/characters/character/deferred_action_component.h"

#include <utility>

#include "engine/base/newest.h"

namespace Game {

int DeferredActionComponent::AddPreInputAction(Action action) {
  constexpr size_t mostPending = 20;
  Engine::AddToNewest(mostPending, pendingInputActions_, {++lastNumber_, std::move(action)});
  return lastNumber_;
}

void DeferredActionComponent::RemovePreInputAction(int number) {
  std::erase_if(pendingInputActions_, [&](const Pending& pending) { return pending.number == number; });
}

void DeferredActionComponent::ExecutePendingInputActions() {
  std::vector<Pending> retained;
  // The list is emptied first, so an action can add another while it runs without disturbing this
  // loop.
  for (Pending& pending : std::exchange(pendingInputActions_, {})) {
    if (pending.action() == PendingActionResult::NotConsumed) retained.push_back(std::move(pending));
  }
  for (Pending& pending : retained) pendingInputActions_.push_back(std::move(pending));
}

}  // namespace Game
