/*
 * Announces that a weapon, tool or consumable was used, each through its own Raise object and
 * handler method. The events carry their sender, so a listener interested in one entity has to
 * compare it. Tools arrive as a WeaponComponent just as weapons do, so the parameter type doesn't
 * tell the two apart; the method called does.
 */
#pragma once

#include "game/core/events/global_event_dispatcher_base.h"

namespace Game {

class ConsumableComponent;
class EntityBaseComponent;
class WeaponComponent;

// This lives in Game and not in Game::Event, hence the Event:: before the base class of the
// dispatcher below.
class IWeaponManagerEventHandler : public virtual Engine::Referable {
 public:
  virtual void WeaponManagerEventHandler_OnUseWeapon(EntityBaseComponent* /*sender*/, WeaponComponent*) {}
  virtual void WeaponManagerEventHandler_OnUseTool(EntityBaseComponent* /*sender*/, WeaponComponent*) {}
  virtual void WeaponManagerEventHandler_OnUseConsumable(EntityBaseComponent* /*sender*/, ConsumableComponent*) {}
};

// Weapons, tools and consumables that somebody in a level has used.
class WeaponManagerEventDispatcher
    : public Event::GlobalEventDispatcherBase<WeaponManagerEventDispatcher, IWeaponManagerEventHandler> {
 public:
  static constexpr Raise RaiseUseWeapon{&IWeaponManagerEventHandler::WeaponManagerEventHandler_OnUseWeapon};
  static constexpr Raise RaiseUseTool{&IWeaponManagerEventHandler::WeaponManagerEventHandler_OnUseTool};
  static constexpr Raise RaiseUseConsumable{&IWeaponManagerEventHandler::WeaponManagerEventHandler_OnUseConsumable};
};

}  // namespace Game
