#pragma once

#include <functional>
#include <optional>

#include "engine/async/completion_source.h"

namespace Game {

// Lets everybody who asks while a run is going have a part in it: one run, the same outcome for all.
template <class T = void>
class SharedTask {
 public:
  explicit SharedTask(bool runOnlyOnce) : RunOnlyOnce(runOnlyOnce) {}
  // With a result from the start.
  template <class Result>
    requires(!std::is_void_v<T>)
  SharedTask(Result&& result, bool runOnlyOnce) : RunOnlyOnce(runOnlyOnce) {
    run_.emplace().TrySetResult(std::forward<Result>(result));
  }

  bool RunOnlyOnce;  // later callers get the outcome of the run that was

  Engine::Task<T> RunTask(std::function<Engine::Task<T>()> func) {
    if (!run_ || !AnswersCallers(*run_)) {
      const Engine::CompletionSource<T> run;
      run_ = run;
      (void)Run(run, std::move(func));
      return run.Task();  // whoever heard of its end may have begun the next one already
    }
    return run_->Task();
  }

 private:
  bool AnswersCallers(const Engine::CompletionSource<T>& run) const {
    if (!run.IsCompleted()) return true;
    // A result that failed to come is tried again; a run without a result isn't.
    return RunOnlyOnce && (std::is_void_v<T> || run.Task().IsSucceeded());
  }

  static Engine::Task<> Run(Engine::CompletionSource<T> run, std::function<Engine::Task<T>()> func) {
    try {
      if constexpr (std::is_void_v<T>) {
        co_await func();
        run.TrySetResult();
      } else {
        run.TrySetResult(co_await func());
      }
    } catch (...) {
      run.TrySetError(std::current_exception());
    }
  }

  std::optional<Engine::CompletionSource<T>> run_;
};

}  // namespace Game
