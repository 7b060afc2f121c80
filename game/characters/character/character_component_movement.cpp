/*
 * Decides whether the character may move or turn, places and turns it, and keeps the target it is
 * to walk to. The MoveToward methods don't move it themselves; they only record TargetToReach and
 * ForcedSpeed. A walk ends either in TargetReached, which carries out a pending interaction and
 * raises an event, or in ClearHasTarget, which drops the target without either.
 */
#include "engine/navigation/navigation.h"
#include "engine/navigation/navigation_agent.h"
#include "game/characters/character/character_component.h"
#include "game/characters/controls/character_autoplay_component.h"
#include "game/characters/states/character_state_machine.h"
#include "game/data/records/characters/character_data.h"
#include "game/weapons/behaviours/weapon_component.h"

namespace Game {

// Until the state machine exists, the character can neither move nor turn. Death is tested only
// here, so in CanRotate a dead character's turning is left to the state machine.
bool CharacterComponent::CanMove() const {
  return stateMachine_ && stateMachine_->CanMove() && !isTrapped && !IsDead();
}

bool CharacterComponent::CanRotate() const {
  return stateMachine_ && stateMachine_->CanRotate() && !isTrapped;
}

// Dropping the height keeps the character upright. A direction straight up, such as (0, 5, 0),
// becomes zero and has nothing to face, so the rotation stays as it was.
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
  // SetDestination serves as the test: if it refuses the position, there is neither a warp nor an
  // event.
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
  // The position is stored beside the object as a fallback: Target::Position follows the object
  // while it exists and then returns this point.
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
  // The walk goes to a fixed point on the navigation mesh, so unlike MoveTowardTarget it doesn't
  // follow a target that moves on. With no point within the radius, TargetToReach is left as it
  // was.
  if (const auto point = Engine::Navigation::NearestPoint(target->Position(), /*radius=*/4)) {
    MoveTowardGameObject(*point, speed, sqrtDistanceFrom);
  }
}

void CharacterComponent::ClearHasTarget(bool) {
  if (!TargetToReach) return;
  TargetToReach.reset();
  ForcedSpeed = ownSpeed;
  CurrentWeapon = nullptr;
}

// The wish to interact is used up by the exchange, so it counts for one arrival only. The event
// comes last, after the target and speed are reset, so a handler can set the next target without
// having it wiped here.
void CharacterComponent::TargetReached() {
  if (autoplayCmp && WayOut.IsTaken()) autoplayCmp->SetIsAutoplay(false);
  if (TargetToReach && std::exchange(wantInteractWithObject, false)) {
    if (CurrentInteractTarget()) {
      UseInteract(/*forceInteract=*/true);
    } else if (CurrentConsumableTarget()) {
      UseConsumable();
    }
  }
  CurrentWeapon = HeldWeapon();
  TargetToReach.reset();
  ForcedSpeed = ownSpeed;
  TargetReachedEvent.Raise();
}

void CharacterComponent::SetWalkingRealSpeed(bool run) {
  // Without data the previous RealSpeed stays in force.
  if (Data()) RealSpeed = run ? Data()->RunSpeed() : Data()->WalkSpeed();
}

void CharacterComponent::UpdateRun(bool toggle, bool activatedByCode) {
  if (toggle && activatedByCode && IsAutoplay()) autoplayCmp->UpdateAutoplayStatus(Autoplay::Disabled);
  sprinter_.Update(toggle);
}

}  // namespace Game
