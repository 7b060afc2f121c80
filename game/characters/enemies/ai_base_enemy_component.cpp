/*
 * Decides each frame what an enemy does: with a target it chases or strikes, without one it rests
 * or patrols. EnemyAction acts first and UpdateTarget then measures the reach, so shouldAttack_
 * carries the result over to the next frame. Subclasses replace single steps, such as how a target
 * is noticed, and keep the rest.
 */
#include "game/characters/enemies/ai_base_enemy_component.h"

#include "game/characters/controls/character_controls_component.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/patrol/character_mover_component.h"
#include "game/characters/patrol/character_patrolling_component.h"
#include "game/weapons/behaviours/weapon_component.h"

namespace Game {

void AIBaseEnemyComponent::OnCreated() {
  enemy_ = Object().Get<EnemyComponent>();
  controller_ = Object().Get<CharacterControlsComponent>();
}

void AIBaseEnemyComponent::OnFrame() {
  if (UpdateEnemy && enemy_->IsReady() && enemy_->IsMine()) UpdateEnemyActionAndTarget();
}

void AIBaseEnemyComponent::UpdateEnemyActionAndTarget() {
  if (enemy_->IsSpawning && enemy_->SpawnOnStart) return;
  EnemyAction();
  UpdateTarget();
}

void AIBaseEnemyComponent::EnemyAction() {
  if (enemy_->IsDead()) return;
  NoticeTarget();
  if (!enemy_->CurrentTarget()) return Rest();

  // Arms Rest again, so that StartIdle runs once when the target is lost and not on every frame
  // without one.
  firstIdle_ = true;
  enemy_->IsPatroling = false;
  // An enemy that is being hit keeps its target but neither chases nor strikes.
  if (!enemy_->IsReceivingDamage) Engage();
}

bool AIBaseEnemyComponent::NoticeTarget() {
  if (!enemy_->HasTargetInRange()) return false;
  enemy_->IsIdle = false;
  // The alarm counts only once its animation begins, which a hit stun puts off.
  if (!enemy_->HasAggro && !enemy_->IsAggroing) {
    enemy_->StartAggro(/*doBroadcast=*/true);
    OnStartAggro();
  }
  return true;
}

void AIBaseEnemyComponent::Engage() {
  if (enemy_->IsAggroing || enemy_->IsAttacking()) return;
  SetRunning(true);
  if (!shouldAttack_) return Chase();

  enemy_->ClearHasTarget(/*stopSprint=*/false);
  enemy_->FaceCharacterTowardAPosition(enemy_->CurrentTarget()->Position());
  DoAttack();
}

void AIBaseEnemyComponent::Chase() {
  ITargetable& target = *enemy_->CurrentTarget();
  // A trapped enemy only turns towards its target.
  if (enemy_->isTrapped) return enemy_->FaceCharacterToward(target.Position() - enemy_->Position());
  // It is already on its way to this target, so the order to move isn't given again each frame.
  if (enemy_->TargetToReach && enemy_->TargetToReach->object == &target.Object()) return;
  enemy_->FaceCharacterTowardAPosition(target.Position());
  enemy_->MoveTowardTarget(&target);
}

void AIBaseEnemyComponent::DoAttack() {
  const WeaponComponent* weapon = enemy_->HeldWeapon();
  if (!weapon) return;
  // A due reload takes the place of the blow, and shouldAttack_ stays set meanwhile.
  if (weapon->MustReload() && !weapon->IsReloading()) return enemy_->Reload();
  if (!weapon->CanAttack() || !weapon->CanAttackTarget(enemy_->CurrentTarget())) return;
  // Cleared only when a blow really starts; UpdateShouldAttack measures it anew at the end of the
  // frame.
  shouldAttack_ = false;
  enemy_->StartAttack();
}

// A target that steps out of reach before the blow is chased again.
void AIBaseEnemyComponent::UpdateShouldAttack() {
  const ITargetable* target = enemy_->CurrentTarget();
  const WeaponComponent* weapon = enemy_->HeldWeapon();
  shouldAttack_ = target && weapon && !target->IsDead() && !enemy_->IsDead() && weapon->IsCloseEnough(target);
}

void AIBaseEnemyComponent::Rest() {
  // A blow that has begun is finished first, even if the target is gone.
  if (enemy_->IsAttacking()) return;
  if (firstIdle_) {
    firstIdle_ = false;
    enemy_->HasAggro = false;
    enemy_->StartIdle();
  }
  SetRunning(false);
  if (enemy_->PatrollingComponent && enemy_->PatrollingComponent->HasRound()) Patrol();
}

void AIBaseEnemyComponent::Patrol() {
  CharacterPatrollingComponent& round = *enemy_->PatrollingComponent;
  enemy_->IsIdle = false;
  // Starts at the nearest way point, so an enemy back from a chase rejoins its round where it
  // stands. With a single way point it walks there and stays, as there is no next one to go to.
  if (!enemy_->IsPatroling) {
    enemy_->IsPatroling = true;
    round.WalkTo(round.GetClosestWayPoint(), /*shouldLookAt=*/true);
  } else if (enemy_->Mover->ReachedTarget() && round.Path().size() > 1) {
    round.WalkTo(round.GetNextWayPoint(), /*shouldLookAt=*/false);
  }
}

void AIBaseEnemyComponent::SetRunning(bool isRunning) {
  controller_ ? controller_->ToggleRun(isRunning) : enemy_->UpdateRun(isRunning, /*activatedByCode=*/true);
}

}  // namespace Game
