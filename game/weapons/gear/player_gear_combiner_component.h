#pragma once

#include "game/core/owned_things.h"
#include "game/items/inventories/inventory_contents.h"
#include "game/weapons/gear/character_gear_combiner_component.h"

namespace Game {

// Gives a figure that is no character the player's looks. From Init on it follows what he wears.
class PlayerGearCombinerComponent : public CharacterGearCombinerComponent {
 public:
  void Init() override;

 protected:
  void OnEquip(Item item);
  void OnUnequip(Item item);

 private:
  bool isFollowingProfile_ = false;
};

}  // namespace Game
