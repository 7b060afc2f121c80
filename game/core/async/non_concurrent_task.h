#pragma once

#include <functional>
#include <optional>

#include "engine/async/semaphore.h"
#include "engine/async/task.h"

namespace Game {

// Lets so many runs go at once; the others wait for their turn, and end with this object if it never comes.
// Waiting: for programmers.
template <class T = void>
class NonConcurrentTask : public Engine::TaskOwner {
 public:
  explicit NonConcurrentTask(int concurrentTaskCount) : semaphore_(concurrentTaskCount) {}

  // Cancelled before its turn, a run without a result ends with an OperationCanceled, another one with an empty result.
  Engine::Task<T> RunTask(std::function<Engine::Task<T>()> func, Engine::CancellationToken token = {}) {
    std::optional<Engine::Semaphore::Slot> slot;
    try {
      slot.emplace(co_await semaphore_.Wait(token));
    } catch (const Engine::OperationCanceled&) {
      if constexpr (std::is_void_v<T>) {
        throw;
      } else {
        co_return T{};
      }
    }
    co_return co_await func();
  }

 private:
  Engine::Semaphore semaphore_;
};

}  // namespace Game
