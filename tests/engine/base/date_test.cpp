/*
 * Reads dates from text, writes them back and converts them to and from milliseconds and seconds.
 * A DateTime counts ticks of 100 ns from the start of year 1, and texts without an offset are
 * taken as UTC. Text that isn't a real date gives no value, while numbers out of range are held at
 * the nearest limit.
 */
#include "engine/base/date.h"

#include <limits>

#include <gtest/gtest.h>

namespace Engine {
namespace {

TEST(Date, IsReadInItsManyForms) {
  // An offset is subtracted to reach UTC: 01:30 at +02:00 is 23:30 of the day before, and 01:30 at
  // -0530 is 07:00. Digits beyond a tick are cut off, not rounded, so .123456789 becomes 1234567
  // ticks.
  const struct {
    const char* text;
    DateTime expected;
  } cases[] = {
      {"2026-12-26T06:03:06Z", DateOf(2026, 12, 26, 6, 3, 6)},
      {"2026-12-26T06:03:06", DateOf(2026, 12, 26, 6, 3, 6)},
      {" 2026-12-26 06:03 ", DateOf(2026, 12, 26, 6, 3)},
      {"2026-12-26", DateOf(2026, 12, 26)},
      {"2026-01-01T01:30:00+02:00", DateOf(2025, 12, 31, 23, 30)},
      {"2026-01-01T01:30:00-0530", DateOf(2026, 1, 1, 7)},
      {"2026-01-01T01:30:00+02", DateOf(2025, 12, 31, 23, 30)},
      {"2024-02-29", DateOf(2024, 2, 28) + std::chrono::days(1)},
      {"2000-02-29T00:00:00.5Z", DateOf(2000, 2, 29) + std::chrono::milliseconds(500)},
      {"0001-01-01T00:00:00.0000001Z", DateTime(TimeSpan(1))},
      {"2026-12-26T06:03:06.123456789Z", DateOf(2026, 12, 26, 6, 3, 6) + TimeSpan(1234567)},
  };
  for (const auto& [text, expected] : cases) {
    const std::optional<DateTime> read = ParseDate(text);
    ASSERT_TRUE(read) << text;
    EXPECT_EQ(ToText(*read), ToText(expected)) << text;
  }
}

TEST(Date, IsRefusedWhenItDoesNotExist) {
  // Leap days follow the full rule: 1900 has none, being divisible by 100 but not by 400, while
  // 2000 has one. The last two texts are well formed, but their offsets carry them past year 9999
  // or before year 1.
  for (const char* text : {"",
                           "soon",
                           "2026",
                           "2026-13-01",
                           "2026-02-29",
                           "1900-02-29",
                           "2026-04-31",
                           "2026-1-1",
                           "2026-12-26T",
                           "2026-12-26T24:00:00Z",
                           "2026-12-26T06:60:00Z",
                           "2026-12-26T06:03:60Z",
                           "2026-12-26T06:03:06.Z",
                           "2026-12-26T06:03:06+",
                           "2026-12-26T06:03:06+02:",
                           "2026-12-26T06:03:06+99:00",
                           "2026-12-26T06:03:06+02:75",
                           "2026-12-26T06:03:06Z and more",
                           "0000-01-01",
                           "9999-12-31T23:00:00-02:00",
                           "0001-01-01T00:00:00+02:00"}) {
    EXPECT_FALSE(ParseDate(text)) << text;
  }
}

TEST(Date, IsWrittenSoThatItReadsBack) {
  EXPECT_EQ(ToText(DateTime()), "0001-01-01T00:00:00Z");
  // 500 ticks are 50 microseconds. Zeros at the end of the fraction are left out, and so is the
  // whole fraction when it is zero.
  EXPECT_EQ(ToText(DateOf(2024, 2, 29, 23, 59, 59) + TimeSpan(500)), "2024-02-29T23:59:59.00005Z");
  EXPECT_EQ(ToText(DateOf(9999, 12, 31)), "9999-12-31T00:00:00Z");
  // One tick before 1970 needs all seven digits and lies on the negative side of the Unix epoch.
  const DateTime odd = DateOf(1969, 12, 31, 23, 59, 59) + TimeSpan(9999999);
  EXPECT_EQ(ParseDate(ToText(odd)), odd);
}

TEST(Date, CountsMillisecondsFrom1970) {
  EXPECT_EQ(ToUnixMilliseconds(DateOf(1970, 1, 2)), 86'400'000);
  EXPECT_EQ(FromUnixMilliseconds(-1), DateOf(1970, 1, 1) - std::chrono::milliseconds(1));
  // Rounds down and not towards zero, or the last tick before 1970 would fall into the same
  // millisecond as the first after it.
  EXPECT_EQ(ToUnixMilliseconds(DateOf(1970, 1, 1) - TimeSpan(1)), -1);
  EXPECT_EQ(FromUnixMilliseconds(std::numeric_limits<int64_t>::min()), DateTime());
  EXPECT_EQ(ToText(FromUnixMilliseconds(std::numeric_limits<int64_t>::max())), "9999-12-31T23:59:59.999Z");
}

TEST(TimeSpan, OfSecondsIsExactAndNeverOverflows) {
  // No double is exactly 0.29, but the span still has to hit the whole number of ticks.
  EXPECT_EQ(TimeSpanFromSeconds(0.29), TimeSpan(2'900'000));
  EXPECT_EQ(TimeSpanFromSeconds(-1.5), TimeSpan(-15'000'000));
  EXPECT_EQ(TimeSpanFromSeconds(1e300), TimeSpan::max());
  EXPECT_EQ(TotalSeconds(std::chrono::hours(1)), 3600);
}

TEST(DeviceClock, StandsWhereATestPutsIt) {
  // The second argument is the distance of local time from UTC, so midnight becomes 21:00 of the
  // day before.
  DeviceClock::Replace(DateOf(2026, 1, 1), std::chrono::hours(-3));
  EXPECT_EQ(DeviceClock::Utc(), DateOf(2026, 1, 1));
  EXPECT_EQ(DeviceClock::Local(), DateOf(2025, 12, 31, 21));
}

}  // namespace
}  // namespace Engine
