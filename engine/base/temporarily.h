#pragma once

#include <type_traits>
#include <utility>

namespace Engine {

// Gives a variable another value for as long as it lives.
template <class T>
class [[nodiscard]] Temporarily {
 public:
  Temporarily(T& variable, std::type_identity_t<T> value)
      : variable_(variable), before_(std::exchange(variable, std::move(value))) {}
  ~Temporarily() { variable_ = std::move(before_); }
  Temporarily(const Temporarily&) = delete;

 private:
  T& variable_;
  T before_;
};

}  // namespace Engine
