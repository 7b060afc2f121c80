// What a hit does to an enemy, and its death.
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/enemies/aggro_component.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/health/health_component.h"
#include "game/characters/player/player_component.h"
#include "game/characters/structures/non_living_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/core/events/encounter_completion_event_dispatcher.h"
#include "game/core/log/slog.h"
#include "game/data/records/characters/character_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/profile/player/player_experience.h"
#include "game/profile/player_profile_component.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/projectiles/projectile_explosion_component.h"

namespace Game {

// None when the hit has no inflictor, or when the inflictor is something other than a weapon, such
// as an explosion.
static WeaponComponent* WeaponThatDealt(const DamageReceivedEventArgs& hit) {
  return hit.Inflictor ? hit.Inflictor->Get<WeaponComponent>() : nullptr;
}

// A weapon answers with the entity that holds it, an explosion with the inflictor it has kept.
// Either can be none.
static EntityBaseComponent* AttackerOf(const DamageReceivedEventArgs& hit) {
  if (const WeaponComponent* weapon = WeaponThatDealt(hit)) return weapon->Entity();
  const auto* explosion = hit.Inflictor ? hit.Inflictor->Get<ProjectileExplosionComponent>() : nullptr;
  return explosion ? explosion->inflictor.Get() : nullptr;
}

// Any hit ends the patrol and is remembered as the last one, even if it is lethal or does no
// damage. The rest is only for hits that hurt and leave it alive.
void EnemyComponent::OnDamageReceived(DamageReceivedEventArgs& hit) {
  CharacterComponent::OnDamageReceived(hit);
  IsPatroling = false;
  LastDamageInflictor = hit.Inflictor;
  // Written as a negation so that an amount that is not a number is turned away too.
  if (hit.IsLethalHit || !(hit.Amount > 0)) return;

  Utter(&CharacterData::SFX_Hurt);
  DamageReceived = true;
  TellCopies<&EnemyComponent::DoDamageReceived>();

  const WeaponComponent* weapon = WeaponThatDealt(hit);
  if (const EntityBaseComponent* attacker = AttackerOf(hit)) {
    if (canFleeOnShoot) KeepAwayFrom(*attacker, weapon ? weapon->WeaponData() : nullptr);
    TurnAgainst(*attacker);
  }
  if (CanFlinch && !IsSpawning) Flinch(weapon != nullptr);
}

// With the attacker 10 away, 2 to add, a coefficient of 0.5 and a weapon multiplier of 3, the
// distance becomes 10 + 2 + 0.5 * 2 * 3 = 15. Without a weapon, as after an explosion, it stays at
// 12. It is set anew at each hit and doesn't add up.
void EnemyComponent::KeepAwayFrom(const EntityBaseComponent& attacker, const WeaponData* weapon) {
  Flight.currentSafeDistanceFromTarget =
      glm::distance(attacker.Position(), Position()) + Flight.SafeDistanceToAddForShooting;
  if (!weapon) return;
  Flight.currentSafeDistanceFromTarget +=
      Flight.CoefSafeDistanceWhenShot * Flight.SafeDistanceToAddForShooting * weapon->AggroMultiplierWeapon();
}

// Only players and non-living structures draw it, and only if the held weapon can target their
// class. For any other attacker the current target stays.
void EnemyComponent::TurnAgainst(const EntityBaseComponent& attacker) {
  if (!HeldWeapon() || !TargetableManager()) return;
  const Engine::GameObject& object = attacker.Object();
  if (!object.Get<PlayerComponent>() && !object.Get<NonLivingComponent>()) return;

  for (ITargetable* target : TargetableManager()->GetTargetsOfClasses(HeldWeapon()->TargetedClasses())) {
    // The registry holds targets and the attacker is an entity, so the two are matched by the game
    // object they share.
    if (&target->Object() != &object) continue;
    ClearHasTarget(/*stopSprint=*/false);
    return SetCurrentTarget(target);
  }
}

void EnemyComponent::Flinch(bool isHitByWeapon) {
  // A hit during a flinch is noted here, before the flag is overwritten below.
  if (IsReceivingDamage) shouldReceiveDamage = true;
  IsReceivingDamage = isHitByWeapon;
  if (isHitByWeapon) TellCopies<&EnemyComponent::DoFlinch>();
}

void EnemyComponent::DoDamageReceived() {
  SLog::VeryVerbose(LogCat::Synch, "DoDamageReceived");
  DamageReceived = true;
}

void EnemyComponent::DoFlinch() {
  SLog::VeryVerbose(LogCat::Synch, "DoFlinch");
  IsReceivingDamage = true;
}

// Every peer runs this, and each credits only the kills of its own player.
void EnemyComponent::OnDeath(HealthComponent& health, const DamageReceivedEventArgs& hit) {
  CharacterComponent::OnDeath(health, hit);
  if (Aggro) Aggro->KillAllCoroutine();

  const WeaponComponent* weapon = WeaponThatDealt(hit);
  // On other peers the killer is a copy, prepared with isMainEntity false, so they add nothing.
  const bool isPlayersKill = weapon && weapon->Entity() && weapon->Entity()->IsMainEntity;
  if (isPlayersKill && Data() && FindProfile()) Profile().Experience.AddXP(Data()->XPGain());

  if (CharacterAnimator()) CharacterAnimator()->ToDeath();
  (void)StartRoutine(DeathCoroutine());
}

// Leaves two seconds between the death and the removal. Only the owner removes the object.
Engine::Routine EnemyComponent::DeathCoroutine() {
  co_await Engine::Seconds(2);
  if (View() && IsMine()) Engine::Destroy(Object());  // which takes its copies along
}

void EnemyComponent::DeadFunction() {
  CharacterComponent::DeadFunction();
  Event::EncounterCompletionEventDispatcher::RaiseEnemyDead(this);
}

}  // namespace Game
