/*
 * Announces weapons being equipped and unequipped, through two Raise objects that each point at
 * one handler method with an empty default body. The weapon travels as a shared_ptr by value, so a
 * listener may hold on to it after the call.
 */
#pragma once

#include <memory>

#include "game/core/events/global_event_dispatcher_base.h"

namespace Game {
class WeaponInstance;
}

namespace Game::Event {

class IPlayerWeaponEventHandler : public virtual Engine::Referable {
 public:
  virtual void PlayerWeaponEventHandler_OnEquipWeapon(std::shared_ptr<WeaponInstance>) {}
  virtual void PlayerWeaponEventHandler_OnUnequipWeapon(std::shared_ptr<WeaponInstance>) {}
};

// The weapons that the player takes along from the backpack.
class PlayerWeaponEventDispatcher
    : public GlobalEventDispatcherBase<PlayerWeaponEventDispatcher, IPlayerWeaponEventHandler> {
 public:
  static constexpr Raise RaiseWeaponEquipped{&IPlayerWeaponEventHandler::PlayerWeaponEventHandler_OnEquipWeapon};
  static constexpr Raise RaiseWeaponUnequipped{&IPlayerWeaponEventHandler::PlayerWeaponEventHandler_OnUnequipWeapon};
};

}  // namespace Game::Event
