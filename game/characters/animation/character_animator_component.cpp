/*
 * Turns what the game wants of a character into parameters and triggers of its animator, and the
 * named events of its clips back into game events. Init takes the animator and the source of clip
 * events from the loaded visual; until it has run, OnFrame does nothing. Clip events come in
 * through OnAnimationTrigger, which also ends the character's reviving and spawning. Most
 * operations go through the small setters at the end, while the aim and the return of the lateral
 * angle take several frames and are driven by OnFrame.
 */
#include "game/characters/animation/character_animator_component.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/base/random.h"
#include "engine/scene/frame_loop.h"
#include "game/characters/animation/animator_event.h"
#include "game/characters/character/character_component.h"
#include "game/weapons/visuals/visual_character_loader_component.h"

namespace Game {

static constexpr Engine::AnimatorParameterId forwardParameter = "RelativeForwardSpeed";
static constexpr Engine::AnimatorParameterId lateralParameter = "RelativeLateralSpeed";

using ClipEvent = std::pair<std::string_view, Engine::Event<> CharacterAnimatorComponent::*>;
// Names must match exactly, capitals included. The table holds only events without an argument;
// those that carry a foot or a bool are raised by hand in OnAnimationTrigger.
static constexpr ClipEvent clipEvents[] = {
    {"aggroEnd", &CharacterAnimatorComponent::OnAggroOver},
    {"backpackEnd", &CharacterAnimatorComponent::OnBackpackOver},
    {"ropeStartEnd", &CharacterAnimatorComponent::OnRopeStartOver},
    {"ropeEndEnd", &CharacterAnimatorComponent::OnRopeEndOver},
    {"reviveEnd", &CharacterAnimatorComponent::OnReviveOver},
    {"shovelEnd", &CharacterAnimatorComponent::OnShovelOver},
    {"torchEnd", &CharacterAnimatorComponent::OnTorchOver},
    {"throwEnd", &CharacterAnimatorComponent::OnThrowOver},
    {"attachItem", &CharacterAnimatorComponent::OnAttachStart},
    {"detachItem", &CharacterAnimatorComponent::OnAttachOver},
    {"hitEnd", &CharacterAnimatorComponent::OnHitOver},
    {"reloadEnd", &CharacterAnimatorComponent::OnReloadOver},
    {"LoopShovel", &CharacterAnimatorComponent::OnLoopShovel},
    {"spawnEnd", &CharacterAnimatorComponent::OnSpawnOver},
    {"toHit", &CharacterAnimatorComponent::OnDamageEvent},
    {"ArmDestroy", &CharacterAnimatorComponent::OnDestroyArmBoss},
};

void CharacterAnimatorComponent::OnCreated() {
  character_ = Object().Get<CharacterComponent>();
}

void CharacterAnimatorComponent::OnEnabled() {
  // Runs at each enabling, so a character that is still spawning starts its spawn clip again.
  if (character_ && character_->IsSpawning) ToSpawn();
}

void CharacterAnimatorComponent::Init() {
  // Without a character or a visual, Animator and EventsAnimator keep what was set before.
  if (VisualCharacterLoaderComponent* visual = character_ ? character_->VisualCharacter() : nullptr) {
    Animator = visual->Animator;
    EventsAnimator = visual->AnimatorEvents;
    visual->Hide();
  }
  if (EventsAnimator) {
    EventsAnimator->AnimationTrigger.Subscribe<&CharacterAnimatorComponent::OnAnimationTrigger>(*this);
  }
  isReloading_ = false;
  // Has to follow the choice of Animator, since the weapon's animation numbers are written into
  // it.
  if (character_) SwitchWeapon(character_->HeldWeapon());
  isInitialized_ = true;
}

void CharacterAnimatorComponent::OnAnimationTrigger(const std::string& name) {
  if (name == "footstep_l") return OnFootEvent.Raise(Foot::Left);
  if (name == "footstep_r") return OnFootEvent.Raise(Foot::Right);
  if (name == "endAttackBoss") return OnAttackBoss.Raise(false);
  // A name that isn't in the table raises nothing here. One that is can still have a further
  // effect below.
  const auto known = std::ranges::find(clipEvents, name, &ClipEvent::first);
  if (known != std::end(clipEvents)) (this->*known->second).Raise();

  // The flags fall after the event was raised, so a listener to OnReviveOver or OnSpawnOver still
  // finds them as they were.
  if (!character_) return;
  if (name == "reviveEnd") character_->IsReviving = false;
  if (name == "spawnEnd") {
    character_->IsSpawning = false;
    spawnID_.reset();
  }
}

void CharacterAnimatorComponent::OnFrame() {
  if (!isInitialized_ || !Animator) return;
  if (isChangingAiming_) BlendAim();
  // Reading the request also clears it, so the angle stops turning as soon as nobody asks again.
  if (std::exchange(ResetLateralSpeed, false)) DecayLateralSpeed();
}

// Turns the angle back to 0 a step at a time. At 360 degrees a second and a frame of 0.02 s the
// step is 7.2: 350 becomes 357.2, then 364.4, which has left the circle and so becomes 0. From 5
// it would reach -2.2, which becomes 0 as well.
void CharacterAnimatorComponent::DecayLateralSpeed() {
  const float angle = Animator->GetFloat(lateralParameter);
  if (angle <= 0) return;
  // The short way round: from a little to the left, the body would else turn a whole circle.
  const float step = lateralAngleResetSpeed * Engine::Time::Delta();
  const float turned = angle > 180 ? angle + step : angle - step;
  // Forced, or the threshold of 0.1 degrees could swallow a small last step and leave the angle
  // just beside 0.
  SetRelativeLateralSpeed(turned > 0 && turned < 360 ? turned : 0, /*force=*/true);
}

void CharacterAnimatorComponent::ToIdle() {
  SetBool("Walking", false);
  SetFloat("isWalking", 0);
}

// Walking and isWalking say the same, once as a bool and once as a number, so they change
// together; ToIdle clears both.
void CharacterAnimatorComponent::ToMove(int state) {
  SetBool("Walking", true);
  SetFloat("isWalking", 1);
  SetRelativeForwardSpeed(static_cast<float>(state));
}

void CharacterAnimatorComponent::SetRelativeForwardSpeed(float speed) {
  // 1.3 and 5 both become 2. With 0.5, or a number below 0, the last speed is kept and written
  // again.
  if (speed > 1) currentRelativeForwardSpeed_ = 2;
  if (speed == 0 || speed == 1) currentRelativeForwardSpeed_ = speed;
  SetFloat(forwardParameter, currentRelativeForwardSpeed_);
}

void CharacterAnimatorComponent::SetRelativeLateralSpeed(float degrees, bool force) {
  // Compared with the last angle written, not the last one asked for, so slow turning isn't lost:
  // after 10, 10.06 is dropped, but 10.12 is written.
  if (!force && std::abs(degrees - lastRelativeLateralSpeed_) <= 0.1f) return;
  lastRelativeLateralSpeed_ = degrees;
  SetFloat(lateralParameter, degrees);
}

void CharacterAnimatorComponent::toStartCrossing(int direction) {
  SetInteger("RopeDirection", direction);
  Trigger("toRopeStart");
}

void CharacterAnimatorComponent::toEndCrossing(int direction) {
  SetInteger("RopeDirection", direction);
  Trigger("toRopeEnd");
}

void CharacterAnimatorComponent::ToGather() {
  OnAnimationGather.Raise();
  Trigger("toGather");
}

void CharacterAnimatorComponent::StartAnimDestroyArm(float armIndex) {
  ChoseArmForAttack(armIndex);
  Trigger("toArmReaction");
}

void CharacterAnimatorComponent::InitializeSpawn(float spawnId) {
  // Needs Animator to be set already: without it HasSpawnerId is false and the number is dropped.
  if (HasSpawnerId()) spawnID_ = spawnId;
}

void CharacterAnimatorComponent::ToSpawn() {
  // The number goes in before the trigger, so that the state it starts finds it. Once spawnEnd has
  // cleared it, a later spawn leaves SpawnerID as it is.
  if (spawnID_) SetFloat("SpawnerID", *spawnID_);
  Trigger("toSpawn");
  if (character_ && character_->VisualCharacter()) character_->VisualCharacter()->Show();
}

void CharacterAnimatorComponent::ToReceiveDamage(int animationSubId) {
  SetFloat("Random", Engine::Random::Shared().Fraction(0, 1));
  SetFloat("WeaponEquippedType", static_cast<float>(animationSubId));
  Trigger("toHit");
}

void CharacterAnimatorComponent::ToReact(int reactionID) {
  SetFloat("ReactID", static_cast<float>(reactionID));
  Trigger("toReact");
}

void CharacterAnimatorComponent::ToDeath() {
  hasRisen_ = false;
  SetFloat("Random1", Engine::Random::Shared().Fraction(0, 1));
  Trigger("toDeath");
  // Drops a hit or a revival that was asked for but not yet played, so that neither follows the
  // death.
  ResetTrigger("toHit");
  ResetTrigger("toRevive");
  ToIdle();  // or it would get up walking
}

void CharacterAnimatorComponent::ToRevive() {
  // True from the request on, not from the end of the clip; the character's IsReviving falls only
  // with reviveEnd.
  hasRisen_ = true;
  Trigger("toRevive");
}

void CharacterAnimatorComponent::ToEmoji(float id) {
  SetFloat("EmojisID", id);
  Trigger("toEmojis");
}

void CharacterAnimatorComponent::ToStartConsume(std::string_view id) {
  // Any id but these two is played as something taken from the backpack.
  Trigger(id == "shovel" ? "toShovel" : id == "torch" ? "toTorch" : "toBackPack");
}

void CharacterAnimatorComponent::ToEndConsume(std::string_view id) {
  // The torch has a start of its own but no end: it ends like the backpack.
  Trigger(id == "shovel" ? "toShovelEnd" : "toBackPackEnd");
}

void CharacterAnimatorComponent::StartAnimation(std::string_view trigger, std::string_view parameter, int valueInt,
                                                float valueFloat) {
  if (trigger.empty()) return;
  // 0 still counts as a whole number. As anything below it selects valueFloat, no negative whole
  // number can be sent.
  if (!parameter.empty()) valueInt >= 0 ? SetInteger(parameter, valueInt) : SetFloat(parameter, valueFloat);
  Trigger(trigger);
}

void CharacterAnimatorComponent::Trigger(Engine::AnimatorParameterId id) {
  if (Animator) Animator->SetTrigger(id);
}

// Keeps the figure and its weapon in step. SwitchWeapon chooses WeaponAnimator, and a weapon
// without one leaves the figure to play alone.
void CharacterAnimatorComponent::TriggerWithWeapon(Engine::AnimatorParameterId id) {
  Trigger(id);
  if (WeaponAnimator) WeaponAnimator->SetTrigger(id);
}

void CharacterAnimatorComponent::ResetTrigger(Engine::AnimatorParameterId id) {
  if (Animator) Animator->ResetTrigger(id);
}

void CharacterAnimatorComponent::SetFloat(Engine::AnimatorParameterId id, float value) {
  if (Animator) Animator->SetFloat(id, value);
}

void CharacterAnimatorComponent::SetInteger(Engine::AnimatorParameterId id, int value) {
  if (Animator) Animator->SetInteger(id, value);
}

void CharacterAnimatorComponent::SetBool(Engine::AnimatorParameterId id, bool value) {
  if (Animator) Animator->SetBool(id, value);
}

}  // namespace Game
