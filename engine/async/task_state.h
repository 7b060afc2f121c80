#pragma once

#include <coroutine>
#include <cstdint>
#include <exception>
#include <optional>
#include <utility>

#include "engine/base/linked_list.h"

namespace Engine {

// A coroutine that awaits a task. It lives in that coroutine's frame and leaves the task with it.
struct TaskWaiter : Link {
  std::coroutine_handle<> waiting;
};

enum class TaskOutcome : uint8_t { Running, Succeeded, Failed, Cancelled };

// The outcome of a task, shared by the coroutine that brings it about and by everybody who holds the task.
// Used on the main thread only.
class TaskState {
 public:
  TaskState() = default;
  TaskState(const TaskState&) = delete;
  virtual ~TaskState();  // an error that nobody saw goes to the log

  TaskOutcome Outcome() const { return isDone_ ? outcome_ : TaskOutcome::Running; }
  bool IsDone() const { return isDone_; }

  // The outcome is set first, and told once everything is consistent again.
  void SetError(std::exception_ptr error);  // an OperationCanceled makes it a cancellation
  void Finish();
  void AddWaiter(TaskWaiter& waiter) { waiters_.Add(waiter); }

  void ThrowError() {
    isSeen_ = true;
    if (error_) std::rethrow_exception(error_);
  }
  std::exception_ptr Error() {
    isSeen_ = true;
    return error_;
  }

 private:
  friend class TaskStatePointer;

  LinkedList<TaskWaiter> waiters_;
  std::exception_ptr error_;
  uint32_t holders_ = 0;
  TaskOutcome outcome_ = TaskOutcome::Succeeded;
  bool isDone_ = false;
  bool isSeen_ = false;
};

template <class T>
struct TaskStateOf : TaskState {
  std::optional<T> value;
};

// Several hold a state; the last one frees it.
class TaskStatePointer {
 public:
  TaskStatePointer() = default;
  TaskStatePointer(TaskState* state) : state_(state) {
    if (state_) ++state_->holders_;
  }
  TaskStatePointer(const TaskStatePointer& other) : TaskStatePointer(other.state_) {}
  TaskStatePointer(TaskStatePointer&& other) noexcept : state_(std::exchange(other.state_, nullptr)) {}
  TaskStatePointer& operator=(TaskStatePointer other) noexcept {
    std::swap(state_, other.state_);
    return *this;
  }
  ~TaskStatePointer() {
    if (state_ && --state_->holders_ == 0) delete state_;
  }
  TaskState* operator->() const { return state_; }
  TaskState& operator*() const { return *state_; }

 private:
  TaskState* state_ = nullptr;
};

}  // namespace Engine
