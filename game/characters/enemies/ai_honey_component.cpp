/*
 * Sends one swarm when aggro starts. A health change during the attack stops the swarm and starts
 * a routine that calls DoAttack again three seconds later.
 */
#include "game/characters/enemies/ai_honey_component.h"

#include "game/characters/enemies/enemy_component.h"
#include "game/characters/health/health_component.h"
#include "game/weapons/telegraphs/targeted_telegraphed_weapon_component.h"

namespace Game {

void AIHoneyComponent::OnCreated() {
  AIBaseEnemyComponent::OnCreated();
  enemy_->Health()->HealthChangedEvent.Subscribe<&AIHoneyComponent::Health_HealthChangedEvent>(*this);
}

void AIHoneyComponent::EnemyAction() {
  if (!enemy_->IsDead()) NoticeTarget();
}

void AIHoneyComponent::OnStartAggro() {
  if (canShootBees_) DoAttack();
}

void AIHoneyComponent::DoAttack() {
  canShootBees_ = false;
  // Checked at each attack, since the enemy can die or change weapons during the three seconds'
  // wait.
  if (!Swarm() || !enemy_->IsMine() || enemy_->IsDead()) return;
  Swarm()->target = enemy_->CurrentTarget();
  enemy_->UseWeapon();
}

void AIHoneyComponent::Health_HealthChangedEvent(HealthComponent&, const HealthChangedEventArgs&) {
  // Changes while no swarm is attacking are ignored, so further hits during the wait don't start a
  // second routine.
  if (!Swarm() || !Swarm()->IsAttacking()) return;
  Swarm()->Stop();
  (void)StartRoutine(NextAttackCoroutine());
}

Engine::Routine AIHoneyComponent::NextAttackCoroutine() {
  co_await Engine::Seconds(3);
  DoAttack();
}

TargetedTelegraphedWeaponComponent* AIHoneyComponent::Swarm() const {
  return dynamic_cast<TargetedTelegraphedWeaponComponent*>(enemy_->HeldWeapon());
}

}  // namespace Game
