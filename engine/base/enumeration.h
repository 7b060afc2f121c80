#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace Engine {

// What an enumeration is called and which members it has, in declared order.
class EnumerationNames {
 public:
  struct Member {
    std::string_view name;
    int64_t value;
  };
  // The members as they were declared: "None, Craft, Repair = 5".
  EnumerationNames(std::string_view name, std::string_view declared);

  std::string_view Name() const { return name_; }
  const std::vector<Member>& Members() const { return members_; }
  std::optional<int64_t> ValueOf(std::string_view name) const;  // the exact name
  std::optional<std::string_view> NameOf(int64_t value) const;  // the first member of that value
  int64_t SmallestValue() const { return smallest_; }           // compared as unsigned numbers

 private:
  std::string_view name_;
  std::vector<Member> members_;
  std::vector<Member> byName_;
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

}  // namespace Engine

// Declares an enumeration that knows the names of its members. Use it at namespace level, and write values as plain
// numbers:
//   GAME_ENUM(ItemOperation, None, Craft, Repair = 5)
#define GAME_ENUM(Name, ...)                                            \
  enum class Name : int32_t { __VA_ARGS__ };                            \
  inline const ::Engine::EnumerationNames& NamesOfEnumeration(Name) {   \
    static const ::Engine::EnumerationNames names(#Name, #__VA_ARGS__); \
    return names;                                                       \
  }                                                                     \
  [[maybe_unused]] inline std::string ToText(Name value) {              \
    return ::Engine::ToText<Name>(value);                               \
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
