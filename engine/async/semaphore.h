#pragma once

#include <coroutine>
#include <memory>
#include <optional>

#include "engine/async/cancellation.h"
#include "engine/async/task_state.h"

namespace Engine {

// Lets a number of coroutines in at a time; the others wait for their turn, in order.
//
//   const Semaphore::Slot slot = co_await semaphore.Wait(token);
//
// A slot is given back when it is destroyed, so also when its coroutine ends half-way. Whoever waited for it goes on
// in the next frame step: at once would wake up coroutines of an owner that is just ending.
class Semaphore {
  class Queue;

 public:
  explicit Semaphore(int slots);

  class [[nodiscard("without its slot nobody is in")]] Slot {
   public:
    Slot(Slot&&) noexcept = default;
    ~Slot();

   private:
    friend class Queue;
    explicit Slot(std::shared_ptr<Queue> queue) : queue_(std::move(queue)) {}
    std::shared_ptr<Queue> queue_;
  };

  class Turn : public TaskWaiter {
   public:
    bool await_ready();
    void await_suspend(std::coroutine_handle<> self);
    Slot await_resume();

   private:
    friend class Queue;
    friend class Semaphore;
    Turn(std::shared_ptr<Queue> queue, CancellationToken token) : queue_(std::move(queue)), token_(std::move(token)) {}

    std::shared_ptr<Queue> queue_;
    CancellationToken token_;
    CancellationRegistration registration_;
    std::optional<Slot> slot_;
  };
  // A cancelled token ends the wait at once, by an OperationCanceled.
  Turn Wait(CancellationToken token = {}) { return Turn(queue_, std::move(token)); }

 private:
  std::shared_ptr<Queue> queue_;  // a slot may outlive the semaphore
};

}  // namespace Engine
