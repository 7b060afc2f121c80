/*
 * Fits the speed of animation clips to the character's stats and weapons by setting two
 * multipliers on the animator. The character is looked up above the animator when a state is
 * entered, and kept. The multiplier for actions is set on entry only, so a weapon changed during
 * the state doesn't alter it, while the one for walking and running is set again in each frame.
 */
#include "game/characters/animation/character_state_speed_scaler_script.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/animator.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/character_stats_component.h"
#include "game/data/records/characters/character_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/weapons/behaviours/weapon_component.h"

namespace Game {

void CharacterStateSpeedScalerScript::OnStateEnter(Engine::Animator& animator, const Engine::AnimatorStateInfo& state) {
  if (!character_) character_ = animator.Object().GetAbove<CharacterComponent>();
  if (!character_) return;
  ScaleAction(animator, state.Length * state.SpeedMultiplier);
  ScaleMove(animator);
}

void CharacterStateSpeedScalerScript::OnStateFrame(Engine::Animator& animator, const Engine::AnimatorStateInfo&) {
  if (character_) ScaleMove(animator);
}

void CharacterStateSpeedScalerScript::ScaleAction(Engine::Animator& animator, float clipSeconds) const {
  const WeaponComponent* weapon = character_->HeldWeapon();
  if (type_ == ActionType::FLINCH) {
    // A flinch lasts as long as the weapon that caused it says, not the one held.
    weapon = character_->LastDamageInflictor ? character_->LastDamageInflictor->Get<WeaponComponent>() : nullptr;
  }
  if (!weapon || !weapon->WeaponStats()) return;

  // A multiplier of 0 would hold the clip for ever.
  const auto lastFor = [&](float seconds) {
    // A clip of 1.2 s that should last 0.8 s gets 1.5. An attack speed of 0 makes the wanted time
    // infinite, which falls back to 1.
    animator.SetFloat("AnimationSpeedMultiplier", seconds > 0 && std::isfinite(seconds) ? clipSeconds / seconds : 1);
  };
  if (type_ == ActionType::RELOAD) lastFor(weapon->WeaponData()->ReloadTime());
  if (type_ == ActionType::SHOOT) lastFor(1 / weapon->WeaponStats()->AttackSpeed());
  if (type_ == ActionType::FLINCH) lastFor(weapon->WeaponStats()->StunnedTime());
}

void CharacterStateSpeedScalerScript::ScaleMove(Engine::Animator& animator) const {
  if (type_ != ActionType::WALK && type_ != ActionType::RUN) return;
  const CharacterData* data = character_->Data();
  if (!data) return;
  const bool isWalk = type_ == ActionType::WALK;
  const float speed = isWalk ? character_->CharacterStats->WalkSpeed() : character_->CharacterStats->RunSpeed();
  const float ofClip = isWalk ? data->BaseAnimWalkSpeed() : data->BaseAnimRunSpeed();
  // A speed of 6 with a clip made for 4 asks for 1.5 and gets 1.2. A clip speed of 0 isn't divided
  // by and gives 1.
  animator.SetFloat("AnimationMoveSpeedMultiplier", std::clamp(ofClip > 0 ? speed / ofClip : 1, 0.8f, 1.2f));
}

}  // namespace Game
