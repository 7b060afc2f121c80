/*
 * Carries the equipping and unequipping of consumables to the registered handlers. It only
 * announces: nothing here changes what is equipped.
 */
#pragma once

#include <memory>

#include "game/core/events/global_event_dispatcher_base.h"

namespace Game {
// A declaration is enough for passing a shared_ptr along; a handler that uses the instance
// includes its definition.
class ConsumableInstance;
}

namespace Game::Event {

class IPlayerConsumableEventHandler : public virtual Engine::Referable {
 public:
  // Each handler gets its own share in the instance, so it may keep it beyond the call.
  virtual void PlayerConsumableEventHandler_OnEquipConsumable(std::shared_ptr<ConsumableInstance>) {}
  virtual void PlayerConsumableEventHandler_OnUnequipConsumable(std::shared_ptr<ConsumableInstance>) {}
};

// The consumables that the player takes along from the backpack.
class PlayerConsumableEventDispatcher
    : public GlobalEventDispatcherBase<PlayerConsumableEventDispatcher, IPlayerConsumableEventHandler> {
 public:
  static constexpr Raise RaiseConsumableEquipped{
      &IPlayerConsumableEventHandler::PlayerConsumableEventHandler_OnEquipConsumable};
  static constexpr Raise RaiseConsumableUnequipped{
      &IPlayerConsumableEventHandler::PlayerConsumableEventHandler_OnUnequipConsumable};
};

}  // namespace Game::Event
