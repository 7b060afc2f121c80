/*
 * Moves a character through its navigation agent, either by straight steps or along a path that
 * the agent finds. Update chooses between the two each time from TargetToReach and forceMovement,
 * once ChoosePace has given the speed. A path walk goes through FollowPath, which asks
 * ArriveIfNear first and StopWhereWayEnds after it; both end the walk by clearing the path and
 * calling TargetReached. Update uses the agent without asking for it, so it relies on ShouldEnter
 * having found one.
 */
#include "game/characters/states/locomotion_state.h"

#include <algorithm>

#include "engine/navigation/navigation_agent.h"
#include "engine/render/cameras/camera.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/character_stats_component.h"
#include "game/characters/controls/base_controls_component.h"
#include "game/core/vectors/vector3_ext.h"

namespace Game {

LocomotionState::LocomotionState(CharacterComponent& character)
    : CharacterState(character), controls_(character.Object().Get<BaseControlsComponent>()) {}

bool LocomotionState::HasInput() const {
  return controls_ && controls_->MoveInput() != Engine::Vector2(0);
}

bool LocomotionState::ShouldEnter() const {
  const bool hasTarget = character_.TargetToReach.has_value();
  // A forced walk needs a target and input together, so it pauses when the player lets go;
  // otherwise either of them is enough.
  const bool wantsToMove = character_.forceMovement ? hasTarget && HasInput() : hasTarget || HasInput();
  return wantsToMove && character_.NavMeshAgent && (character_.CanMove() || character_.CanRotate());
}

void LocomotionState::OnEnter() {
  // Read anew at each start, so speeds that change during a walk count from the next one.
  if (character_.CharacterStats) {
    walkSpeed_ = character_.CharacterStats->WalkSpeed();
    runSpeed_ = character_.CharacterStats->RunSpeed();
  }
  character_.IsMoving = true;
  standingSeconds_ = 0;
  if (Animator()) Animator()->ToWalk();
}

void LocomotionState::Update(float seconds) {
  CharacterState::Update(seconds);
  if (isDone_) return;
  Engine::NavigationAgent& agent = *character_.NavMeshAgent;
  // ShouldEnter also lets in a character that can only rotate, and that one must not glide along.
  if (!character_.CanMove()) {
    agent.Speed = 0;
    return;
  }

  agent.Speed = ChoosePace();
  agent.StoppingDistance = 0.01f;
  if (!character_.TargetToReach) {
    agent.ResetPath();  // of a target that was given up
    Step(DirectionOfInput(), agent.Speed * seconds);
  } else if (!character_.forceMovement) {
    FollowPath(seconds);
  } else if (!ArriveIfNear()) {
    Step(character_.TargetToReach->Position() - character_.Position(), agent.Speed * seconds);
  }
}

float LocomotionState::ChoosePace() const {
  const float wanted = character_.ForcedSpeed > 0 ? character_.ForcedSpeed : character_.RealSpeed;
  if (!Animator() || !Animator()->HasRelativeForwardSpeed()) return wanted;
  const float speed = std::max(wanted, walkSpeed_);
  // With a walk of 2 and a run of 6, a wanted 4 gives 0.5, and a wanted 1 is lifted to 2 and gives
  // 0. Equal speeds would divide by zero.
  Animator()->SetRelativeForwardSpeed(runSpeed_ == walkSpeed_ ? 0 : (speed - walkSpeed_) / (runSpeed_ - walkSpeed_));
  return speed;
}

// Only the camera's heading counts: its tilt would bend every way towards the sides.
Engine::Vector3 LocomotionState::DirectionOfInput() const {
  const Engine::Camera* camera = Engine::Camera::Main();
  const Engine::Quaternion view = camera ? camera->Object().Transform.Rotation() : Engine::noRotation;
  const Engine::Vector3 right = view * Engine::Vector3(1, 0, 0);
  const Engine::Vector2 input = controls_->MoveInput();
  // Forward is the right vector turned by a quarter on the ground. For a right of (1, 0, 0), an
  // input of (0, 1) becomes (0, 0, 1).
  return {input.x * right.x - input.y * right.z, 0, input.x * right.z + input.y * right.x};
}

void LocomotionState::Step(Engine::Vector3 direction, float distance) const {
  // A zero vector has no direction to normalize or to face.
  if (length(direction) == 0) return;
  character_.NavMeshAgent->Move(normalize(direction) * distance);
  character_.FaceCharacterInADirection(direction);
}

void LocomotionState::FollowPath(float seconds) {
  constexpr float worthANewPath = 0.25f;  // a crowd that chases somebody would search in every frame
  const Engine::Vector3 goal = character_.TargetToReach->Position();
  // Measured from the goal last handed over, not from the last frame, so small moves add up until
  // they are worth a search.
  if (!character_.NavMeshAgent->HasPath() || distance(goal, destination_) > worthANewPath) {
    destination_ = goal;
    character_.NavMeshAgent->SetDestination(goal);
  }
  if (!ArriveIfNear()) StopWhereWayEnds(seconds);
}

// What lies on a rock is on no path. Who has tapped it tries from below, and has his hands free again.
void LocomotionState::StopWhereWayEnds(float seconds) {
  constexpr float slowest = 0.2f, patience = 0.4f;
  const bool stands = character_.wantInteractWithObject && length(character_.NavMeshAgent->Velocity()) < slowest;
  // One frame at speed starts the count again. With frames of 0.25 s, the second standing one
  // makes 0.5 and ends the walk.
  standingSeconds_ = stands ? standingSeconds_ + seconds : 0;
  if (standingSeconds_ < patience) return;
  standingSeconds_ = 0;
  character_.NavMeshAgent->ResetPath();
  character_.TargetReached();
}

bool LocomotionState::ArriveIfNear() const {
  constexpr float distanceTargetOkay = 1;
  const CharacterComponent::Target& target = *character_.TargetToReach;
  const float squared = Vector3Ext::DistanceSq(character_.Position(), target.Position());
  // Compared with a squared distance: a sqrtDistanceFrom of 3 makes the limit 4, so he arrives
  // once he is closer than 2.
  if (squared >= distanceTargetOkay + target.sqrtDistanceFrom) return false;
  character_.NavMeshAgent->ResetPath();
  character_.TargetReached();
  return true;
}

void LocomotionState::OnExit() {
  Engine::NavigationAgent* agent = character_.NavMeshAgent.Get();
  // Leaving a forced walk reports no arrival; there only ArriveIfNear does.
  if (agent && agent->IsEnabled() && !character_.forceMovement) {
    agent->Stop();
    agent->ResetPath();
    character_.TargetReached();
  }
  character_.IsMoving = false;
  if (Animator() && !character_.IsDead() && !character_.IsReceivingDamage) Animator()->ToIdle();
}

}  // namespace Game
