/*
 * Announces to the registered handlers which gear was put on or taken off, and keeps no record of
 * it. A handler that registers late has to find out by other means what is already worn.
 */
#pragma once

#include <memory>

#include "game/core/events/global_event_dispatcher_base.h"

namespace Game {
class GearInstance;
}

namespace Game::Event {

class IPlayerGearEventHandler : public virtual Engine::Referable {
 public:
  // The pointer is shared, so a handler that stores it keeps the gear instance alive.
  virtual void PlayerGearEventHandler_OnEquipGear(std::shared_ptr<GearInstance>) {}
  virtual void PlayerGearEventHandler_OnUnequipGear(std::shared_ptr<GearInstance>) {}
};

// The gear that the player puts on and takes off.
class PlayerGearEventDispatcher : public GlobalEventDispatcherBase<PlayerGearEventDispatcher, IPlayerGearEventHandler> {
 public:
  static constexpr Raise RaiseGearEquipped{&IPlayerGearEventHandler::PlayerGearEventHandler_OnEquipGear};
  static constexpr Raise RaiseGearUnequipped{&IPlayerGearEventHandler::PlayerGearEventHandler_OnUnequipGear};
};

}  // namespace Game::Event
