/*
 * Holds helpers for tasks that outlive their caller's interest, for replacing cancellation sources
 * and for polling conditions. The cancellable wait races the task against a completion source that
 * the token sets; the winner only ends the wait and doesn't stop the task. The cancel functions
 * share Replace, which swaps the caller's variable before it cancels.
 */
#include "game/core/async/more_async.h"

#include "engine/async/completion_source.h"
#include "engine/async/waits.h"
#include "engine/async/worker.h"
#include "engine/base/log.h"
#include "engine/base/type_name.h"

namespace Game {

// Takes both parameters by value, so that they live on in the coroutine after the caller has
// returned.
static Engine::Task<> Watch(Engine::Task<> task, std::source_location caller) {
  try {
    co_await task;
  } catch (const Engine::OperationCanceled& cancellation) {
    Engine::Log::Information("Fire and forget task was cancelled. exception: {0}, file: {1}, member: {2}, line: {3}",
                             cancellation.what(), caller.file_name(), Engine::MemberName(caller), caller.line());
  }
}
void MoreAsync::FireAndForgetTask(Engine::Task<> task, std::source_location caller) {
  (void)Watch(std::move(task), caller);  // what it doesn't catch is an error that nobody awaits
}

Engine::Task<> MoreAsync::EndOrCancellation(Engine::Task<> task, Engine::CancellationToken token) {
  Engine::CompletionSource<> cancellation;
  // Declared outside the try block, so that the registration lasts for the whole wait.
  Engine::CancellationRegistration registration;
  try {
    registration = token.Register([cancellation]() mutable { cancellation.TrySetResult(); });
  } catch (const Engine::SourceReleased&) {  // nobody can cancel any more
  }
  co_await Engine::WhenAny({task, cancellation.Task()});
  cancellation.TrySetResult();  // nobody waits for it any longer
}

void MoreAsync::BusyWait(const Engine::Task<>& task, const std::function<void()>& idle) {
  while (!task.IsCompleted()) idle();
}

// The callbacks of a cancellation may look at the caller's variable, so that is settled first.
static void Replace(MoreAsync::Source& source, MoreAsync::Source next) {
  const MoreAsync::Source previous = std::exchange(source, std::move(next));
  previous->Cancel();
  previous->Release();
}
void MoreAsync::CancelAndDispose(Source& source) {
  Replace(source, nullptr);
}
void MoreAsync::CancelAndRenew(Source& source) {
  Replace(source, std::make_shared<Engine::CancellationSource>());
}
void MoreAsync::CancelAndRenew(Source& source, Engine::TimeSpan newDelay) {
  const auto next = std::make_shared<Engine::CancellationSource>();
  // A delay of 0 counts as one; 1500 ms become 1.5 seconds.
  if (newDelay >= Engine::TimeSpan::zero()) next->CancelAfter(Engine::TotalSeconds(newDelay));
  Replace(source, next);
}

// Asks for a moment only, so that neither a cancellation nor the end of the game has to wait for a condition.
static bool HoldsSoon(const std::function<bool()>& condition) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::milliseconds(10);
  // Asks at least once, however late it starts. A single slow call of the condition isn't cut
  // short by the limit.
  do {
    if (condition()) return true;
  } while (std::chrono::steady_clock::now() < end);
  return false;
}
Engine::Task<> MoreAsync::RunUntil(std::function<bool()> condition, Engine::CancellationToken token) {
  // The first question comes on the caller's thread and before the look at the token, so a
  // condition that holds already wins over a cancelled token.
  if (condition()) co_return;
  token.ThrowIfCancelled();
  // A token cancelled before the start throws above; one cancelled later just ends the loop, so a
  // normal end doesn't prove that the condition holds.
  while (!token.IsCancelled()) {
    // Each round may take about 10 ms on the other thread, then the token is looked at again.
    if (co_await Engine::RunElsewhere([condition] { return HoldsSoon(condition); })) co_return;
  }
}

Engine::Task<> MoreAsync::RunUntil(std::function<bool()> condition, Engine::TimeSpan interval,
                                   Engine::CancellationToken token) {
  while (!condition() && !token.IsCancelled()) co_await Engine::RealSeconds(Engine::TotalSeconds(interval), token);
}

Engine::Routine MoreAsync::DelayFunctionCall(float time, std::function<void()> function) {
  co_await Engine::Seconds(static_cast<double>(time));
  if (function) function();
}

static Engine::Task<bool> True() {
  co_return true;
}
const Engine::Task<bool>& MoreAsync::CompletedTask() {
  // Made at the first call and shared by all callers.
  static const Engine::Task<bool> task = True();
  return task;
}

}  // namespace Game
