#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <optional>
#include <type_traits>
#include <typeinfo>

namespace Engine {

// Where in objects of one class another class begins, if it is in there at all.
struct CastAnswer {
  const std::type_info* From = nullptr;
  const std::type_info* To = nullptr;
  std::optional<std::ptrdiff_t> Offset{};

  static CastAnswer& PlaceOf(const std::type_info& from, const std::type_info& to) {
    static thread_local constinit std::array<CastAnswer, 4096> answers{};  // a later pair takes an earlier one's place
    return answers[(reinterpret_cast<uintptr_t>(&from) / 8 + reinterpret_cast<uintptr_t>(&to) / 8 * 31) % 4096];
  }
};

// A dynamic_cast that looks through the bases of a class only the first time: in every frame the same questions are
// asked thousands of times. Not for an object that is still being constructed.
template <class T, class Base>
T* Cast(Base* object) {
  if constexpr (std::is_final_v<T>) return dynamic_cast<T*>(object);  // the compiler makes one comparison of it
  if (!object) return nullptr;
  auto* const whole = static_cast<std::byte*>(dynamic_cast<void*>(object));
  CastAnswer& answer = CastAnswer::PlaceOf(typeid(*object), typeid(T));
  if (answer.From != &typeid(*object) || answer.To != &typeid(T)) {
    answer = {&typeid(*object), &typeid(T)};
    if (T* found = dynamic_cast<T*>(object)) answer.Offset = reinterpret_cast<std::byte*>(found) - whole;
  }
  return answer.Offset ? reinterpret_cast<T*>(whole + *answer.Offset) : nullptr;
}

}  // namespace Engine
