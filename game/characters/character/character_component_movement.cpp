#include <algorithm>

#include "engine/navigation/navigation.h"
#include "engine/scene/frame_loop.h"
#include "game/characters/character/character_component.h"
#include "game/characters/controls/character_autoplay_component.h"
#include "game/characters/states/character_state_machine.h"
#include "game/data/records/characters/character_data.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/weapons/behaviours/weapon_component.h"

namespace Game {

bool CharacterComponent::CanMove() const {
  return stateMachine_ && stateMachine_->CanMove() && !isTrapped && !IsDead();
}

bool CharacterComponent::CanRotate() const {
  return stateMachine_ && stateMachine_->CanRotate() && !isTrapped;
}

void CharacterComponent::FaceCharacterToward(Engine::Vector3 direction) {
  direction.y = 0;
  if (length(direction) > 0) Object().Transform.SetRotation(Engine::LookAlong(direction));
}

void CharacterComponent::FaceCharacterInADirection(Engine::Vector3 direction) {
  if (CanRotate()) FaceCharacterToward(direction);
}

void CharacterComponent::FaceCharacterTowardAPosition(Engine::Vector3 position) {
  FaceCharacterInADirection(position - Position());
}

void CharacterComponent::TeleportCharacter(Engine::Vector3 newPosition) {
  if (!NavMeshAgent || !NavMeshAgent->SetDestination(newPosition)) return;
  NavMeshAgent->Warp(newPosition);
  CharacterTeleportedEvent.Raise(*this);
}

void CharacterComponent::TeleportCharacter(const Engine::Transform& newTransform) {
  NavMeshAgent->Warp(newTransform.Position());
  Object().Transform.SetRotation(newTransform.Rotation());
  CharacterTeleportedEvent.Raise(*this);
}

void CharacterComponent::MoveTowardGameObject(Engine::GameObject& target, float speed, float sqrtDistanceFrom) {
  ForcedSpeed = speed;
  TargetToReach = Target{target, target.Transform.Position(), sqrtDistanceFrom};
}

void CharacterComponent::MoveTowardGameObject(Engine::Vector3 target, float speed, float sqrtDistanceFrom) {
  ForcedSpeed = speed;
  TargetToReach = Target{nullptr, target, sqrtDistanceFrom};
}

void CharacterComponent::MoveTowardTarget(ITargetable* target, float speed, float sqrtDistanceFrom) {
  if (target) MoveTowardGameObject(target->Object(), speed, sqrtDistanceFrom);
}

void CharacterComponent::GoToPositionWithMoveTarget(ITargetable* target, float speed, float sqrtDistanceFrom) {
  if (!target) return;
  ForcedSpeed = speed;
  if (const auto point = Engine::Navigation::NearestPoint(target->Position(), /*radius=*/4)) {
    MoveTowardGameObject(*point, speed, sqrtDistanceFrom);
  }
}

void CharacterComponent::ClearHasTarget(bool) {
  if (!TargetToReach) return;
  TargetToReach.reset();
  ForcedSpeed = -1;
  CurrentWeapon = nullptr;
}

void CharacterComponent::TargetReached() {
  if (TargetToReach && bestExit_ && autoplayCmp && TargetToReach->Position() == bestExit_->Transform.Position()) {
    autoplayCmp->SetIsAutoplay(false);
  }
  if (TargetToReach && std::exchange(wantInteractWithObject, false)) {
    if (CurrentInteractTarget()) {
      UseInteract(/*forceInteract=*/true);
    } else if (CurrentConsumableTarget()) {
      UseConsumable();
    }
  }
  CurrentWeapon = HeldWeapon();
  TargetToReach.reset();
  ForcedSpeed = -1;
  TargetReachedEvent.Raise();
}

void CharacterComponent::SetWalkingRealSpeed(bool run) {
  if (Data()) RealSpeed = run ? Data()->RunSpeed() : Data()->WalkSpeed();
}

void CharacterComponent::UpdateRun(bool toggle, bool activatedByCode) {
  constexpr float usualWalkSpeed = 3.2f, usualRunSpeed = 6.7f;
  if (toggle && activatedByCode && IsAutoplay()) autoplayCmp->UpdateAutoplayStatus(Autoplay::Disabled);
  SetRunning(toggle);

  if (!toggle) {
    if (isSprinting_) EndSprint();
    RealSpeed = Data() ? CharacterStats->WalkSpeed() : usualWalkSpeed;
  } else if (isSprinting_) {
    KeepSprinting();
  } else if (CanSprint()) {
    isSprinting_ = true;
    RealSpeed = CharacterStats->SprintSpeed();
  } else {
    RealSpeed = Data() ? CharacterStats->RunSpeed() : usualRunSpeed;
  }
}

void CharacterComponent::SetRunning(bool isRunning) {
  isTryingToSprint_ = isRunning;
  if (std::exchange(isInWalkingState_, !isRunning) == !isRunning) return;
  if (SoundManager* sound = SoundManager::Instance()) sound->startRunning(isRunning, Object());
}

void CharacterComponent::KeepSprinting() {
  if (!stateMachine_ || !stateMachine_->IsMoving()) {
    if (!std::exchange(firstPushWithoutMoving_, false)) return;
    firstPush_ = true;
    return OnSprintEvent.Raise(false);
  }

  if (!UnlimitedStamina) currentStamina_ -= Engine::Time::Delta() * Data()->StaminaDepletionSpeed();
  if (currentStamina_ <= 0) return EndSprint();
  if (!std::exchange(firstPush_, false)) return;
  firstPushWithoutMoving_ = true;
  OnSprintEvent.Raise(true);
}

void CharacterComponent::EndSprint() {
  const bool wasMoving = firstPushWithoutMoving_;
  isSprinting_ = false;
  firstPush_ = firstPushWithoutMoving_ = true;
  staminaRechargeCountdown_ = CanSprint() ? Data()->StaminaRechargeDelay() : Data()->StaminaFullRechargeDelay();
  isStaminaReturning_ = true;
  if (wasMoving) OnSprintEvent.Raise(false);
}

void CharacterComponent::RechargeStamina() {
  const float rested = Data()->SprintStamina();
  if (currentStamina_ >= rested || isSprinting_) {
    staminaRechargeCountdown_ = 0;
    isStaminaReturning_ = false;
  } else if (isTryingToSprint_) {
    return;
  } else if (IsRecharging()) {
    staminaRechargeCountdown_ -= Engine::Time::Delta();
  } else {
    currentStamina_ = std::min(rested, currentStamina_ + Engine::Time::Delta() * Data()->StaminaRechargeSpeed());
  }
}

}  // namespace Game
