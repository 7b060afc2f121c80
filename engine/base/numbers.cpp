/*
 * Reads numbers from text and writes them with functions that ignore the device's locale. The text
 * of a float or double starts from the shortest digits that read back to the same number. A
 * picture then rounds, pads and groups these digits as characters, so no binary fraction disturbs
 * the rounding. The conversions to whole numbers clamp instead of overflowing.
 */
#include "engine/base/numbers.h"

#include <charconv>
#include <cmath>
#include <limits>

#include "engine/base/text.h"

namespace Engine {

template <class T>
  requires std::is_arithmetic_v<T>
std::optional<T> Parse(std::string_view text) {
  text = Trim(text);
  if constexpr (std::is_same_v<T, bool>) {
    const std::string lower = ToLower(text);
    if (lower == "true") return true;
    if (lower == "false") return false;
    return std::nullopt;
  } else {
    // from_chars takes no plus, so one is dropped here; "+-5" keeps its plus and fails.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    T number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // Reading must reach the very end, so "12a" is refused; 300 as a uint8_t fails as out of
    // range.
    if (text.empty() || error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    if constexpr (std::is_floating_point_v<T>) {
      if (!std::isfinite(number)) return std::nullopt;  // "nan" and "inf" would spread through all that is computed
    }
    return number;
  }
}
// The body of the template stands in this file, so a type that isn't listed here compiles
// elsewhere but doesn't link.
template std::optional<bool> Parse(std::string_view);
template std::optional<int8_t> Parse(std::string_view);
template std::optional<uint8_t> Parse(std::string_view);
template std::optional<int16_t> Parse(std::string_view);
template std::optional<uint16_t> Parse(std::string_view);
template std::optional<int32_t> Parse(std::string_view);
template std::optional<uint32_t> Parse(std::string_view);
template std::optional<int64_t> Parse(std::string_view);
template std::optional<uint64_t> Parse(std::string_view);
template std::optional<float> Parse(std::string_view);
template std::optional<double> Parse(std::string_view);

template <class T>
static std::string Shortest(T number) {
  // Enough, since the fixed form serves only zero and sizes from 1e-5 to below 1e15.
  char text[64];
  const T size = std::fabs(number);
  // Left alone, it would write 100000 as 1e+05.
  const bool isUsual = size == 0 || (size >= T(1e-5) && size < T(1e15));
  const auto written = isUsual ? std::to_chars(text, text + sizeof text, number, std::chars_format::fixed)
                               : std::to_chars(text, text + sizeof text, number);
  return std::string(text, written.ptr);
}
std::string ToText(float number) {
  return Shortest(number);
}
std::string ToText(double number) {
  return Shortest(number);
}

// Goes through the text. Parse refuses infinity and not-a-number, and these are converted
// directly.
double AsWritten(float number) {
  return Parse<double>(ToText(number)).value_or(static_cast<double>(number));
}

// Halves go away from zero, as people round prices; the digits are those of the shortest text, so 2.675 is 2.68.
static std::string WithDecimals(double number, int least, int most) {
  // Holds the longest fixed forms: 309 digits for the largest double, some 326 characters for the
  // smallest ones.
  char text[400];
  const auto written = std::to_chars(text, text + sizeof text, std::fabs(number), std::chars_format::fixed);
  std::string digits(text, written.ptr);
  size_t point = digits.find('.');
  if (point == std::string::npos) {
    point = digits.size();
    digits += '.';
  }
  // The length with all allowed decimals, the point included. The first digit beyond it decides
  // the rounding.
  const size_t wanted = point + 1 + static_cast<size_t>(most);
  if (digits.size() > wanted) {
    bool up = digits[wanted] >= '5';
    digits.resize(wanted);
    // Carries to the left for as long as it meets nines. 9.96 with one decimal is cut to "9.9",
    // becomes "0.0" with a carry left over, and then "10.0".
    for (size_t i = wanted; up && i-- > 0;) {
      if (digits[i] == '.') continue;
      up = digits[i] == '9';
      digits[i] = up ? '0' : static_cast<char>(digits[i] + 1);
    }
    if (up) {
      digits.insert(digits.begin(), '1');
      // The point has moved with the new digit, and the decimals are counted from it below.
      ++point;
    }
  }
  while (digits.size() > point + 1 + static_cast<size_t>(least) && digits.back() == '0') digits.pop_back();
  while (digits.size() < point + 1 + static_cast<size_t>(least)) digits += '0';
  if (digits.back() == '.') digits.pop_back();
  // What was rounded to nothing loses its sign: -0.04 with one decimal is "0.0", not "-0.0".
  const bool isZero = digits.find_first_not_of("0.") == std::string::npos;
  return number < 0 && !isZero ? "-" + digits : digits;
}

// Fills up with zeros; where no digit has to be, the single 0 before the point goes.
static std::string WithLeadingZeros(std::string digits, size_t least) {
  // The sign stays in front of the zeros: "-5" with two digits becomes "-05". With none required,
  // "0.5" becomes ".5" and a plain "0" an empty text.
  const size_t start = digits.starts_with('-') ? 1 : 0;
  const size_t length = std::min(digits.find('.'), digits.size()) - start;
  if (least == 0 && length == 1 && digits[start] == '0') digits.erase(start, 1);
  if (length < least) digits.insert(start, least - length, '0');
  return digits;
}

static std::string WithThousands(std::string digits) {
  const size_t start = digits.starts_with('-') ? 1 : 0;
  // Walks left from the point, so the places still to come don't shift. Stopping at three digits
  // keeps a comma from standing before the first: "-1234567.5" becomes "-1,234,567.5", "123"
  // stays.
  for (size_t place = std::min(digits.find('.'), digits.size()); place > start + 3;) {
    place -= 3;
    digits.insert(place, 1, ',');
  }
  return digits;
}

std::string ToText(double number, std::string_view picture) {
  if (!std::isfinite(number)) return ToText(number);
  if (!picture.empty() && std::isalpha(static_cast<unsigned char>(picture.front()))) {
    const auto given = Parse<int>(picture.substr(1));
    // A lone letter passes without a count and gets the default of its case below.
    if (picture.size() > 1 && (!given || *given < 0 || *given > 99)) throw FormatError("Unknown number format.");
    switch (picture.front()) {
      case 'D':
      case 'd':
        return WithLeadingZeros(WithDecimals(number, 0, 0), static_cast<size_t>(given.value_or(1)));
      case 'F':
      case 'f':
        return WithDecimals(number, given.value_or(2), given.value_or(2));
      case 'N':
      case 'n':
        return WithThousands(WithDecimals(number, given.value_or(2), given.value_or(2)));
      default:
        throw FormatError("Unknown number format.");
    }
  }
  // A drawn picture: 0 is a digit that always shows, # one that shows when it counts, a comma groups thousands.
  const size_t point = std::min(picture.find('.'), picture.size());
  const std::string_view whole = picture.substr(0, point);
  // Without a point this is empty; the min keeps substr from starting beyond the end, where it
  // would throw.
  const std::string_view decimals = picture.substr(std::min(point + 1, picture.size()));
  if (picture.find_first_not_of("0#.,") != std::string_view::npos) throw FormatError("Unknown number format.");
  const auto zeros = [](std::string_view part) { return static_cast<int>(std::count(part.begin(), part.end(), '0')); };
  std::string digits = WithDecimals(number, zeros(decimals), static_cast<int>(decimals.size()));
  // Zeros come before the commas, so that they are grouped too: 12 as "0,000" becomes "0012" and
  // then "0,012".
  digits = WithLeadingZeros(std::move(digits), static_cast<size_t>(zeros(whole)));
  return whole.find(',') == std::string_view::npos ? digits : WithThousands(std::move(digits));
}

double RoundToEven(double number) {
  return std::nearbyint(number);
}

template <class T>
static T Saturate(double number) {
  // Not-a-number fails every comparison below and would reach the cast.
  if (std::isnan(number)) return 0;
  // The largest 64-bit number isn't a double: everything from 2 to the power of 63 on is too large.
  if (number >= -static_cast<double>(std::numeric_limits<T>::min())) return std::numeric_limits<T>::max();
  if (number <= static_cast<double>(std::numeric_limits<T>::min())) return std::numeric_limits<T>::min();
  // Only numbers within the range arrive here; for others the cast would be undefined.
  return static_cast<T>(number);
}
int32_t ToInteger(double number) {
  return Saturate<int32_t>(number);
}
int64_t ToLongInteger(double number) {
  return Saturate<int64_t>(number);
}

}  // namespace Engine
