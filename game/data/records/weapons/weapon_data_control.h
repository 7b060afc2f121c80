#pragma once

#include "game/data/records/items/usable_item_data_control.h"
#include "game/data/records/weapons/weapon_fields.h"

namespace Game {

// A weapon, tool or consumable for a range of levels.
class WeaponDataControl : public UsableItemDataControl {
 public:
  WeaponFields Weapon;

  static void Describe(Engine::ClassDescription<WeaponDataControl>& about);
};

}  // namespace Game
