/*
 * Makes the enemy a raider that picks its targets by class from the registry, at any distance.
 * Here UpdateTarget comes before EnemyAction, so a new target is acted on in the same frame. The
 * override no longer measures the reach, so UpdateShouldAttack is called separately at the end.
 */
#include "game/characters/enemies/ai_enemy_base_defense_component.h"

#include "game/characters/enemies/enemy_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/weapons/behaviours/weapon_component.h"

namespace Game {

// The classes are bit flags: 0b110 without 0b010 leaves 0b100.
static TargetClass WithoutClass(TargetClass classes, TargetClass unwanted) {
  return static_cast<TargetClass>(static_cast<int>(classes) & ~static_cast<int>(unwanted));
}

void AIEnemyBaseDefenseComponent::OnCreated() {
  AIBaseEnemyComponent::OnCreated();
  enemy_->HasAggro = true;
}

void AIEnemyBaseDefenseComponent::UpdateEnemyActionAndTarget() {
  if (!enemy_->IsSpawning) {
    SetRunning(true);
    UpdateTarget();
    EnemyAction();
  }
  UpdateShouldAttack();
}

// It doesn't go by ear, which would drop a gate that is out of earshot.
bool AIEnemyBaseDefenseComponent::NoticeTarget() {
  if (!enemy_->CurrentTarget()) return false;
  enemy_->IsIdle = false;
  enemy_->HasAggro = true;
  return true;
}

void AIEnemyBaseDefenseComponent::UpdateTarget() {
  if (enemy_->IsAttacking() || enemy_->IsDead() || enemy_->IsReceivingDamage || enemy_->IsSpawning) return;
  // A living target is kept even when another comes nearer; only its loss or death starts a new
  // search.
  if (enemy_->CurrentTarget() && !enemy_->CurrentTarget()->IsDead()) return;
  if (!enemy_->HeldWeapon() || !enemy_->TargetableManager()) return;

  const TargetClass classes = ClassesToRaid(enemy_->HeldWeapon()->TargetedClasses());
  enemy_->SetCurrentTarget(enemy_->TargetableManager()->GetClosestTargetOfClasses(enemy_->Position(), classes));
}

// While a target remains whose only class is NonLiving, both the gate and the players are left
// out. After that the gate counts again, and players do only for a horde whose weapon targets
// them.
TargetClass AIEnemyBaseDefenseComponent::ClassesToRaid(TargetClass targeted) const {
  const TargetClass withoutGate = WithoutClass(targeted, TargetClass::BaseDoor);
  for (const ITargetable* target : enemy_->TargetableManager()->GetTargetsOfClasses(withoutGate)) {
    if (target->TargetClasses() == TargetClass::NonLiving) return WithoutClass(withoutGate, TargetClass::Player);
  }
  const bool targetsPlayers = (targeted & TargetClass::Player) != TargetClass::None;
  return targetsPlayers && InHorde ? EnemyComponent::prey : WithoutClass(targeted, TargetClass::Player);
}

}  // namespace Game
