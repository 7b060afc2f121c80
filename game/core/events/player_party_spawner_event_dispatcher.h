#pragma once

#include "game/core/events/global_event_dispatcher_base.h"

namespace Game::Event {

class IPlayerPartySpawnerEventHandler : public virtual Engine::Referable {
 public:
  virtual void PlayerPartySpawnerEventHandler_OnUpdateLocalPlayer(Engine::GameObject*) {}
};

// Tells which object in the level is the local player's character.
class PlayerPartySpawnerEventDispatcher
    : public GlobalEventDispatcherBase<PlayerPartySpawnerEventDispatcher, IPlayerPartySpawnerEventHandler> {
 public:
  static constexpr Raise RaiseUpdateLocalPlayer{
      &IPlayerPartySpawnerEventHandler::PlayerPartySpawnerEventHandler_OnUpdateLocalPlayer};
};

}  // namespace Game::Event
