#pragma once

#include "engine/scene/game_object.h"

// What all characters ask of those that the computer plays.
namespace Game {

class CategoryData;

// The part of an enemy that notices players. It is a component.
class IAggroSense : public virtual Engine::Referable {
 public:
  virtual bool IsActif() const = 0;
};

// A character that fights the players.
class IEnemy : public virtual Engine::Referable {
 public:
  virtual IAggroSense* AggroSense() const = 0;  // can be missing
  virtual void StartAggro(bool broadcast) = 0;
  virtual void UpdateVisibilityInfo(bool isVisible) = 0;  // the player aims at it, or no longer
  virtual void EndReceiveDamage() = 0;
};

// What steers a member of the party, beside its character.
class IAllyInput : public virtual Engine::Referable {
 public:
  virtual void BecomeAlly(Engine::GameObject* playerToFollow) = 0;
  virtual Engine::GameObject* PositionTarget() const = 0;  // the object that it walks towards
};

// A character that stands in for another player.
class IFakePlayer : public virtual Engine::Referable {
 public:
  virtual void SetWeapon(CategoryData* weaponCategory, int weaponLevel) = 0;  // before it is prepared
};

}  // namespace Game
