#include "game/core/async/wait_handle_extensions.h"

#include "engine/async/waits.h"

namespace Game::Utils {

using Answer = Engine::CompletionSource<bool>;

// Both belong to the wait that they answer, and end with it.
static Engine::Task<> AnswerSignal(Engine::TaskOwner&, Engine::Task<> signal, Answer answer) {
  co_await signal;
  answer.TrySetResult(true);
}
static Engine::Task<> AnswerTimeout(Engine::TaskOwner&, Engine::TimeSpan timeout, Answer answer) {
  co_await Engine::RealSeconds(Engine::TotalSeconds(timeout));
  answer.TrySetResult(false);
}

static Engine::Task<bool> Wait(Engine::Task<> signal, std::chrono::milliseconds timeout,
                               Engine::CancellationToken token) {
  Answer answer;
  const auto registration = token.Register([answer]() mutable { answer.TrySetCancelled(); });
  Engine::TaskOwner waits;
  (void)AnswerSignal(waits, signal, answer);
  if (timeout.count() >= 0) (void)AnswerTimeout(waits, timeout, answer);
  co_return co_await answer.Task();
}

Engine::Task<bool> WaitHandleExtensions::WaitOneAsync(const Engine::WaitHandle& handle,
                                                      Engine::CancellationToken token) {
  return WaitOneAsync(handle, -1, token);
}
Engine::Task<bool> WaitHandleExtensions::WaitOneAsync(const Engine::WaitHandle& handle, int millisecondsTimeout,
                                                      Engine::CancellationToken token) {
  return Wait(handle.Signalled(), std::chrono::milliseconds(millisecondsTimeout), token);
}
Engine::Task<bool> WaitHandleExtensions::WaitOneAsync(const Engine::WaitHandle& handle, Engine::TimeSpan timeout,
                                                      Engine::CancellationToken token) {
  return Wait(handle.Signalled(), std::chrono::duration_cast<std::chrono::milliseconds>(timeout), token);
}

}  // namespace Game::Utils
