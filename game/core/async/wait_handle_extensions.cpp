/*
 * Turns a wait handle into a task with a yes or no answer. Signal, timer and token all try to set
 * one completion source, and the first to do so decides the result.
 */
#include "game/core/async/wait_handle_extensions.h"

#include "engine/async/waits.h"

namespace Game::Utils {

// What answers a wait. It ends with it.
struct Answering : Engine::TaskOwner {
  Engine::CompletionSource<bool> answer;

  Engine::Task<> BySignal(Engine::Task<> signal) {
    co_await signal;
    answer.TrySetResult(true);
  }
  Engine::Task<> ByTimeout(Engine::TimeSpan timeout) {
    co_await Engine::RealSeconds(Engine::TotalSeconds(timeout));
    answer.TrySetResult(false);
  }
};

static Engine::Task<bool> Wait(Engine::Task<> signal, std::chrono::milliseconds timeout,
                               Engine::CancellationToken token) {
  Answering answering;
  // Kept in a local variable, so that the registration lasts until the answer is there.
  const auto registration = token.Register([answer = answering.answer]() mutable { answer.TrySetCancelled(); });
  (void)answering.BySignal(signal);
  // A time-out of 0 still starts the timer; a negative one leaves only the signal and the token to
  // answer.
  if (timeout.count() >= 0) (void)answering.ByTimeout(timeout);
  // Awaited here rather than handed on, because the local owner of both helper tasks must live
  // until one has answered.
  co_return co_await answering.answer.Task();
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
  // The cast cuts towards zero: 2.9 ms become 2.
  return Wait(handle.Signalled(), std::chrono::duration_cast<std::chrono::milliseconds>(timeout), token);
}

}  // namespace Game::Utils
