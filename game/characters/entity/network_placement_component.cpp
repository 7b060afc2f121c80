/*
 * The owner writes its position and heading into the stream, and a copy glides there over the next
 * frames. Each state read replaces the gap still to cover and enables the component, which
 * switches itself off once the time is used up.
 */
#include "game/characters/entity/network_placement_component.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/frame_loop.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/character_stats_component.h"

namespace Game {

static constexpr float secondsBetweenStates = 0.1f;

void NetworkPlacementComponent::OnCreated() {
  character_ = Object().Get<CharacterComponent>();
  SetEnabled(false);  // until there is news
}

void NetworkPlacementComponent::OnSerializeState(Engine::StateStream& stream) {
  if (stream.IsWriting()) {
    stream.Write(Object().Transform.Position());
    stream.Write(Engine::ToAngles(Object().Transform.Rotation()).y);
    return;
  }
  const auto position = stream.Read<Engine::Vector3>();
  const auto heading = stream.Read<float>();
  // A state with an infinite or undefined number is dropped, as it would spoil the transform for
  // good.
  if (std::isfinite(length(position)) && std::isfinite(heading)) Follow(position, heading);
}

void NetworkPlacementComponent::Follow(Engine::Vector3 position, float heading) {
  constexpr float longestGlide = 4;
  // Farther than this it jumps, and the gap below is measured from the new place.
  if (distance(position, character_->Position()) > longestGlide) Object().Transform.SetPosition(position);
  gap_ = position - character_->Position();
  rotation_ = Engine::FromAngles({0, heading, 0});
  secondsLeft_ = 1.5f * secondsBetweenStates;  // so that it doesn't stop when the next news is a little late
  SetEnabled(true);

  // The first state has no predecessor and counts as standing still. After that, 0.5 between two
  // states means a speed of 5.
  ShowPace(distance(position, lastPosition_.value_or(position)) / secondsBetweenStates);
  lastPosition_ = position;
}

// A copy that nothing steers, as an enemy's, would slide.
void NetworkPlacementComponent::ShowPace(float speed) {
  constexpr float slowestWalk = 0.2f;
  CharacterAnimatorComponent* animator = character_->CharacterAnimator();
  // Cleared before the early return, so that a character that has begun to move by itself isn't
  // sent to idle later.
  const bool wasShownWalking = std::exchange(isShownWalking_, false);
  if (!animator || !character_->CharacterStats || character_->IsMoving || character_->Controls) return;

  const CharacterStatsComponent& stats = *character_->CharacterStats;
  isShownWalking_ = speed > slowestWalk && !character_->IsDead();
  if (isShownWalking_) {
    animator->ToMove(speed > (stats.WalkSpeed() + stats.RunSpeed()) / 2 ? 1 : 0);
  } else if (wasShownWalking) {
    animator->ToIdle();
  }
}

void NetworkPlacementComponent::OnFrame() {
  if (secondsLeft_ <= 0 || character_->IsMine()) return SetEnabled(false);
  // The share grows as the time shrinks, which keeps the speed even: with 0.15 s left and frames
  // of 0.03 s it takes 1/5 of the gap, then 1/4 of the rest. The cap keeps the last step from
  // overshooting.
  const float share = std::min(1.f, Engine::Time::Delta() / secondsLeft_);
  const Engine::Vector3 step = gap_ * share;
  gap_ -= step;
  secondsLeft_ -= Engine::Time::Delta();

  Engine::Transform& transform = Object().Transform;
  transform.SetPosition(transform.Position() + step);
  transform.SetRotation(slerp(transform.Rotation(), rotation_, share));
}

}  // namespace Game
