/*
 * Turns a written limit into seconds and measures it against the server's clock. The start is
 * taken when a limit is made from text, and the time left is worked out anew at each call.
 */
#include "game/profile/store/store_time_limit.h"

#include "engine/reflect/description.h"
#include "game/profile/clock/server_clock.h"

namespace Game {

static const Engine::Described<StoreTimeLimit> storeTimeLimitClass("Game.StoreTimeLimit");

void StoreTimeLimit::Describe(Engine::ClassDescription<StoreTimeLimit>& about) {
  about.Field<&StoreTimeLimit::StartDate>("StartDate").Field<&StoreTimeLimit::TimeLimitSeconds>("TimeLimitSeconds");
}

StoreTimeLimit::StoreTimeLimit(std::string_view limit)
    : StartDate(ServerClock::GetServerTime()), TimeLimitSeconds(LimitToSeconds(limit)) {}

static int64_t SecondsOfUnit(char unit) {
  switch (unit) {
    case 's':
    case 'S':
      return 1;
    case 'm':
    case 'M':
      return 60;
    case 'h':
    case 'H':
      return 3'600;
    case 'd':
    case 'D':
      return 86'400;
    default:
      return 0;
  }
}

int StoreTimeLimit::LimitToSeconds(std::string_view limit) {
  const size_t unit = limit.find_first_not_of("0123456789");
  // Digits without a unit give 0, as does an empty text.
  if (unit == limit.npos) return 0;
  // "90m" gives 90 * 60 = 5400. The product needs 64 bits: "30000d" is 2,592,000,000 seconds, more
  // than an int holds, and is cut to the largest int.
  const int64_t seconds = Engine::Parse<int>(limit.substr(0, unit)).value_or(0) * SecondsOfUnit(limit[unit]);
  return static_cast<int>(std::min<int64_t>(seconds, std::numeric_limits<int>::max()));
}

static double SecondsLeft(const StoreTimeLimit& limit) {
  return limit.TimeLimitSeconds - Engine::TotalSeconds(ServerClock::GetServerTime() - limit.StartDate);
}

bool StoreTimeLimit::IsExpired() const {
  // At exactly 0 seconds left the limit still holds.
  return SecondsLeft(*this) < 0;
}

int StoreTimeLimit::RemainingSeconds() const {
  return IsExpired() ? 0 : Engine::RoundToInteger(SecondsLeft(*this));
}

}  // namespace Game
