#pragma once

#include "engine/async/task.h"

namespace Engine {

// Work in steps that begins only when a component starts it, and stops when that component's object is deactivated.
//
//   Engine::Routine Blink() { while (true) { Toggle(); co_await Engine::Seconds(0.5); } }
//   StartRoutine(Blink());
class [[nodiscard("a routine does nothing until it is started")]] Routine {
 public:
  class promise_type : public Coroutine {
   public:
    promise_type() : Coroutine(*new TaskState) { Rest(); }
    template <class Self, class... Args>
    explicit promise_type(Self& self, Args&&...) : Coroutine(*new TaskState, self) {
      Rest();
    }

    Routine get_return_object() { return Routine(*this); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    void return_void() {}

   private:
    friend class Routine;
    void Rest() {  // until it is started, it belongs to the Routine that holds it
      Leave();
      isRunning_ = false;
    }
  };

  Routine(Routine&& other) noexcept : promise_(std::exchange(other.promise_, nullptr)) {}
  Routine& operator=(Routine&&) = delete;
  ~Routine() {
    if (promise_) promise_->Destroy();
  }

  Task<> StartFor(TaskOwner& owner) &&;

 private:
  explicit Routine(promise_type& promise) : promise_(&promise) {
    promise.self_ = std::coroutine_handle<promise_type>::from_promise(promise);
  }
  promise_type* promise_;
};

}  // namespace Engine
