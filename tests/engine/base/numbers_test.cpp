/*
 * Covers reading numbers from text, writing them as text with or without a picture, and turning a
 * double into an integer. Parse gives a value only if the entire text is a number that fits the
 * type, otherwise nothing. Text made without a picture must parse back to the same number, while a
 * picture such as F2 rounds for display. The tests share no state, and those with tables name the
 * failing case in their message.
 */
#include "engine/base/numbers.h"

#include <cmath>
#include <limits>

#include <gtest/gtest.h>

#include "engine/base/text.h"

namespace Engine {
namespace {

TEST(Numbers, AreReadWholeOrNotAtAll) {
  EXPECT_EQ(Parse<int>(" +42\n"), 42);
  EXPECT_EQ(Parse<int>("-2147483648"), std::numeric_limits<int>::min());
  EXPECT_EQ(Parse<double>("-1.5e3"), -1500);
  EXPECT_EQ(Parse<float>(".5"), 0.5f);
  EXPECT_EQ(Parse<bool>("TRUE"), true);
  // White space around a number is skipped, but not within it, and one sign is the limit.
  // 2147483648 is one more than the largest int and is refused, not clamped.
  for (const char* text : {"", " ", "+", "-", "+-5", "--5", "4 2", "12a", "0x10", "1.5", "2147483648"}) {
    EXPECT_EQ(Parse<int>(text), std::nullopt) << text;
  }
  // Words for infinity and not-a-number are refused as well as 1e999, which is too large, so a
  // parsed float is finite here.
  for (const char* text : {"", "1,5", "1.5.2", "1e999", "nan", "inf", "-Infinity", "+-5"}) {
    EXPECT_EQ(Parse<float>(text), std::nullopt) << text;
  }
  EXPECT_EQ(Parse<uint8_t>("256"), std::nullopt);
  EXPECT_EQ(Parse<uint32_t>("-1"), std::nullopt);
}

TEST(Numbers, ReadBackFromTheirTexts) {
  EXPECT_EQ(ToText(0.1f), "0.1");
  EXPECT_EQ(ToText(100000.0), "100000") << "a price, not 1e+05";
  EXPECT_EQ(ToText(-25000000.0f), "-25000000");
  EXPECT_EQ(ToText(0.0001), "0.0001");
  // 1.0 / 3 needs 17 digits and -4.9e-324 is the double nearest to zero, so a fixed, shorter
  // number of digits would lose them.
  for (double number : {1e300, 1.0 / 3, -4.9e-324, 123456789012345678.0}) {
    EXPECT_EQ(Parse<double>(ToText(number)), number);
  }
  for (float number : {1.0f / 3, 16777217.0f, 3.4e38f, 1.2e-38f}) EXPECT_EQ(Parse<float>(ToText(number)), number);
}

TEST(Numbers, TakeTheFormOfAPicture) {
  const struct {
    double number;
    const char* picture;
    const char* expected;
  } cases[] = {
      {2.675, "F2", "2.68"},
      {9.995, "F2", "10.00"},
      {0.5, "F0", "1"},
      {-0.04, "F1", "0.0"},
      {-1.25, "F1", "-1.3"},
      {7, "D3", "007"},
      {-7, "D3", "-007"},
      {1234567.891, "N", "1,234,567.89"},
      {-1234, "N0", "-1,234"},
      {999.5, "N0", "1,000"},
      {100, "N0", "100"},
      {5, "00", "05"},
      {1.5, "0.00", "1.50"},
      {1.5, "0.##", "1.5"},
      {2, "0.##", "2"},
      {1234.5, "#,##0.0", "1,234.5"},
      {0, "#.##", ""},
      {0.25, "#.##", ".25"},
      {1e20, "F0", "100000000000000000000"},
  };
  // Halves go away from zero, judged by the decimal digits: 2.675 is stored as slightly less, yet
  // F2 gives 2.68. What rounds to zero loses its minus sign, and D3 doesn't count the sign among
  // its three digits.
  for (const auto& [number, picture, expected] : cases) {
    EXPECT_EQ(ToText(number, picture), expected) << number << " as " << picture;
  }
}

TEST(Numbers, RoundHalvesToTheEvenNeighbour) {
  const struct {
    double number;
    int expected;
  } cases[] = {{0.5, 0}, {1.5, 2}, {2.5, 2}, {-0.5, 0}, {-1.5, -2}, {2.4999999, 2}, {2.5000001, 3}};
  // Unlike with pictures, where 0.5 as F0 gives 1, a half goes to the even side here.
  for (const auto& [number, expected] : cases) EXPECT_EQ(RoundToInteger(number), expected) << number;
}

TEST(Numbers, StopAtTheLastOneThatFits) {
  using Int = std::numeric_limits<int32_t>;
  using Long = std::numeric_limits<int64_t>;
  const double infinity = std::numeric_limits<double>::infinity();
  EXPECT_EQ(ToInteger(2147483647.9), Int::max());
  EXPECT_EQ(ToInteger(3e9), Int::max());
  EXPECT_EQ(ToInteger(-infinity), Int::min());
  EXPECT_EQ(ToInteger(-1.9), -1);
  EXPECT_EQ(ToInteger(std::nan("")), 0);
  // The literal has no exact double and becomes 2^63, one past the largest value, where a plain
  // cast would be undefined.
  EXPECT_EQ(ToLongInteger(9223372036854775807.0), Long::max());
  EXPECT_EQ(ToLongInteger(-1e300), Long::min());
}

}  // namespace
}  // namespace Engine
