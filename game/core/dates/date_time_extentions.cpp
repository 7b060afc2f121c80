/*
 * Tests whether a date lies in a range and counts down to one in whole seconds.
 */
#include "game/core/dates/date_time_extentions.h"

#include <algorithm>

#include "engine/base/numbers.h"

namespace Game::DateTimeExtentions {

bool IsBetween(Engine::DateTime date, Engine::DateTime from, Engine::DateTime to) {
  return from <= date && date <= to;
}

int RemainingTimeInSeconds(Engine::DateTime date, Engine::DateTime currentTime) {
  // 2.5 seconds left give 2, 3.5 give 4; a negative difference is lifted to 0.
  return std::max(0, Engine::RoundToInteger(Engine::TotalSeconds(date - currentTime)));
}

}  // namespace Game::DateTimeExtentions
