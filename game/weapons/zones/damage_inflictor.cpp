/*
 * Builds the records that describe damage, and offers a short way to deal it without a weapon.
 * PhysicalDamage fills in amount, source and the default damage type, and HurtDirectly passes such
 * a record straight to a target's health.
 */
#include "game/weapons/zones/damage_inflictor.h"

#include "game/characters/character/character_component.h"
#include "game/characters/health/health_component.h"
#include "game/effects/tags/drovask_tags.h"

namespace Game {

DamageDealtEventArgs::DamageDealtEventArgs(CharacterComponent& inflictor, Engine::GameObject* receiver, float amount,
                                           Damage::Type type, Engine::Vector3 direction, Engine::Vector3 sourcePosition,
                                           bool isCriticalHit)
    : DamageType(type),
      Amount(amount),
      Inflictor(inflictor.Object()),
      Receiver(receiver),
      InflictorCharacter(inflictor),
      ReceiverCharacter(receiver ? receiver->Get<CharacterComponent>() : nullptr),
      Direction(direction),
      SourcePosition(sourcePosition),
      IsCriticalHit(isCriticalHit) {}

Damage PhysicalDamage(Engine::GameObject& inflictor, float amount) {
  // The Receiver isn't set here; a caller that needs it fills it in, as the bear trap does.
  Damage damage{.Amount = amount, .Inflictor = inflictor};
  damage.DamageType.AddTag(DrovaskTags::DamageType::Default);
  return damage;
}

void HurtDirectly(const ITargetable& target, Engine::GameObject& inflictor, float amount) {
  // A target without health is passed over. OnDamage isn't raised on this path.
  if (HealthComponent* health = target.Health()) health->ApplyDamage(PhysicalDamage(inflictor, amount));
}

}  // namespace Game
