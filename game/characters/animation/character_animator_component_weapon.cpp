// Aiming, shots and reloads: what a figure does with its weapon over several frames.
#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/async/waits.h"
#include "engine/scene/frame_loop.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/weapons/behaviours/weapon_component.h"

namespace Game {

static constexpr Engine::AnimatorParameterId aimParameter = "Aim";

void CharacterAnimatorComponent::SwitchWeapon(WeaponComponent* weapon) {
  if (!weapon) return;
  // A former weapon that no longer exists locks to null, and so differs from the new one. Handing
  // over the same weapon again refreshes its numbers below, but plays no switch.
  const bool isAnother = std::exchange(currentWeapon_, weapon->WeaponInstance()).lock() != weapon->WeaponInstance();
  if (isAnother && std::exchange(isWeaponFireInLoop_, false)) SetIsShooting(false);  // or no shot would show again
  WeaponAnimator = weapon->weaponAnimator;
  const WeaponData* record = weapon->WeaponData();
  if (!record) return;
  SetFloat("WeaponShootingID", static_cast<float>(record->AnimShootingID()));
  SetFloat("WeaponEquippedType", static_cast<float>(record->AnimTypeID()));
  SetFloat("WeaponReloadID", static_cast<float>(record->AnimReloadID()));
  if (isAnother && HasWeaponId()) Trigger("toSwitch");
}

void CharacterAnimatorComponent::SetAiming(float value, bool wantAttack) {
  if (!HasAiming()) return;
  // Has to be compared before the target is replaced: a new aim ends firing in a loop.
  if (value != targetAimingValue_) isWeaponFireInLoop_ = false;
  targetAimingValue_ = std::clamp(value, 0.f, 1.f);
  isAttacking_ = wantAttack;
  isChangingAiming_ = true;
}

void CharacterAnimatorComponent::SetAiming(float value, bool wantAttack, bool, bool isWeaponFireInLoop) {
  SetAiming(value, wantAttack);
  // Set after the plain SetAiming, which may just have cleared it.
  isWeaponFireInLoop_ = isWeaponFireInLoop;
  if (isWeaponFireInLoop) SetIsShooting(true);
}

float CharacterAnimatorComponent::CurrentAimValue() const {
  // Without an animator the aim counts as fully raised.
  return isInitialized_ && Animator ? Animator->GetFloat(aimParameter) : 1;
}

void CharacterAnimatorComponent::ToAttack() {
  // With no aim to wait for, the shot is left to the next OnLateFrame.
  if (!HasAiming()) return SetIsShooting(true);
  // The loop flag is read before the call can clear it, so a weapon firing in a loop goes on doing
  // so.
  SetAiming(1, /*wantAttack=*/true, /*isShooting=*/false, isWeaponFireInLoop_);
}

void CharacterAnimatorComponent::ToStartAttack() {
  OnAttackBoss.Raise(true);
  ResetToAttackEnd();
  Trigger("toAttack_Start");
}

void CharacterAnimatorComponent::ToAttackEnd() {
  if (!HasToAttackEndId() || isWeaponFireInLoop_) return;
  // Has to come before the trigger, which it would otherwise reset.
  SetIsShooting(false);
  Trigger("toAttack_End");
  (void)StartRoutine(OnResetToAttackEnd());
}

Engine::Routine CharacterAnimatorComponent::OnResetToAttackEnd() {
  // Leaves the trigger set for one frame, then takes it back, so that it can't end a later attack.
  co_await Engine::NextFrame{};
  ResetToAttackEnd();
}

void CharacterAnimatorComponent::SetIsShooting(bool isShooting) {
  isShooting_ = isShooting;
  SetBool("StopShooting", !isShooting);
  if (!isShooting) ResetToAttackEnd();
}

void CharacterAnimatorComponent::ToReload() {
  isReloading_ = true;
  SetBool("StopShooting", true);
  TriggerWithWeapon("toReload");
}

// Moves Aim evenly, a full change taking AimingTransitionTime. With 0.3 s and a frame of 0.03 s
// the step is 0.1: from 0.95 towards 1 only 0.05 is left, so the target itself is written and
// nothing overshoots.
void CharacterAnimatorComponent::BlendAim() {
  const float aim = Animator->GetFloat(aimParameter);
  const float step = Engine::Time::Delta() / AimingTransitionTime;
  const bool hasArrived = !HasAiming() || std::abs(targetAimingValue_ - aim) <= step;
  SetFloat(aimParameter, hasArrived ? targetAimingValue_ : aim + std::copysign(step, targetAimingValue_ - aim));
  if (!hasArrived) return;

  isChangingAiming_ = false;
  if (!isAttacking_ || isShooting_) return;
  SetIsShooting(true);
  OnAttackStart.Raise();
}

void CharacterAnimatorComponent::OnLateFrame() {
  if (!isInitialized_) return;
  // A reload comes first: it cancels a shot wanted in the same frame.
  if (std::exchange(isReloading_, false)) SetIsShooting(false);
  if (!isShooting_ || isWeaponFireInLoop_) return;

  // After a shot in frame 100 skipFrame_ is 101. A shot wanted in 101 is dropped, not put off, and
  // 102 is the first frame that can fire again.
  const bool goesOff = skipFrame_ < Engine::Time::Frame();
  if (goesOff) OnAnimationAttack.Raise();
  SetIsShooting(false);
  isAttacking_ = false;
  if (!goesOff) return;
  skipFrame_ = Engine::Time::Frame() + 1;
  TriggerWithWeapon("toAttack");
}

}  // namespace Game
