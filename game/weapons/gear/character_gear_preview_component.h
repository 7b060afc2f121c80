#pragma once

#include "game/items/inventories/inventory_contents.h"
#include "game/weapons/gear/character_gear_combiner_component.h"

namespace Game {

// Dresses the character that menus show. From Init on it follows what the player wears.
class CharacterGearPreviewComponent : public CharacterGearCombinerComponent {
 public:
  void Init() override;
  void SetEquipedGear(const InventoryContents::Items& equippedGears);  // exactly these
  void ClearEquiped();

 private:
  void ProcessBone(const Engine::SkinnedRenderer& source, Engine::SkinnedRenderer& target) override;
  Engine::SkinnedRenderer& FindSMR(const std::string& name) override;
  void OnEquip(InventoryContents::Item item);
  void OnUnequip(InventoryContents::Item item);

  bool isFollowingProfile_ = false;
};

}  // namespace Game
