/*
 * Sets the animator's speed parameter on entering a state, from the clip's length and the weapon's
 * record.
 */
#include "game/weapons/effects/weapon_state_speed_scaler_script.h"

#include "engine/animation/animator.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/weapons/behaviours/weapon_component.h"

namespace Game {

void WeaponStateSpeedScalerScript::OnStateEnter(Engine::Animator& animator, const Engine::AnimatorStateInfo& state) {
  if (!currentWeapon_) currentWeapon_ = animator.Object().GetAbove<WeaponComponent>();
  const WeaponData* record = currentWeapon_ ? currentWeapon_->WeaponData() : nullptr;
  if (!record) return;
  // A length of 0.5 at a multiplier of 2 gives 1 second. Two attacks a second then set 2, and a
  // reload of 4 seconds sets 0.25.
  const float clipSeconds = state.Length * state.SpeedMultiplier;
  if (type_ == ActionType::SHOOT) {
    animator.SetFloat("AnimationSpeedMultiplier", clipSeconds * record->AttackSpeed());
  } else if (record->ReloadTime() > 0) {
    animator.SetFloat("AnimationSpeedMultiplier", clipSeconds / record->ReloadTime());
  }
}

}  // namespace Game
