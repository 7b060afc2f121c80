/*
 * Cuts a time down to its calendar day, rounding down so that one millisecond before 1970 falls on
 * 31 December 1969.
 */
#pragma once

#include <chrono>

#include "engine/base/date.h"

namespace Game {

inline std::chrono::year_month_day CalendarDay(Engine::DateTime time) {
  const std::chrono::milliseconds sinceEpoch(Engine::ToUnixMilliseconds(time));
  return std::chrono::sys_days(std::chrono::floor<std::chrono::days>(sinceEpoch));
}

}  // namespace Game
