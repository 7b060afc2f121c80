/*
 * Hurts the enemies within a radius once at the impact and then in steps of a second until its
 * time is up, when it destroys itself. ExplodeAs() copies the weapon's numbers and calls
 * Explosion(), which starts the countdown; until then OnFrame() does nothing. Both kinds of damage
 * go through DamageToAllTarget().
 */
#include "game/weapons/projectiles/projectile_explosion_component.h"

#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/characters/entity/entity_base_component.h"
#include "game/characters/health/health_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/loading/asset_loader.h"
#include "game/weapons/behaviours/weapon_component.h"

namespace Game {

Engine::Task<Engine::Ref<ProjectileExplosionComponent>> ProjectileExplosionComponent::Create(std::string key,
                                                                                             Engine::Vector3 position) {
  const auto blast = co_await AssetLoader::GetAsync<Engine::Template>(key);
  co_return blast ? Engine::Instantiate(*blast, position).Get<ProjectileExplosionComponent>() : nullptr;
}

void ProjectileExplosionComponent::Explosion() {
  intCounter_ = 4;
  counter_ = 4.8f;
  isCreated_ = true;
  DamageToAllTarget(Impactdamage);
}

void ProjectileExplosionComponent::ExplodeAs(const WeaponComponent& weapon) {
  if (const GameplayEffects::WeaponGameplayStats* stats = weapon.WeaponStats()) {
    radius = stats->AoeRange();
    Impactdamage = stats->Damage();
    zoneDamage = stats->ZoneDamage();
  }
  inflictor = weapon.Entity();
  // Comes last, because it deals the impact damage at once, with the radius and damage set above.
  Explosion();
}

void ProjectileExplosionComponent::DamageToAllTarget(float damageToDo) {
  const TargetableManagerComponent* registry = FindTargetables();
  if (!registry) return;
  const Damage damage = PhysicalDamage(Object(), damageToDo);
  for (const ITargetable* target : registry->GetTargetsOfClasses(TargetClass::Enemy)) {
    if (!IsEffective(*target)) continue;
    HealthComponent& health = *target->Health();
    health.ApplyDamage(damage);
    OnDamage.Raise(health, damage);
  }
}

bool ProjectileExplosionComponent::IsEffective(const ITargetable& target) const {
  // The border counts: with a radius of 3, a target exactly 3 away is hit.
  return glm::distance(Object().Transform.Position(), target.Position()) <= radius;
}

void ProjectileExplosionComponent::OnFrame() {
  if (!isCreated_) return;
  if (counter_ <= 0) {
    if (destroyInflictor && inflictor) Engine::Destroy(inflictor->Object());
    return Engine::Destroy(Object());
  }
  counter_ -= Engine::Time::Delta();
  const int secondsLeft = static_cast<int>(counter_);
  // The cast drops the fraction: 4.8 gives 4, which isn't below intCounter_, so nothing burns at
  // first. As counter_ falls below 4, 3, 2 and 1, the result becomes 3, 2, 1 and 0, which makes
  // four burns, the first about 0.8 s after the impact.
  if (secondsLeft >= intCounter_) return;
  intCounter_ = secondsLeft;
  DamageToAllTarget(zoneDamage);
}

}  // namespace Game
