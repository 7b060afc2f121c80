#pragma once

#include <memory>

#include "game/core/events/global_event_dispatcher_base.h"

namespace Game {
class EntityBaseComponent;
class ToolInstance;
class WeaponComponent;
}  // namespace Game

namespace Game::Event {

class IPlayerToolsEventHandler : public virtual Engine::Referable {
 public:
  virtual void PlayerToolsEventHandler_OnEquipTool(std::shared_ptr<ToolInstance>) {}
  virtual void PlayerToolsEventHandler_OnUnequipTool(std::shared_ptr<ToolInstance>) {}
  virtual void PlayerToolsEventHandler_OnUseTool(EntityBaseComponent* /*sender*/, WeaponComponent*) {}
};

// The harvesting tools that the player takes along. That a tool was used is told by the WeaponManagerEventDispatcher.
class PlayerToolsEventDispatcher
    : public GlobalEventDispatcherBase<PlayerToolsEventDispatcher, IPlayerToolsEventHandler> {
 public:
  static constexpr Raise RaiseToolEquipped{&IPlayerToolsEventHandler::PlayerToolsEventHandler_OnEquipTool};
  static constexpr Raise RaiseToolsUnequipped{&IPlayerToolsEventHandler::PlayerToolsEventHandler_OnUnequipTool};
  static constexpr Raise RaiseUseTool{&IPlayerToolsEventHandler::PlayerToolsEventHandler_OnUseTool};
};

}  // namespace Game::Event
