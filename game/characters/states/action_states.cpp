/*
 * Carries out the states in which a character acts, from attacking to idling. Each is entered
 * because of a flag or question on the character, and entering mostly starts an animation or an
 * action. The attack also works from frame to frame, turning and stepping before it starts its
 * swing. The emoji and the aggro last as long as their animation, and clear the flag that called
 * them when they are left.
 */
#include "game/characters/states/action_states.h"

#include <algorithm>

#include "engine/navigation/navigation_agent.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/character_stats_component.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"
#include "game/weapons/projectiles/projectile_character_weapon_component.h"

namespace Game {

bool AttackState::ShouldEnter() const {
  return character_.IsAttacking();
}

bool AttackState::CanMove() const {
  const WeaponComponent* weapon = character_.HeldWeapon();
  // Without a weapon in hand an attacking character can neither move nor turn.
  return weapon && weapon->CanMove();
}

bool AttackState::CanRotate() const {
  const WeaponComponent* weapon = character_.HeldWeapon();
  return weapon && weapon->CanRotate();
}

void AttackState::OnEnter() {
  isFirstUpdate_ = true;
  // The allowance is for the whole stay in this state: going on attacking doesn't renew it,
  // entering again does.
  stepLeft_ = armsLength;
}

void AttackState::Update(float seconds) {
  CharacterState::Update(seconds);
  WeaponComponent* weapon = character_.HeldWeapon();
  if (!weapon) return;
  // A weapon that forbids turning gets no target here, which rules out the step as well.
  if (const ITargetable* target = CanRotate() ? weapon->GetCurrentTarget() : nullptr) {
    character_.FaceCharacterToward(target->Position() - character_.Position());
    StepTowards(*target, seconds);
  }
  // Comes after the turn, so the swing starts toward the target. A frame without a weapon returns
  // earlier and leaves the flag set, so the animation waits for one.
  if (std::exchange(isFirstUpdate_, false)) StartAnimation();
}

// The player can't walk while he swings. Pushed out of his own reach, he would go on beating the air.
void AttackState::StepTowards(const ITargetable& target, float seconds) {
  // Update has made sure that there is a weapon.
  const WeaponComponent& weapon = *character_.HeldWeapon();
  const bool isInHisHand = weapon.WeaponData() && weapon.WeaponData()->WeaponCategory() == WeaponCategory::Melee;
  if (!character_.IsMainCharacter() || !isInHisHand || weapon.IsCloseEnough(&target)) return;
  if (!character_.NavMeshAgent || !character_.CharacterStats || character_.isTrapped) return;
  Engine::Vector3 way = target.Position() - character_.Position();
  // Only the distance over the ground counts, and the step stays level.
  way.y = 0;
  // At a RunSpeed of 5 and frames of 0.02 seconds a step is 0.1, so ten frames use up an
  // armsLength of 1.
  const float step = std::min(character_.CharacterStats->RunSpeed() * seconds, stepLeft_);
  // Keeps him from stepping past the target, and keeps a way of length 0 from being normalized.
  if (length(way) <= step) return;
  stepLeft_ -= step;
  character_.NavMeshAgent->Move(normalize(way) * step);
}

void AttackState::StartAnimation() const {
  const WeaponComponent& weapon = *character_.HeldWeapon();
  const WeaponData* record = weapon.WeaponData();
  if (!record || !Animator()) return;
  // Gathering leaves before the attack sound is played.
  if (record->WeaponCategory() == WeaponCategory::Gather) return Animator()->ToGather();
  if (weapon.Loop || dynamic_cast<const ProjectileCharacterWeaponComponent*>(&weapon)) return;  // these start their own
  PlaySound(record->SFX_Attack(), character_.Object());
  Animator()->ToAttack();
}

void AttackState::OnExit() {
  if (WeaponComponent* weapon = character_.HeldWeapon()) weapon->ResetLooping();
  if (Animator()) Animator()->ToAttackEnd();
}

bool UsingConsumableState::ShouldEnter() const {
  return character_.IsUsingConsumable();
}

void UsingConsumableState::OnEnter() {
  character_.ConsumableManager->UseConsumable();
}

bool EmojiState::ShouldEnter() const {
  return character_.IsEmoji;
}

void EmojiState::OnEnter() {
  hasAnimatorHeard_ = false;
  if (Animator()) Animator()->ToEmoji(static_cast<float>(character_.currentEmoji));
}

void EmojiState::Update(float) {
  constexpr double nearlyOver = 0.8;
  // The first update only notes that the animator gets its turn. If the animation before stood at
  // 0.9, reading it now would end the emoji at once.
  if (!std::exchange(hasAnimatorHeard_, true)) return;
  isDone_ = !Animator() || !Animator()->Animator || Animator()->Animator->CurrentState().NormalizedTime > nearlyOver;
}

void EmojiState::OnExit() {
  // Left set, the flag would have the emoji entered again. This also runs when another state cuts
  // it short.
  character_.IsEmoji = false;
  character_.currentEmoji = EmojiType::None;
}

bool ReloadState::ShouldEnter() const {
  return character_.IsReloading();
}

bool AggroState::ShouldEnter() const {
  return character_.IsAggroing;
}

void AggroState::OnEnter() {
  // HasAggro outlasts this state, while IsAggroing is cleared on leaving it.
  character_.HasAggro = true;
  // With no animator, the event that ends the state would never come, so it is over from the
  // start.
  aggroIsDone_ = !Animator() || !Animator()->Animator;
  if (aggroIsDone_) return;
  Animator()->ToAggro();
  Animator()->OnAggroOver.Subscribe<&AggroState::OnAggroOver>(*this);
}

void AggroState::OnExit() {
  SetOutlinesEnabled(true);
  character_.IsAggroing = false;
  if (Animator()) Animator()->OnAggroOver.Unsubscribe<&AggroState::OnAggroOver>(*this);
}

bool PatrolState::ShouldEnter() const {
  return character_.IsPatroling;
}

bool IdleState::ShouldEnter() const {
  return character_.IsIdle;
}

void IdleState::OnEnter() {
  if (Animator()) Animator()->ToIdle();
}

}  // namespace Game
