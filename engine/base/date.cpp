/*
 * Converts between dates in steps of 100 ns, Unix milliseconds and text, and tells the device's
 * time. The calendar is left to std::chrono, whose system time counts from 1970, so FromSystem and
 * ToSystem shift by firstDay. ParseDate works from the front of its text: Take, TakeNumber and
 * TakeFraction shorten the view that they are given, so the order of the calls is the order of the
 * format. DeviceClock answers from replaced once that is set, else from the system.
 */
#include "engine/base/date.h"

#include <ctime>

#include "engine/base/game_static.h"
#include "engine/base/text.h"

namespace Engine {

static constexpr std::chrono::sys_days firstDay{std::chrono::year(1) / 1 / 1};

static DateTime FromSystem(std::chrono::sys_time<TimeSpan> time) {
  return DateTime(time - std::chrono::sys_time<TimeSpan>(firstDay));
}
static std::chrono::sys_time<TimeSpan> ToSystem(DateTime date) {
  return std::chrono::sys_time<TimeSpan>(firstDay) + date.time_since_epoch();
}

// A second has 1e7 steps, so 0.5 becomes 5,000,000.
TimeSpan TimeSpanFromSeconds(double seconds) {
  return TimeSpan(ToLongInteger(RoundToEven(seconds * 1e7)));
}

// The time of day is added as durations, so hour 24 leads into the next day. ParseDate checks the
// ranges before it calls this.
DateTime DateOf(int year, int month, int day, int hour, int minute, int second) {
  const std::chrono::year_month_day calendarDay{std::chrono::year(year),
                                                std::chrono::month(static_cast<unsigned>(month)),
                                                std::chrono::day(static_cast<unsigned>(day))};
  return FromSystem(std::chrono::sys_days(calendarDay) + std::chrono::hours(hour) + std::chrono::minutes(minute) +
                    std::chrono::seconds(second));
}

DateTime FromUnixMilliseconds(int64_t milliseconds) {
  static const int64_t first = ToUnixMilliseconds(DateTime()), last = ToUnixMilliseconds(DateOf(10000, 1, 1)) - 1;
  // Clamped before the conversion to steps, which multiplies by 10,000 and could overflow. The
  // last value is the final millisecond of the year 9999.
  milliseconds = std::clamp(milliseconds, first, last);
  return FromSystem(std::chrono::sys_time<TimeSpan>(std::chrono::milliseconds(milliseconds)));
}
int64_t ToUnixMilliseconds(DateTime date) {
  // A cast would round toward 0; with floor, half a millisecond before 1970 is -1.
  return std::chrono::floor<std::chrono::milliseconds>(ToSystem(date)).time_since_epoch().count();
}

std::string ToText(DateTime date) {
  // Rounding down keeps the time of day from being negative before 1970.
  const auto day = std::chrono::floor<std::chrono::days>(ToSystem(date));
  const std::chrono::year_month_day calendarDay(day);
  const std::chrono::hh_mm_ss time(ToSystem(date) - day);
  std::string text = Format("{0:D4}-{1:D2}-{2:D2}T{3:D2}:{4:D2}:{5:D2}", static_cast<int>(calendarDay.year()),
                            static_cast<unsigned>(calendarDay.month()), static_cast<unsigned>(calendarDay.day()),
                            time.hours().count(), time.minutes().count(), time.seconds().count());
  // 5,000,000 steps give .5000000 and then .5. As steps isn't 0 here, a digit stays behind the
  // dot.
  if (const int64_t steps = time.subseconds().count()) {
    text += Format(".{0:D7}", steps);
    text.erase(text.find_last_not_of('0') + 1);
  }
  return text + "Z";
}

// Takes a whole number of so many digits off the front.
static std::optional<int> TakeNumber(std::string_view& text, size_t digits) {
  // Checked before parsing, so that signs and spaces are refused. On failure the text stays as it
  // was.
  if (text.size() < digits || text.substr(0, digits).find_first_not_of("0123456789") != std::string_view::npos) {
    return std::nullopt;
  }
  const auto number = Parse<int>(text.substr(0, digits));
  text.remove_prefix(digits);
  return number;
}
static bool Take(std::string_view& text, char expected) {
  if (!text.starts_with(expected)) return false;
  text.remove_prefix(1);
  return true;
}

// ".5", or nothing.
static std::optional<TimeSpan> TakeFraction(std::string_view& text) {
  TimeSpan fraction{};
  if (!Take(text, '.')) return fraction;
  const size_t digits = std::min(text.find_first_not_of("0123456789"), text.size());
  if (digits == 0) return std::nullopt;
  // The first digit counts tenths of a second: .25 is 2,000,000 + 500,000 steps. After seven
  // digits step is 0, so further ones are accepted but add nothing.
  int64_t step = 1'000'000;
  for (size_t i = 0; i < digits; ++i, step /= 10) fraction += TimeSpan((text[i] - '0') * step);
  text.remove_prefix(digits);
  return fraction;
}

// How far the zone is ahead of UTC: "Z", "+02:00", "+0200", "+02" or nothing.
static std::optional<TimeSpan> ParseZone(std::string_view text) {
  if (text.empty() || text == "Z") return TimeSpan{};
  const bool isAhead = Take(text, '+');
  if (!isAhead && !Take(text, '-')) return std::nullopt;
  const auto hours = TakeNumber(text, 2);
  // Minutes may be missing, as in +02, but once a colon or anything else follows, two digits must
  // come.
  const auto minutes = Take(text, ':') || !text.empty() ? TakeNumber(text, 2) : 0;
  if (!text.empty() || !hours || *hours > 14 || !minutes || *minutes > 59) return std::nullopt;
  const TimeSpan zone = std::chrono::hours(*hours) + std::chrono::minutes(*minutes);
  return isAhead ? zone : -zone;
}

// Only years of four digits can be written.
static std::optional<DateTime> IfPossible(DateTime date) {
  if (date < DateTime() || date >= DateOf(10000, 1, 1)) return std::nullopt;
  return date;
}

std::optional<DateTime> ParseDate(std::string_view text) {
  text = Trim(text);
  const auto year = TakeNumber(text, 4);
  const bool dash = Take(text, '-');
  const auto month = TakeNumber(text, 2);
  const bool secondDash = Take(text, '-');
  const auto day = TakeNumber(text, 2);
  if (!year || !month || !day || !dash || !secondDash) return std::nullopt;
  // Refuses days that the calendar lacks, such as 2025-02-29.
  if (!std::chrono::year_month_day(std::chrono::year(*year), std::chrono::month(static_cast<unsigned>(*month)),
                                   std::chrono::day(static_cast<unsigned>(*day)))
           .ok()) {
    return std::nullopt;
  }
  if (text.empty()) return IfPossible(DateOf(*year, *month, *day));
  if (!Take(text, 'T') && !Take(text, ' ')) return std::nullopt;
  const auto hour = TakeNumber(text, 2);
  const bool colon = Take(text, ':');
  const auto minute = TakeNumber(text, 2);
  if (!hour || !colon || !minute || *hour > 23 || *minute > 59) return std::nullopt;
  const auto second = Take(text, ':') ? TakeNumber(text, 2) : 0;
  const auto fraction = TakeFraction(text);
  const auto zone = ParseZone(text);
  if (!second || *second > 59 || !fraction || !zone) return std::nullopt;
  // A zone ahead of UTC is subtracted: 08:03+02:00 is 06:03. The range is checked after that,
  // since the shift can leave it, as with 0001-01-01T00:00+01:00.
  return IfPossible(DateOf(*year, *month, *day, *hour, *minute, *second) + *fraction - *zone);
}

struct ReplacedClock {
  DateTime utc;
  TimeSpan zone;
};
static GameStatic<std::optional<ReplacedClock>> replaced;

DateTime DeviceClock::Utc() {
  if (*replaced) return (*replaced)->utc;
  return FromSystem(std::chrono::floor<TimeSpan>(std::chrono::system_clock::now()));
}

DateTime DeviceClock::Local() {
  if (*replaced) return (*replaced)->utc + (*replaced)->zone;
  const std::time_t now = std::time(nullptr);
  std::tm local{};
  localtime_r(&now, &local);
  // tm_gmtoff is in seconds east of UTC, daylight saving included. The result is wall clock time
  // in a DateTime, so ToText would still put a Z behind it.
  return Utc() + std::chrono::seconds(local.tm_gmtoff);
}

void DeviceClock::Replace(DateTime utc, TimeSpan zone) {
  *replaced = ReplacedClock{utc, zone};
}

}  // namespace Engine
