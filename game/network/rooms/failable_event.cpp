/*
 * Carries the result of a room operation to those who wait for it: Reset clears the last one, then
 * SetSuccess or SetFailure stores the new one and wakes them.
 */
#include "game/network/rooms/failable_event.h"

#include "game/core/async/wait_handle_extensions.h"

namespace Game {

Engine::Task<bool> FailableEvent::WaitOneAsync(Engine::CancellationToken token) const {
  return Utils::WaitHandleExtensions::WaitOneAsync(event_, std::move(token));
}

void FailableEvent::Internals::Reset(FailableEvent& event) {
  event.success_ = false;
  event.errorMessage_ = "Not signalled";
  event.event_.Reset();
}

void FailableEvent::Internals::SetSuccess(FailableEvent& event) {
  event.success_ = true;
  event.errorMessage_.clear();
  // Set last, so that a woken waiter finds the result complete.
  event.event_.Set();
}

void FailableEvent::Internals::SetFailure(FailableEvent& event, std::string reason) {
  event.success_ = false;
  event.errorMessage_ = std::move(reason);
  event.event_.Set();
}

}  // namespace Game
