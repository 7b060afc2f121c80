/*
 * Makes timers and reads them against the server time from PlayerFacts(), unless the caller gives
 * a start time.
 */
#include "game/items/timer_manager.h"

#include "game/data/player_facts.h"

namespace Game {

std::optional<TimerInstance> TimerManager::CreateTimer(TimerType type, int duration) {
  return CreateTimer(type, PlayerFacts().GetServerTime(), duration);
}

std::optional<TimerInstance> TimerManager::CreateTimer(TimerType type, Engine::DateTime startTime, int duration) {
  // A duration of 0 still makes a timer, one that is over at its start.
  if (duration < 0) return std::nullopt;
  return TimerInstance(type, startTime, duration);
}

int TimerManager::TimerElapsingSec(const std::optional<TimerInstance>& timer) {
  return timer ? timer->ElapsingSec(PlayerFacts().GetServerTime()) : 0;
}

TimerInstance TimerManager::CreateDebugTimer(int duration) const {
  return {TimerType::Constructing, PlayerFacts().GetServerTime(), duration};
}

}  // namespace Game
