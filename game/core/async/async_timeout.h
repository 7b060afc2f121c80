#pragma once

#include "engine/base/date.h"

namespace Game {

// How long an operation may take. All time-outs can be switched off at once, for work with a debugger.
// Waiting: for programmers.
class AsyncTimeout {
 public:
  AsyncTimeout(int ms) : timeSpan_(std::chrono::milliseconds(ms)) {}
  AsyncTimeout(Engine::TimeSpan span) : timeSpan_(span) {}

  Engine::TimeSpan TimeSpan() const;  // -1 ms, which waits take as no time-out, while they are switched off
  operator Engine::TimeSpan() const { return TimeSpan(); }
  explicit operator int() const;  // whole milliseconds

  static bool TimeoutEnabled();
  static void SetTimeoutEnabled(bool enabled);

 private:
  Engine::TimeSpan timeSpan_;
};

}  // namespace Game
