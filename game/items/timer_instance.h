#pragma once

#include <optional>
#include <string>

#include "engine/base/date.h"
#include "engine/reflect/described.h"
#include "game/data/enumerations/timer_type.h"

namespace Game {

// A wait that was begun. It never ticks: whoever needs to know asks it, with the time of the server's clock.
// Where there may be no wait at all, hold a std::optional<TimerInstance>.
class TimerInstance {
 public:
  TimerInstance() = default;
  TimerInstance(TimerType type, Engine::DateTime startTime, int durationSec)
      : Type(type), StartTime(startTime), DurationSec(durationSec) {}

  TimerType Type = TimerType::Constructing;
  Engine::DateTime StartTime;
  int DurationSec = 0;
  std::string ID;  // the owner may give it one

  Engine::DateTime EndTime() const;
  // Seconds are rounded: a wait is over half a second early.
  bool IsElapsed(Engine::DateTime currentTime) const;
  int ElapsingSec(Engine::DateTime currentTime) const;  // no more than the duration; below 0 before the start
  int RemainingSec(Engine::DateTime currentTime) const;
  // It is a builder's work, and builders are few.
  bool IsUsingBuilders() const { return Type == TimerType::Constructing || Type == TimerType::Upgrading; }

  TimerInstance Clone() const { return {Type, StartTime, DurationSec}; }  // without the identifier

  friend bool operator==(const TimerInstance& a, const TimerInstance& b) {
    return a.Type == b.Type && a.StartTime == b.StartTime && a.DurationSec == b.DurationSec;
  }

  static void Describe(Engine::ClassDescription<TimerInstance>& about);

 private:
  int64_t ElapsedSeconds(Engine::DateTime currentTime) const;
};

}  // namespace Game
