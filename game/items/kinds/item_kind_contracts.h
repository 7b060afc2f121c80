#pragma once

#include "game/data/weapon_contracts.h"

namespace Game {

// What the kinds of owned items add to an inventory item. A record of weapons is an IWeaponItem too.

class IAmmoItem : public virtual IWeaponItem {
 public:
  virtual int AmmoQuantity() const = 0;
};

class IAmmoWeaponItem : public virtual IAmmoItem {
 public:
  virtual bool CanReload() const = 0;
  virtual bool NeedsReload() const = 0;
  virtual int MaximumAmmoQuantity() const = 0;
  virtual float RemainingAmmoInPurcent() const = 0;  // from 0 to 1
};

class IConsumableItem : public virtual IInventoryItem {};

class IGearItem : public virtual IInventoryItem {
 public:
  virtual CategoryData* GearSlot() const = 0;
  virtual std::string SpawnPrefab() const = 0;
};

}  // namespace Game
