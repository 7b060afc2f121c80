#pragma once

#include "engine/scene/game_object.h"
#include "game/items/hit_target.h"

namespace Game {

class CharacterComponent;
class HealthComponent;
class WeaponComponent;

class ISelectable : public virtual Engine::Referable {
 public:
  virtual Engine::GameObject& Object() const = 0;
  virtual float GetRadius() const = 0;
  virtual bool IsNearlyCircular() const { return true; }
  virtual bool CanBeSelected() const { return false; }
  virtual bool CanBeSelectedBy(const CharacterComponent&, bool /*mustSee*/) const { return false; }

  Engine::Vector3 Position() const { return Object().Transform.Position(); }
};

// What weapons, fighters and the player's hand aim at. It tells its classes and whether it is dead as a hit target.
class ITargetable : public ISelectable, public IHitTarget {
 public:
  virtual HealthComponent* Health() const = 0;  // can be missing; then it counts as dead

  bool IsAnyOf(TargetClass classes) const { return (TargetClasses() & classes) != TargetClass::None; }
};

struct TargetEventArgs {
  Engine::Ref<ITargetable> Target;
  Engine::Ref<WeaponComponent> Weapon;
};

}  // namespace Game
