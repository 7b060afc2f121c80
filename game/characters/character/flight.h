#pragma once

#include "engine/base/handle.h"
#include "engine/base/vectors.h"

namespace Game {

class CharacterComponent;
class ITargetable;

// How a character keeps its distance: from its target, else from the player or ally who is closest to its empty hands.
class Flight {
 public:
  explicit Flight(CharacterComponent& character) : character_(character) {}

  // Set by its template
  float SafeDistanceFromTarget = 5, MaxSafeDistanceFromTarget = 5;
  float SafeDistanceToAddForShooting = 5, CoefSafeDistanceWhenShot = 0.5f;

  float currentSafeDistanceFromTarget = 5;
  void SetBackSafeDistance() { currentSafeDistanceFromTarget = SafeDistanceFromTarget; }
  bool IsSafeFromTarget();
  Engine::Vector3 ToTargetVector() const;
  float ToTargetDistance() const;  // infinite without one
  bool FleeFromTarget(float multiplierSafeDistance);
  bool CheckFleePosition(Engine::Vector3 fleePosition);

 private:
  ITargetable* Threat() const;

  CharacterComponent& character_;
  Engine::Ref<ITargetable> closestTarget_;
};

}  // namespace Game
