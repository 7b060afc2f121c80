/*
 * Carries events about buildings from whoever raises them to the registered handlers. Each Raise
 * constant is bound to one method of the interface, and calling it runs that method on the
 * handlers still alive, before the call returns.
 */
#pragma once

#include "game/core/events/global_event_dispatcher_base.h"
#include "game/core/owned_things.h"

namespace Game::Event {

class IBuildingEventHandler : public virtual Engine::Referable {
 public:
  // The bodies are empty, so a handler overrides just the events it cares about.
  virtual void BuildingEventHandler_OnConstructBuilding(Building) {}
  virtual void BuildingEventHandler_OnUpgradeBuilding(Building) {}
  virtual void BuildingEventHandler_OnRevealBuilding(Building) {}
  virtual void BuildingEventHandler_OnBuildingSelected(Building) {}
};

// What happens to the buildings of the player's base.
class BuildingEventDispatcher : public GlobalEventDispatcherBase<BuildingEventDispatcher, IBuildingEventHandler> {
 public:
  static constexpr Raise RaiseBuildingConstructed{&IBuildingEventHandler::BuildingEventHandler_OnConstructBuilding};
  static constexpr Raise RaiseBuildingUpgraded{&IBuildingEventHandler::BuildingEventHandler_OnUpgradeBuilding};
  static constexpr Raise RaiseBuildingRevealed{&IBuildingEventHandler::BuildingEventHandler_OnRevealBuilding};
  static constexpr Raise RaiseBuildingSelected{&IBuildingEventHandler::BuildingEventHandler_OnBuildingSelected};
};

}  // namespace Game::Event
