/*
 * Splits what a weapon or similar item can do into small interfaces, so that code can ask for
 * damage, healing, range or ammunition without knowing the concrete class. They inherit their base
 * virtually: a class that implements several of them has a single Referable, and converting to it
 * stays unambiguous.
 */
#pragma once

#include "game/data/enumerations/weapon_enumerations.h"
#include "game/data/item_contracts.h"

namespace Game {

// What weapons, tools, consumables and the buildings that defend the base have in common.

class IDamage : public virtual Engine::Referable {
 public:
  virtual float Damage() const = 0;
  virtual float ZoneDamage() const = 0;
  virtual float MinDamage() const = 0;
  virtual float DelayAttack() const = 0;
  virtual float AoeAttack() const = 0;
  virtual float AttackSpeed() const = 0;
};

// Apart from IDamage, so that something that only heals needn't answer for damage.
class IHealing : public virtual Engine::Referable {
 public:
  virtual float HealAmount() const = 0;
  virtual float TimeRevive() const = 0;
};

class IRange : public virtual Engine::Referable {
 public:
  virtual float AimingTime() const = 0;
  virtual float Range() const = 0;
  virtual float OptimalRange() const = 0;
  virtual float AutoTargetRange() const = 0;
  virtual float AoeRange() const = 0;
  virtual float EffectiveAngle() const = 0;
  virtual float AggroMultiplierWeapon() const = 0;
};

class IAmmo : public virtual Engine::Referable {
 public:
  virtual float ReloadTime() const = 0;
  virtual float BulletSpeed() const = 0;
  virtual int MaximumAmmoQuantity() const = 0;
  virtual int AmmoQuantity() const = 0;
};

class IKnockback : public virtual Engine::Referable {
 public:
  virtual float KnockBackDistance() const = 0;
  virtual float RecoilDistance() const = 0;
};

class IMultipleSpawn : public virtual Engine::Referable {
 public:
  // A float, unlike the ammunition counts, so a caller that needs a whole number must convert it.
  virtual float NumberOfSpawn() const = 0;
};

class IWeaponItem : public virtual IInventoryItem {
 public:
  virtual EWeaponType WeaponType() const = 0;
};

}  // namespace Game
