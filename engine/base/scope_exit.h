#pragma once

#include <utility>

namespace Engine {

// Calls a function when its scope ends, however that comes about: by an error, or by the end of a waiting coroutine.
template <class Action>
class [[nodiscard]] ScopeExit {
 public:
  explicit ScopeExit(Action action) : action_(std::move(action)) {}
  ~ScopeExit() noexcept(false) { action_(); }
  ScopeExit(const ScopeExit&) = delete;

 private:
  Action action_;
};

}  // namespace Engine
