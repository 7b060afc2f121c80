#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>

namespace Engine {

// Numbers and their texts, the same on every device: a point before the decimals, never the device's own habits.

// Reads the whole text, with white space around it and a sign allowed; none when it is no such number, out of range or
// not finite.
template <class T>
  requires std::is_arithmetic_v<T>
std::optional<T> Parse(std::string_view text);

std::string ToText(std::integral auto number) {
  return std::to_string(number);
}
std::string ToText(float number);  // the shortest text that reads back to the same number
std::string ToText(double number);
std::string ToText(double number, std::string_view picture);  // "F1", "0.00", "D2", "00", "N0"

// The double that is written like the number: 0.1f becomes 0.1, and not 0.10000000149.
double AsWritten(float number);

// To the nearest whole number, halves to the even neighbour: 0.5 is 0, 1.5 is 2, 2.5 is 2.
double RoundToEven(double number);
// Cuts the decimals off; what doesn't fit becomes the nearest number that does, not-a-number becomes 0.
int32_t ToInteger(double number);
int64_t ToLongInteger(double number);
inline int32_t RoundToInteger(double number) {
  return ToInteger(RoundToEven(number));
}
// A sum that doesn't fit becomes the nearest number that does.
inline int32_t SaturatingAdd(int32_t a, int32_t b) {
  return ToInteger(static_cast<double>(a) + b);
}

}  // namespace Engine
