#pragma once

#include "engine/async/wait_handle.h"
#include "engine/base/date.h"

namespace Game::Utils {

// Waits for a signal that may fail to come: true when it came, false when the time was up first. A cancelled token ends
// the wait with an OperationCanceled.
class WaitHandleExtensions {
 public:
  static Engine::Task<bool> WaitOneAsync(const Engine::WaitHandle& handle, Engine::CancellationToken token);
  // A time-out of -1 ms is none. It counts whole milliseconds.
  static Engine::Task<bool> WaitOneAsync(const Engine::WaitHandle& handle, int millisecondsTimeout,
                                         Engine::CancellationToken token);
  static Engine::Task<bool> WaitOneAsync(const Engine::WaitHandle& handle, Engine::TimeSpan timeout,
                                         Engine::CancellationToken token);
};

}  // namespace Game::Utils
