/*
 * Deals the weapon's damage straight to the holder's current target, then creates the blast at its
 * own position in a separate task.
 */
#include "game/weapons/special/explosion_weapon_component.h"

#include "game/characters/entity/entity_base_component.h"
#include "game/core/async/more_async.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/weapons/projectiles/projectile_explosion_component.h"

namespace Game {

bool ExplosionWeaponComponent::WeaponTriggered(Callback) {
  if (wasTriggered_) return false;
  ITargetable* target = Entity() ? Entity()->CurrentTarget() : nullptr;
  // Without a target it reports success but stays unspent, so a later trigger can still set it
  // off.
  if (!target) return true;
  // Set before the damage and the event, so a trigger raised from inside either is turned away.
  wasTriggered_ = true;
  HurtDirectly(*target, Object(), Stats().Damage());
  OnWeaponTriggered.Raise({target, this});
  MoreAsync::FireAndForgetTask(Explode());
  return true;
}

Engine::Task<> ExplosionWeaponComponent::Explode() {
  const auto explosion = co_await ProjectileExplosionComponent::Create(ExplosionKey, Object().Transform.Position());
  if (!explosion) co_return;
  explosion->Object().SetParent(&Object());
  explosion->destroyInflictor = true;
  explosion->ExplodeAs(*this);
}

}  // namespace Game
