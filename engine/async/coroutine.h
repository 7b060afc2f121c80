#pragma once

#include <coroutine>
#include <cstddef>
#include <memory>
#include <type_traits>
#include <utility>

#include "engine/async/task_state.h"
#include "engine/base/linked_list.h"

namespace Engine {

class Coroutine;

// Whatever ends its coroutines when it ends. A component is one: nobody tests `this` after a wait.
class TaskOwner {
 public:
  TaskOwner() = default;
  TaskOwner(const TaskOwner&) {}  // a copy owns no tasks
  TaskOwner& operator=(const TaskOwner&) { return *this; }
  ~TaskOwner() { EndTasksForGood(); }

  // Destroys every coroutine where it waits; one that is running ends at its next wait.
  // Then whoever awaits their tasks sees a cancellation.
  void EndTasks();
  // The same for those that are yet to begin: they end at their first wait.
  void EndTasksForGood();

  // The coroutines of nobody in particular. They end with the game.
  static TaskOwner& Game();

 private:
  friend class Coroutine;
  LinkedList<Coroutine> coroutines_;
  bool hasEnded_ = false;
};

// What all our coroutines have in common: who ends them, what they keep alive, and the state that others await.
// The compiler makes it from what the coroutine was called with; for a member, the object comes first.
class Coroutine : public Link {
 public:
  // Short-lived frames are the rule, so their memory is kept and used again.
  static void* operator new(size_t size) { return AllocateFrame(size); }
  static void operator delete(void* frame, size_t size) { FreeFrame(frame, size); }

  std::suspend_never initial_suspend() noexcept { return {}; }  // it begins inside the call
  auto final_suspend() noexcept { return End(); }
  void unhandled_exception() { state_->SetError(std::current_exception()); }

  // Every wait goes through this one, which stops a coroutine whose owner has ended meanwhile.
  template <class Awaitable>
  auto await_transform(Awaitable&& awaitable) {
    if constexpr (requires { awaitable.operator co_await(); }) {
      return Wait<decltype(awaitable.operator co_await())>{*this, awaitable.operator co_await()};
    } else {
      return Wait<Awaitable&>{*this, awaitable};
    }
  }

 protected:
  explicit Coroutine(TaskState& state) : state_(&state) { BelongTo(TaskOwner::Game()); }
  template <class Self>
  Coroutine(TaskState& state, Self& self) : state_(&state) {
    if constexpr (std::is_base_of_v<TaskOwner, std::remove_const_t<Self>>) {
      BelongTo(const_cast<std::remove_const_t<Self>&>(self));
    } else {
      BelongTo(TaskOwner::Game());
      if constexpr (requires { self.weak_from_this(); }) keepsAlive_ = self.weak_from_this().lock();
    }
  }
  Coroutine(const Coroutine&) = delete;

  void BelongTo(TaskOwner& owner) {
    if (owner.hasEnded_) {
      isEnding_ = true;
    } else {
      owner.coroutines_.Add(*this);
    }
  }
  void Destroy();  // the frame; who awaits the task learns nothing yet

  // The last thing a coroutine does: its frame goes first, then the others learn the outcome.
  struct End {
    bool await_ready() noexcept { return false; }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> self) noexcept {
      const TaskStatePointer state = self.promise().state_;
      const auto kept = std::move(self.promise().keepsAlive_);
      self.destroy();
      state->Finish();
    }
    void await_resume() noexcept {}
  };

  TaskStatePointer state_;
  std::coroutine_handle<> self_;
  bool isRunning_ = true;

 private:
  friend class TaskOwner;

  template <class Awaiter>
  struct Wait {
    Coroutine& coroutine;
    Awaiter awaiter;

    bool await_ready() { return !coroutine.isEnding_ && awaiter.await_ready(); }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> self) {
      coroutine.isRunning_ = false;
      if (coroutine.isEnding_) return coroutine.Cancel();  // frees this very wait as well
      try {
        awaiter.await_suspend(self);
      } catch (...) {
        coroutine.isRunning_ = true;  // the wait couldn't begin, and the coroutine learns it at once
        throw;
      }
    }
    decltype(auto) await_resume() {
      coroutine.isRunning_ = true;
      return awaiter.await_resume();
    }
  };

  void Cancel();

  static void* AllocateFrame(size_t size);
  static void FreeFrame(void* frame, size_t size);

  std::shared_ptr<const void> keepsAlive_;
  bool isEnding_ = false;
};

}  // namespace Engine
