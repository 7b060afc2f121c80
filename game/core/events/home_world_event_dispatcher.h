#pragma once

#include "game/core/events/global_event_dispatcher_base.h"

namespace Game::Event {

class IHomeWorldEventHandler : public virtual Engine::Referable {
 public:
  virtual void HomeWorldEventHandler_OnEnterHomebase() {}
  virtual void HomeWorldEventHandler_OnEnterWorldMap() {}
};

// Tells which of the two the player sees, once the camera has arrived there.
class HomeWorldEventDispatcher : public GlobalEventDispatcherBase<HomeWorldEventDispatcher, IHomeWorldEventHandler> {
 public:
  static constexpr Raise RaiseEnterHomebase{&IHomeWorldEventHandler::HomeWorldEventHandler_OnEnterHomebase};
  static constexpr Raise RaiseEnterWorldMap{&IHomeWorldEventHandler::HomeWorldEventHandler_OnEnterWorldMap};
};

}  // namespace Game::Event
