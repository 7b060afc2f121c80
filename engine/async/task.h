#pragma once

#include <vector>

#include "engine/async/cancellation.h"
#include "engine/async/coroutine.h"

namespace Engine {

// Work that may span frames. It runs inside the call up to its first real wait; several can await it.
//
//   Task<int> Backpack::Count();
//   int count = co_await backpack.Count();
//
// Parameters of a coroutine go by value. An error that nobody awaits reaches the log.
template <class T = void>
class [[nodiscard("await it, or hand it to FireAndForgetTask")]] Task;

// The part of a task that doesn't depend on its result.
class TaskBase {
 public:
  bool IsCompleted() const { return state_->IsDone(); }  // whatever the outcome
  bool IsSucceeded() const { return state_->Outcome() == TaskOutcome::Succeeded; }
  bool IsFailed() const { return state_->Outcome() == TaskOutcome::Failed; }
  bool IsCancelled() const { return state_->Outcome() == TaskOutcome::Cancelled; }

 protected:
  explicit TaskBase(TaskStatePointer state) : state_(std::move(state)) {}

  struct AwaiterBase : TaskWaiter {
    explicit AwaiterBase(TaskStatePointer awaited) : state(std::move(awaited)) {}
    bool await_ready() const { return state->IsDone(); }
    void await_suspend(std::coroutine_handle<> self) {
      waiting = self;
      state->AddWaiter(*this);
    }
    TaskStatePointer state;
  };

  TaskStatePointer state_;
};

template <class T>
class Task : public TaskBase {
 public:
  class promise_type;

  struct Awaiter : AwaiterBase {
    using AwaiterBase::AwaiterBase;
    T await_resume() {
      this->state->ThrowError();
      auto& value = *static_cast<TaskStateOf<T>&>(*this->state).value;
      if constexpr (std::is_copy_constructible_v<T>) {
        return value;
      } else {
        return std::move(value);  // such a result has one taker
      }
    }
  };
  Awaiter operator co_await() const { return Awaiter(state_); }

  // For a task that is known to have ended: its result, or its error thrown.
  const T& Result() const {
    state_->ThrowError();
    return *static_cast<TaskStateOf<T>&>(*state_).value;
  }

 private:
  friend class Task<void>;
  template <class U>
  friend class CompletionSource;
  using TaskBase::TaskBase;
};

template <>
class [[nodiscard("await it, or hand it to FireAndForgetTask")]] Task<void> : public TaskBase {
 public:
  class promise_type;

  // Any task can be awaited for its end alone.
  template <class T>
  Task(const Task<T>& task) : TaskBase(task.state_) {}

  struct Awaiter : AwaiterBase {
    using AwaiterBase::AwaiterBase;
    void await_resume() { state->ThrowError(); }
  };
  Awaiter operator co_await() const { return Awaiter(state_); }
  void Result() const { state_->ThrowError(); }

  // Done when the other is, without its error: asks what became of it.
  std::exception_ptr Error() const { return state_->Error(); }

  static Task Completed();

 private:
  friend class Routine;
  template <class U>
  friend class CompletionSource;
  using TaskBase::TaskBase;
};

template <class T>
class Task<T>::promise_type : public Coroutine {
 public:
  promise_type() : Coroutine(*new TaskStateOf<T>) {}
  template <class Self, class... Args>
  explicit promise_type(Self& self, Args&&...) : Coroutine(*new TaskStateOf<T>, self) {}

  Task get_return_object() {
    self_ = std::coroutine_handle<promise_type>::from_promise(*this);
    return Task(state_);
  }
  template <class U>
  void return_value(U&& value) {
    static_cast<TaskStateOf<T>&>(*state_).value.emplace(std::forward<U>(value));
  }
};

class Task<void>::promise_type : public Coroutine {
 public:
  promise_type() : Coroutine(*new TaskState) {}
  template <class Self, class... Args>
  explicit promise_type(Self& self, Args&&...) : Coroutine(*new TaskState, self) {}

  Task get_return_object() {
    self_ = std::coroutine_handle<promise_type>::from_promise(*this);
    return Task(state_);
  }
  void return_void() {}
};

inline Task<> Task<void>::Completed() {
  co_return;
}

// Ends when all of them have; with the first one's error when one has failed.
Task<> WhenAll(std::vector<Task<>> tasks);
template <class T>
Task<std::vector<T>> WhenAll(std::vector<Task<T>> tasks) {
  std::vector<T> results;
  co_await WhenAll(std::vector<Task<>>(tasks.begin(), tasks.end()));
  for (const Task<T>& task : tasks) results.push_back(task.Result());
  co_return results;
}

// The place of the task that ends first, however it ends. The others go on.
Task<size_t> WhenAny(std::vector<Task<>> tasks);

}  // namespace Engine
