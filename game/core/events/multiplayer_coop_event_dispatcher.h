#pragma once

#include "game/core/events/global_event_dispatcher_base.h"

namespace Game {
class PlayerComponent;
}

namespace Game::Event {

class IMultiplayerCoopEventHandler : public virtual Engine::Referable {
 public:
  virtual void MultiplayerCoopEventHandler_OnPlayerJoin(PlayerComponent*) {}
};

// Players whose characters are ready to play in a shared level.
class MultiplayerCoopEventDispatcher
    : public GlobalEventDispatcherBase<MultiplayerCoopEventDispatcher, IMultiplayerCoopEventHandler> {
 public:
  static constexpr Raise RaisePlayerJoin{&IMultiplayerCoopEventHandler::MultiplayerCoopEventHandler_OnPlayerJoin};
};

}  // namespace Game::Event
