/*
 * After a shot, once the attack is over, Engage decides one time whether to flee, and holds back
 * the base's Engage until the flight ends or its time is up.
 */
#include "game/characters/enemies/ai_kiting_enemy_component.h"

#include "engine/scene/frame_loop.h"
#include "game/characters/enemies/enemy_component.h"

namespace Game {

void AIKitingEnemyComponent::OnCreated() {
  AIBaseEnemyComponent::OnCreated();
  enemy_->OnStartAttackEvent.Subscribe<&AIKitingEnemyComponent::OnStartAttack>(*this);
}

void AIKitingEnemyComponent::Engage() {
  if (hasShot_ && !enemy_->IsAttacking()) {
    hasShot_ = false;
    enemy_->IsFleeing =
        !enemy_->Flight.IsSafeFromTarget() && enemy_->Flight.FleeFromTarget(/*multiplierSafeDistance=*/1);
    enemy_->Flight.SetBackSafeDistance();
    // A flight decided at second 10 with the default 1.5 ends at 11.5 at the latest.
    fleesUntil_ = Engine::Time::Now() + MostFleeSeconds;
  }
  if (enemy_->IsFleeing && enemy_->TargetToReach && Engine::Time::Now() < fleesUntil_) return;
  enemy_->IsFleeing = false;
  AIBaseEnemyComponent::Engage();
}

}  // namespace Game
