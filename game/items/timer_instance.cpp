/*
 * Works out how far a wait has come from its start, its duration and a time that the caller passes
 * in. ElapsedSeconds does the counting, and the other questions compare its answer with the
 * duration or clamp it into an int.
 */
#include "game/items/timer_instance.h"

#include <algorithm>
#include <limits>

#include "engine/base/numbers.h"
#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<TimerInstance> timerInstanceClass("Game.TimerInstance");

void TimerInstance::Describe(Engine::ClassDescription<TimerInstance>& about) {
  about.SavesOnlyMarked();
  about.Field<&TimerInstance::Type>("Type").Saved();
  about.Field<&TimerInstance::StartTime>("StartTime").Saved();
  about.Field<&TimerInstance::DurationSec>("DurationSec").Saved();
  about.Field<&TimerInstance::ID>("ID").Saved();
}

Engine::DateTime TimerInstance::EndTime() const {
  return StartTime + std::chrono::seconds(DurationSec);
}

bool TimerInstance::IsElapsed(Engine::DateTime currentTime) const {
  return ElapsedSeconds(currentTime) >= DurationSec;
}

int TimerInstance::ElapsingSec(Engine::DateTime currentTime) const {
  // For a wait of 60 seconds, 90 elapsed seconds give 60 here and 0 in RemainingSec.
  return static_cast<int>(
      std::clamp<int64_t>(ElapsedSeconds(currentTime), std::numeric_limits<int>::min(), DurationSec));
}

int TimerInstance::RemainingSec(Engine::DateTime currentTime) const {
  return static_cast<int>(
      std::clamp<int64_t>(DurationSec - ElapsedSeconds(currentTime), 0, std::numeric_limits<int>::max()));
}

// More than an int holds: the clock of a new profile that never met the server stands at the smallest date.
int64_t TimerInstance::ElapsedSeconds(Engine::DateTime currentTime) const {
  // The added half makes it round: 59.5 seconds after the start count as 60, and a wait of 60 is
  // over.
  return Engine::ToLongInteger(Engine::TotalSeconds(currentTime - StartTime) + 0.5);
}

}  // namespace Game
