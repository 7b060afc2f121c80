/*
 * Makes dates of text or epoch seconds: unreadable text gives a default date, seconds out of range
 * throw.
 */
#include "game/core/dates/date_time_util.h"

#include <stdexcept>

namespace Game::DateTimeUtil {

Engine::DateTime FromISO8601(std::string_view time) {
  return Engine::ParseDate(time).value_or(Engine::DateTime());
}

Engine::DateTime FromEpoch(int64_t epochTime) {
  // Checked before the multiplication by 1000, which therefore can't overflow.
  constexpr int64_t yearOne = -62'135'596'800, yearTenThousand = 253'402'300'800;
  if (epochTime < yearOne || epochTime >= yearTenThousand) throw std::out_of_range("No date is that far away.");
  return Engine::FromUnixMilliseconds(epochTime * 1000);
}

}  // namespace Game::DateTimeUtil
