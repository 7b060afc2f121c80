#pragma once

#include "game/data/records/weapons/weapon_data.h"

namespace Game {

// An entry of the crafting menus: the next weapon, tool or consumable of its kind.
class WeaponItemData : public OverridableData {
 public:
  WeaponItemData(WeaponData* weapon, bool isBuildable) : weapon_(weapon), isBuildable_(isBuildable) {
    SetID(weapon->ID());
  }
  WeaponData* Weapon() const { return weapon_; }
  bool IsBuildable() const { return isBuildable_; }  // the headquarters or the workbench are high enough

 private:
  WeaponData* weapon_;
  bool isBuildable_;
};

}  // namespace Game
