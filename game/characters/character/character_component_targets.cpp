/*
 * Keeps a character's targets and turns its aim toward the current one. The setters raise their
 * events only on a real change, so they can be called repeatedly with the same target. Under
 * autoplay, UpdateTargets picks what to walk to, and RotateToTarget passes the aim and the
 * target's direction on to the animator.
 */
#include <cmath>

#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game {

// The end of a target that was destroyed is news too.
static bool ChangeTarget(Engine::Ref<ITargetable>& kept, ITargetable* target) {
  const bool isChange = kept.Get() != target || kept.IsDestroyed();
  if (isChange) kept = target;
  return isChange;
}

void CharacterComponent::SetCurrentInteractTarget(ITargetable* target) {
  if (ChangeTarget(currentInteractTarget_, target)) CurrentInteractTargetChangedEvent.Raise(*this, target);
}

void CharacterComponent::SetCurrentConsumableTarget(ITargetable* target) {
  if (ChangeTarget(currentConsumableTarget_, target)) CurrentConsumableTargetChangedEvent.Raise(*this, target);
}

bool CharacterComponent::HasInteractionTarget() const {
  return currentInteractTarget_ && !currentInteractTarget_->IsAnyOf(TargetClass::Interactable);
}

void CharacterComponent::ResetCurrentMoveTarget() {
  currentMovableTarget_ = nullptr;
  IsMoving = false;
}

void CharacterComponent::UpdateTargets() {
  if (!IsAutoplay() || !TargetableManager()) return;
  // Wood, stone and iron count only with the tool that gathers them. If nothing fits, the result
  // replaces the earlier target all the same.
  Game::TargetClass wanted = TargetClass::Chest | TargetClass::Lootable;
  if (WeaponManager && WeaponManager->HasAxe()) wanted |= TargetClass::Wood;
  if (WeaponManager && WeaponManager->HasPickaxe()) wanted |= TargetClass::Stone | TargetClass::Iron;
  currentMovableTarget_ = TargetableManager()->GetClosestTargetOfClassesEnable(Position(), this, wanted);
}

void CharacterComponent::RotateToTarget() {
  if (IsDead()) return ResetAiming();
  const WeaponComponent* weapon = CurrentTarget() ? HeldWeapon() : nullptr;
  const WeaponData* record = weapon ? weapon->WeaponData() : nullptr;
  // A weapon without a record still aims. Just a missing target or a gathering tool ends it here.
  if (!CurrentTarget() || (record && record->WeaponCategory() == WeaponCategory::Gather)) {
    IsAiming = false;
    return;
  }

  CharacterAnimatorComponent* animator = CharacterAnimator();
  // An attack raises the aim itself, and each one equips its weapon anew: asking again would call its shot off.
  if (animator && (!IsAiming || ChangedWeapon) && !IsAttacking()) animator->SetAiming(1, /*wantAttack=*/false);
  IsAiming = true;
  ChangedWeapon = false;
  if (!animator) return;

  const Engine::Vector3 way = CurrentTarget()->Position() - Position();
  const Engine::Transform& transform = Object().Transform;
  // The angle is measured from forward toward the right. atan2 needs only the ratio of the two
  // products, so the vector needn't be normalized. A target straight to the right gives 90, and
  // one straight to the left gives -90, which is passed on as 270.
  const float angle = glm::degrees(std::atan2(dot(way, transform.Right()), dot(way, transform.Forward())));
  animator->SetRelativeLateralSpeed(angle < 0 ? angle + 360 : angle, /*force=*/false);
}

void CharacterComponent::ResetAiming() {
  CharacterAnimatorComponent* animator = CharacterAnimator();
  if (!animator) return;
  animator->SetAiming(0, /*wantAttack=*/false);
  animator->ResetLateralSpeed = true;
}

}  // namespace Game
