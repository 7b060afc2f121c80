/*
 * Moves a character away from its threat when that comes too near. IsSafeFromTarget refreshes the
 * closest target and compares distances, and FleeFromTarget then looks for a reachable point on
 * the far side. Without a threat the distance is endless, which counts as safe.
 */
#include "game/characters/character/flight.h"

#include <algorithm>

#include "engine/navigation/navigation.h"
#include "engine/physics/physics.h"
#include "game/characters/character/character_component.h"
#include "game/characters/targeting/targetable_manager_component.h"

namespace Game {

ITargetable* Flight::Threat() const {
  return character_.CurrentTarget() ? character_.CurrentTarget() : closestTarget_.Get();
}

bool Flight::IsSafeFromTarget() {
  if (TargetableManagerComponent* targets = character_.HeldWeapon() ? nullptr : character_.TargetableManager()) {
    closestTarget_ = targets->GetClosestTargetOfClasses(character_.Position(), TargetClass::Player | TargetClass::Ally);
  }
  return ToTargetDistance() >= currentSafeDistanceFromTarget;
}

Engine::Vector3 Flight::ToTargetVector() const {
  return Threat() ? Threat()->Position() - character_.Position() : Engine::Vector3(0);
}

float Flight::ToTargetDistance() const {
  return Threat() ? length(ToTargetVector()) : Engine::Physics::endless;
}

bool Flight::FleeFromTarget(float multiplierSafeDistance) {
  constexpr float shortestFlight = 1.1f;
  if (!Threat() || IsSafeFromTarget()) return false;
  // Once in flight, it is safe only at the larger distance, so it doesn't stop and start at the
  // edge of the smaller one. SetBackSafeDistance undoes this.
  currentSafeDistanceFromTarget = MaxSafeDistanceFromTarget;

  const float gap = ToTargetDistance();
  // At a gap of zero there is no direction to divide out, so it backs away from where it faces.
  const Engine::Vector3 away = gap > 0 ? -ToTargetVector() / gap : -character_.Object().Transform.Forward();
  // With a safe distance of 5, a multiplier of 1.5 and a gap of 3, it goes 4.5 further. At a gap
  // of 7 only 0.5 would be left, so 1.1 is used.
  const Engine::Vector3 flight = away * std::max(shortestFlight, SafeDistanceFromTarget * multiplierSafeDistance - gap);
  for (const float turn : {0.f, 45.f, -45.f, 90.f, -90.f, 135.f, -135.f}) {
    if (CheckFleePosition(character_.Position() + Engine::FromAngles({0, turn, 0}) * flight)) return true;
  }
  return false;
}

bool Flight::CheckFleePosition(Engine::Vector3 fleePosition) {
  const auto point = Engine::Navigation::NearestPoint(fleePosition, /*radius=*/1);
  if (point) character_.MoveTowardGameObject(*point);
  return point.has_value();
}

}  // namespace Game
