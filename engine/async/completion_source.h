#pragma once

#include "engine/async/task.h"

namespace Engine {

// A task that is ended by hand, once. Whoever awaits it goes on inside the call that ends it.
template <class T = void>
class CompletionSource {
  using State =
      std::conditional_t<std::is_void_v<T>, TaskState, TaskStateOf<std::conditional_t<std::is_void_v<T>, int, T>>>;

 public:
  CompletionSource() : state_(new State) {}

  Engine::Task<T> Task() const { return Engine::Task<T>(state_); }
  bool IsCompleted() const { return state_->IsDone(); }

  // Each answers false, and changes nothing, when the task has ended before.
  template <class... Value>
  bool TrySetResult(Value&&... value) {
    if (state_->IsDone()) return false;
    if constexpr (!std::is_void_v<T>) static_cast<State&>(*state_).value.emplace(std::forward<Value>(value)...);
    state_->Finish();
    return true;
  }
  bool TrySetError(std::exception_ptr error) {
    if (state_->IsDone()) return false;
    state_->SetError(std::move(error));
    state_->Finish();
    return true;
  }
  bool TrySetCancelled() { return TrySetError(std::make_exception_ptr(OperationCanceled())); }

 private:
  TaskStatePointer state_;
};

}  // namespace Engine
