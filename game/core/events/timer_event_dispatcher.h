#pragma once

#include "engine/reflect/value.h"
#include "game/core/events/global_event_dispatcher_base.h"

namespace Game {
enum class TimerType : int32_t;
}

namespace Game::Event {

class ITimerEventHandler : public virtual Engine::Referable {
 public:
  // With the price that was paid, and the building or item whose timer it was.
  virtual void TimerEventHandler_OnTimerSkip(TimerType, int /*cost*/, Engine::Value /*obj*/) {}
};

// Waits that the player pays to shorten.
class TimerEventDispatcher : public GlobalEventDispatcherBase<TimerEventDispatcher, ITimerEventHandler> {
 public:
  static constexpr Raise RaiseSkipTimer{&ITimerEventHandler::TimerEventHandler_OnTimerSkip};
};

}  // namespace Game::Event
