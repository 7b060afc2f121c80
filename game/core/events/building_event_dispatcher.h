#pragma once

#include <memory>

#include "game/core/events/global_event_dispatcher_base.h"

namespace Game {
class HomebaseItemInstance;
}

namespace Game::Event {

class IBuildingEventHandler : public virtual Engine::Referable {
 public:
  virtual void BuildingEventHandler_OnConstructBuilding(std::shared_ptr<HomebaseItemInstance>) {}
  virtual void BuildingEventHandler_OnUpgradeBuilding(std::shared_ptr<HomebaseItemInstance>) {}
  virtual void BuildingEventHandler_OnRevealBuilding(std::shared_ptr<HomebaseItemInstance>) {}
  virtual void BuildingEventHandler_OnBuildingSelected(std::shared_ptr<HomebaseItemInstance>) {}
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
