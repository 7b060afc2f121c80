#pragma once

#include "game/items/inventories/category_inventory.h"

namespace Game {

// The weapons that the player carries. The one that came last is in the hand.
class EquippedWeaponInventory : public CategoryInventory {
 public:
  using CategoryInventory::CategoryInventory;

  static void Describe(Engine::ClassDescription<EquippedWeaponInventory>& about);

 private:
  int ChooseSlot(const UsableItemInstance& item, int index) override;
  void OnInserted(const Item& item, const std::shared_ptr<InventoryBase>& source) override;
};

}  // namespace Game
