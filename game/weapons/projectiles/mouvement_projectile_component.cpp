/*
 * Moves an object from one point to another in a given time. move() starts the flight, or starts
 * it afresh, and OnFrame() carries it on until stop() reports the end.
 */
#include "game/weapons/projectiles/mouvement_projectile_component.h"

#include <cmath>
#include <numbers>

#include "engine/scene/frame_loop.h"

namespace Game {

void MouvementProjectileComponent::move(Engine::Vector3 startPos, Engine::Vector3 endPos, float timeMove) {
  startPosition_ = startPos;
  directionProjectile_ = endPos - startPos;
  timeMovement_ = timeMove;
  time_ = 0;
  Object().Transform.SetPosition(startPos);
  Object().SetActive(true);
  isMoving_ = true;
}

void MouvementProjectileComponent::OnFrame() {
  if (!isMoving_) return;
  if (time_ > timeMovement_) return stop();
  // A time of zero counts as the whole way, which avoids dividing by zero.
  const float share = timeMovement_ > 0 ? time_ / timeMovement_ : 1;
  const float height = std::sin(share * std::numbers::pi_v<float>);
  // Halfway, share is 0.5 and the sine is 1, so the object is one unit above the line; at both
  // ends it is on the line.
  Object().Transform.SetPosition(startPosition_ + directionProjectile_ * share + Engine::up * height);
  time_ += Engine::Time::Delta();
}

void MouvementProjectileComponent::stop() {
  if (DisableAtStop) Object().SetActive(false);
  isMoving_ = false;
  OnEndMovement.Raise();
  if (DestroyAtStop) Engine::Destroy(Object());
}

}  // namespace Game
