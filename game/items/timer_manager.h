#pragma once

#include "engine/scene/component.h"
#include "game/items/timer_instance.h"

namespace Game {

// Begins waits by the server's clock.
class TimerManager : public Engine::Component {
 public:
  // None for a duration below 0: there is nothing to wait for.
  static std::optional<TimerInstance> CreateTimer(TimerType type, int duration);
  static std::optional<TimerInstance> CreateTimer(TimerType type, Engine::DateTime startTime, int duration);
  static int TimerElapsingSec(const std::optional<TimerInstance>& timer);  // 0 without a timer

  TimerInstance CreateDebugTimer(int duration) const;
};

}  // namespace Game
