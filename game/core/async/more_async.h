#pragma once

#include <functional>
#include <memory>
#include <source_location>

#include "engine/async/routine.h"
#include "engine/base/date.h"

namespace Game {

// Starts, watches and ends work that may span frames.
class MoreAsync {
 public:
  // For a task that nobody awaits. A cancellation is logged with the place that started the task; any other error is
  // logged as unhandled. The caller hears of neither.
  static void FireAndForgetTask(Engine::Task<> task, std::source_location caller = std::source_location::current());

  // Ends as the task does, unless the token is cancelled first: then at once, with an OperationCanceled or, when that
  // is not wanted, with an empty result. The task itself goes on.
  template <class T>
  static Engine::Task<T> WithCancellation(Engine::Task<T> task, bool throwIfCancelled, Engine::CancellationToken token);

  // Keeps the caller busy with `idle` until the task is completed.
  static void BusyWait(const Engine::Task<>& task, const std::function<void()>& idle);

  // These need a source that is there.
  using Source = std::shared_ptr<Engine::CancellationSource>;
  static void CancelAndDispose(Source& source);
  static void CancelAndRenew(Source& source);
  // The new one is cancelled after the delay; one below 0 is none, as in an AsyncTimeout that is switched off.
  static void CancelAndRenew(Source& source, Engine::TimeSpan newDelay);

  // Asks without a pause, on another thread, until the condition holds or the token is cancelled.
  static Engine::Task<> RunUntil(std::function<bool()> condition, Engine::CancellationToken token);
  // Asks at intervals of the player's clock, on this thread. A cancellation during a wait is an OperationCanceled.
  static Engine::Task<> RunUntil(std::function<bool()> condition, Engine::TimeSpan interval,
                                 Engine::CancellationToken token);

  // A routine that calls the function, if there is one, after so many seconds of game time.
  static Engine::Routine DelayFunctionCall(float time, std::function<void()> function);

  static const Engine::Task<bool>& CompletedTask();  // its result is true

 private:
  static Engine::Task<> EndOrCancellation(Engine::Task<> task, Engine::CancellationToken token);
};

template <class T>
Engine::Task<T> MoreAsync::WithCancellation(Engine::Task<T> task, bool throwIfCancelled,
                                            Engine::CancellationToken token) {
  co_await EndOrCancellation(task, token);
  if (!token.IsCancelled()) co_return co_await task;
  if (throwIfCancelled) throw Engine::OperationCanceled();
  if constexpr (!std::is_void_v<T>) co_return T{};
}

}  // namespace Game
