/*
 * Three read-only interfaces through which behaviour code gets its numbers for walking, aggression
 * and patrolling. Each inherits Engine::Referable virtually, so an object that implements several
 * of them still holds a single Referable base.
 */
#pragma once

#include "game/data/item_contracts.h"

namespace Game {

// What the behaviour of characters asks about them.

class IWalkingSpeed : public virtual Engine::Referable {
 public:
  virtual float WalkSpeed() const = 0;
  virtual float RunSpeed() const = 0;
  virtual float BaseAnimWalkSpeed() const = 0;
  virtual float BaseAnimRunSpeed() const = 0;
  virtual float SpeedTransitionTime() const = 0;
};

class IAggroable : public virtual Engine::Referable {
 public:
  virtual float AggroRange() const = 0;
  virtual float AggroMultiplier() const = 0;
  virtual float BroadcastAggroRange() const = 0;
};

class IPatrol : public virtual Engine::Referable {
 public:
  virtual float MaxPatrolMultiplier() const = 0;
  virtual float MinPatrolMultiplier() const = 0;
  virtual float DifferentPatrolSpeed() const = 0;
};

}  // namespace Game
