#pragma once

#include <chrono>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

// Dates count steps of 100 ns from the beginning of the year 1, in UTC.
using TimeSpan = std::chrono::duration<int64_t, std::ratio<1, 10'000'000>>;
struct Calendar {
  using duration = TimeSpan;
  using rep = duration::rep;
  using period = duration::period;
  using time_point = std::chrono::time_point<Calendar>;
  static constexpr bool is_steady = false;
};
using DateTime = Calendar::time_point;  // DateTime() is the smallest date

TimeSpan TimeSpanFromSeconds(double seconds);  // to the nearest step; what doesn't fit becomes the longest that does
inline constexpr double TotalSeconds(TimeSpan span) {
  return static_cast<double>(span.count()) / 1e7;
}

DateTime DateOf(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
DateTime FromUnixMilliseconds(int64_t milliseconds);  // within the years 1 to 9999
int64_t ToUnixMilliseconds(DateTime date);

// "2026-12-26T06:03:06.5Z"; a text without a zone is UTC, one with another zone is converted.
std::string ToText(DateTime date);
std::optional<DateTime> ParseDate(std::string_view text);

// What the device believes the time is. Tests replace it.
class DeviceClock {
 public:
  static DateTime Utc();
  static DateTime Local();
  static void Replace(DateTime utc, TimeSpan zone = TimeSpan::zero());  // stands still until replaced again
};

}  // namespace Engine
