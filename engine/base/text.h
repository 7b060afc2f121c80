#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/numbers.h"

namespace Engine {

// Text is UTF-8, in which a broken sequence reads as U+FFFD. Lengths and hashes count 16-bit units.
std::u16string ToUtf16(std::string_view text);
std::u32string ToLetters(std::string_view text);
std::string ToUtf8(std::u16string_view text);
std::string ToUtf8(std::u32string_view letters);
int Utf16Length(std::string_view text);

// The text form of a value, the same on every device. Classes join in with a ToText of their own beside them.
inline std::string ToText(std::string text) {
  return text;
}
inline std::string ToText(std::string_view text) {
  return std::string(text);
}
inline std::string ToText(const char* text) {
  return text ? text : "";
}
inline std::string ToText(char character) {
  return std::string(1, character);
}
template <std::integral Flag>
  requires std::same_as<Flag, bool>  // a function of bool would take pointers too
std::string ToText(Flag flag) {
  return flag ? "True" : "False";
}

// Fills a numbered format text: "{0}" is the first argument, "{{" a brace. A number may carry a picture after a colon:
// "{0:F1}" one decimal, "{0:0.00}" two, "{0:D2}" or "{0:00}" at least two digits.
struct FormatError : std::runtime_error {
  using std::runtime_error::runtime_error;
};
struct FormatArgument {
  std::string text;
  std::optional<double> number;
};
std::string FormatArguments(std::string_view format, std::span<const FormatArgument> arguments);

template <class... Args>
std::string Format(std::string_view format, const Args&... args) {
  auto argument = [](const auto& value) {
    using T = std::remove_cvref_t<decltype(value)>;
    if constexpr (std::is_same_v<T, float>) {
      return FormatArgument{ToText(value), AsWritten(value)};
    } else if constexpr (std::is_arithmetic_v<T> && !std::is_same_v<T, bool> && !std::is_same_v<T, char>) {
      return FormatArgument{ToText(value), static_cast<double>(value)};
    } else {
      return FormatArgument{ToText(value), std::nullopt};
    }
  };
  const std::array<FormatArgument, sizeof...(Args)> arguments{argument(args)...};
  return FormatArguments(format, arguments);
}

// Every piece, empty ones too: an empty text has one empty piece.
std::vector<std::string_view> Split(std::string_view text, char separator);
std::string Join(std::span<const std::string> pieces, std::string_view separator);
std::string_view Trim(std::string_view text);
std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
std::string Replace(std::string text, std::string_view what, std::string_view with);

// The order in which people expect names in a list: below zero, zero or above, like compare().
// Equality of texts is always that of their bytes.
int CompareForPeople(std::string_view a, std::string_view b);

}  // namespace Engine
