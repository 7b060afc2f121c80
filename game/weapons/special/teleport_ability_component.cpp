/*
 * Runs a teleport as two timed phases. The trigger starts Out, and when outTime has run down in
 * the late frame, the holder is warped and In begins; after inTime, Stop puts everything back to
 * None. Until then CanAttack refuses a second teleport.
 */
#include "game/weapons/special/teleport_ability_component.h"

#include "engine/navigation/navigation_agent.h"
#include "engine/scene/frame_loop.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_component.h"

namespace Game {

void TeleportAbilityComponent::OnCreated() {
  WeaponComponent::OnCreated();
  teleportPosition_ = Object().Transform.Position();
}

bool TeleportAbilityComponent::WeaponTriggered(Callback) {
  // The point is looked up before anything starts, so with no navigation mesh near it neither the
  // animation nor the cooldown begins.
  if (!CanAttack() || !TryFindTeleportPosition()) return false;
  StartTeleport();
  StartCooldown();
  return true;
}

bool TeleportAbilityComponent::TryFindTeleportPosition() {
  const auto onMesh = Engine::Navigation::NearestPoint(teleportPosition_, /*radius=*/1);
  if (onMesh) teleportPosition_ = *onMesh;
  return onMesh.has_value();
}

void TeleportAbilityComponent::StartTeleport() {
  if (CharacterAnimator()) CharacterAnimator()->ToEvade();
  currentState_ = State::Out;
  currentTimer_ = outTime;
  SetIsAttacking(true);
}

void TeleportAbilityComponent::OnLateFrame() {
  // Counted before the state is tested, so the cooldown goes on between teleports as well.
  CountCooldown();
  if (currentState_ == State::None) return;
  currentTimer_ -= Engine::Time::Delta();
  if (currentTimer_ <= 0) currentState_ == State::Out ? FinishTeleport() : EndTeleport();
}

void TeleportAbilityComponent::FinishTeleport() {
  if (Character() && Character()->NavMeshAgent) Character()->NavMeshAgent->Warp(teleportPosition_);
  if (CharacterAnimator()) CharacterAnimator()->ToSpawn();
  currentState_ = State::In;
  currentTimer_ = inTime;
}

void TeleportAbilityComponent::Stop() {
  WeaponComponent::Stop();
  // Stopping during Out also cancels the warp, which leaves the holder where he was.
  currentState_ = State::None;
  currentTimer_ = -1;
  SetIsAttacking(false);
}

}  // namespace Game
