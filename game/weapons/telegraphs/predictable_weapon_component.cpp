/*
 * Puts an optional wind-up before the base weapon's attack. A trigger that needs one only starts
 * it, and the late frame counts it down and then calls the trigger again. The started_ flag spans
 * the attack until its end or Stop, and timeSinceStart_ advances only while it is set.
 */
#include "game/weapons/telegraphs/predictable_weapon_component.h"

#include "engine/scene/frame_loop.h"
#include "game/characters/animation/character_animator_component.h"

namespace Game {

void PredictableWeaponComponent::OnCreated() {
  WeaponComponent::OnCreated();
  OnAttackEnd.Subscribe<&PredictableWeaponComponent::PredictableWeaponComponent_OnAttackEnd>(*this);
}

bool PredictableWeaponComponent::WeaponTriggered(Callback) {
  if (!IsReady() || IsReloading() || IsAttacking()) return false;
  if (MustReload()) {
    // A reload that is due takes the place of the attack, and the caller gets false.
    Reload(/*whenReady=*/false, {});
    return false;
  }
  if (NeedsStartAttack && !inStartAttack_) {
    OnAttackStarted.Raise();
    BeginStartAttack();
    return false;
  }
  // Raises the event only for the first trigger since the last attack ended or was stopped; the
  // exchange sets the flag in the same test.
  if (!std::exchange(started_, true)) OnAttackStarted.Raise();
  DoTriggerWeapon({});
  return true;
}

void PredictableWeaponComponent::BeginStartAttack() {
  started_ = true;
  timeSinceStart_ = 0;
  inStartAttack_ = true;
  SetIsAttacking(true);
  currentStartActionCountdown_ = StartAttackDelay;
  ActivateStartAttackAnimation();
  OnStartAttackBegin.Raise();
}

void PredictableWeaponComponent::ActivateStartAttackAnimation() {
  if (CharacterAnimator()) CharacterAnimator()->ToStartAttack();
}

void PredictableWeaponComponent::OnLateFrame() {
  WeaponComponent::OnLateFrame();
  if (!started_) return;
  timeSinceStart_ += Engine::Time::Delta();
  if (!inStartAttack_) return;

  currentStartActionCountdown_ -= Engine::Time::Delta();
  // With a delay of 0.5 and frames of 0.2, the countdown passes 0.3 and 0.1 and ends on the third
  // frame, at -0.1.
  if (currentStartActionCountdown_ <= 0) {
    OnStartAttackEnd.Raise();
    WeaponTriggered({});
    currentStartActionCountdown_ = 0;
    inStartAttack_ = false;
  }
  SetIsAttacking(inStartAttack_ || !WeaponComponent::IsReady());  // no frame lies between the two phases
}

void PredictableWeaponComponent::PredictableWeaponComponent_OnAttackEnd(WeaponComponent&) {
  started_ = false;
  if (CharacterAnimator()) CharacterAnimator()->ToAttackEnd();
}

void PredictableWeaponComponent::Stop() {
  WeaponComponent::Stop();
  inStartAttack_ = false;
  started_ = false;
  // IsReady refuses while this is above zero, and it no longer counts down once started_ is false,
  // so a stopped wind-up would otherwise leave the weapon unready.
  currentStartActionCountdown_ = 0;
}

}  // namespace Game
