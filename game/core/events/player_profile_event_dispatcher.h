/*
 * Announces changes to the player's name, faction and level, each through its own Raise object
 * tied to one method of the handler interface. The handler methods do nothing by default, so a
 * listener overrides just those it needs. An event carries a single value and no former one to
 * compare it with.
 */
#pragma once

#include <string>

#include "game/core/events/global_event_dispatcher_base.h"

namespace Game {
class FactionData;
}

namespace Game::Event {

class IPlayerProfileEventHandler : public virtual Engine::Referable {
 public:
  // The name arrives by value, so an override may keep it or move from it.
  virtual void PlayerProfileEventHandler_OnPlayerNameChanged(std::string /*playerName*/) {}
  virtual void PlayerProfileEventHandler_OnPlayerFactionChanged(FactionData*) {}
  virtual void PlayerProfileEventHandler_OnPlayerLevelChanged(int /*level*/) {}
};

// Who the player is: name, faction, level.
class PlayerProfileEventDispatcher
    : public GlobalEventDispatcherBase<PlayerProfileEventDispatcher, IPlayerProfileEventHandler> {
 public:
  static constexpr Raise RaisePlayerNameChanged{
      &IPlayerProfileEventHandler::PlayerProfileEventHandler_OnPlayerNameChanged};
  static constexpr Raise RaisePlayerFactionChanged{
      &IPlayerProfileEventHandler::PlayerProfileEventHandler_OnPlayerFactionChanged};
  static constexpr Raise RaisePlayerLevelChanged{
      &IPlayerProfileEventHandler::PlayerProfileEventHandler_OnPlayerLevelChanged};
};

}  // namespace Game::Event
