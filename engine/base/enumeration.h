#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <vector>

namespace Engine {

// What an enumeration is called and which members it has, in declared order.
class EnumerationNames {
 public:
  struct Member {
    std::string_view name;
    int64_t value;
  };
  EnumerationNames(std::string_view name, std::string_view declared, std::vector<int64_t> values);

  std::string_view Name() const { return name_; }
  const std::vector<Member>& Members() const { return members_; }
  std::optional<int64_t> ValueOf(std::string_view name) const;  // the exact name
  std::optional<std::string_view> NameOf(int64_t value) const;  // the first member of that value
  int64_t SmallestValue() const { return smallest_; }           // compared as unsigned numbers

 private:
  std::string_view name_;
  std::vector<Member> members_;
  std::unordered_map<std::string_view, int64_t> values_;
  int64_t smallest_;
};

template <class E>
concept Enumeration = std::is_enum_v<E> && requires(E e) { NamesOfEnumeration(e); };

template <Enumeration E>
const EnumerationNames& NamesOf() {
  return NamesOfEnumeration(E());
}

// The member's name; a value without a name shows as its number.
template <Enumeration E>
std::string ToText(E value) {
  const auto name = NamesOf<E>().NameOf(static_cast<int64_t>(value));
  return name ? std::string(*name) : std::to_string(static_cast<int64_t>(value));
}

template <Enumeration E>
std::optional<E> ParseEnumeration(std::string_view name) {
  const auto value = NamesOf<E>().ValueOf(name);
  if (!value) return std::nullopt;
  return static_cast<E>(*value);
}

namespace Detail {
// Lets "Craft = 1" be written where a value is wanted: the assignment is read over.
template <class E>
struct MemberValue {
  E value;
  constexpr explicit MemberValue(E v) : value(v) {}
  template <class Anything>
  constexpr const MemberValue& operator=(Anything) const {
    return *this;
  }
  constexpr operator int64_t() const { return static_cast<int64_t>(value); }
};
}  // namespace Detail

}  // namespace Engine

// Declares an enumeration that knows the names of its members. Use it at namespace level:
//   GAME_ENUM(ItemOperation, None, Craft, Repair = 5)
#define GAME_ENUM(Name, ...)                                                                             \
  enum class Name : int32_t { __VA_ARGS__ };                                                             \
  inline const ::Engine::EnumerationNames& NamesOfEnumeration(Name) {                                    \
    static const ::Engine::EnumerationNames names(#Name, #__VA_ARGS__,                                   \
                                                  {GAME_ENUM_EACH(GAME_ENUM_VALUE, Name, __VA_ARGS__)}); \
    return names;                                                                                        \
  }                                                                                                      \
  [[maybe_unused]] inline std::string ToText(Name value) {                                               \
    return ::Engine::ToText<Name>(value);                                                                \
  }

// Lets the members of an enumeration be combined and taken apart as flags. HasFlag is true when all of them are set.
#define GAME_ENUM_FLAGS(Name)                                       \
  constexpr Name operator|(Name a, Name b) {                        \
    return Name(static_cast<int32_t>(a) | static_cast<int32_t>(b)); \
  }                                                                 \
  constexpr Name operator&(Name a, Name b) {                        \
    return Name(static_cast<int32_t>(a) & static_cast<int32_t>(b)); \
  }                                                                 \
  constexpr Name& operator|=(Name& a, Name b) {                     \
    return a = a | b;                                               \
  }                                                                 \
  constexpr bool HasFlag(Name value, Name flags) {                  \
    return (value & flags) == flags;                                \
  }

#define GAME_ENUM_VALUE(Name, member) (::Engine::Detail::MemberValue<Name>)Name::member

// Calls a macro for each of up to 256 arguments.
#define GAME_ENUM_EACH(macro, Name, ...) __VA_OPT__(GAME_ENUM_4(GAME_ENUM_STEP(macro, Name, __VA_ARGS__)))
#define GAME_ENUM_STEP(macro, Name, first, ...) \
  macro(Name, first) __VA_OPT__(, GAME_ENUM_AGAIN GAME_ENUM_PARENS(macro, Name, __VA_ARGS__))
#define GAME_ENUM_AGAIN() GAME_ENUM_STEP
#define GAME_ENUM_PARENS ()
#define GAME_ENUM_4(...) GAME_ENUM_3(GAME_ENUM_3(GAME_ENUM_3(GAME_ENUM_3(__VA_ARGS__))))
#define GAME_ENUM_3(...) GAME_ENUM_2(GAME_ENUM_2(GAME_ENUM_2(GAME_ENUM_2(__VA_ARGS__))))
#define GAME_ENUM_2(...) GAME_ENUM_1(GAME_ENUM_1(GAME_ENUM_1(GAME_ENUM_1(__VA_ARGS__))))
#define GAME_ENUM_1(...) GAME_ENUM_0(GAME_ENUM_0(GAME_ENUM_0(GAME_ENUM_0(__VA_ARGS__))))
#define GAME_ENUM_0(...) __VA_ARGS__
