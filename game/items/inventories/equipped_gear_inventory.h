#pragma once

#include "game/items/inventories/category_inventory.h"

namespace Game {

// The gear that the player wears. Every piece has its own slot, whichever one is asked for, and can't push out the one
// that is there.
class EquippedGearInventory : public CategoryInventory {
 public:
  static constexpr int headSlot = 0;
  static constexpr int torsoSlot = 1;
  static constexpr int legSlot = 2;

  using CategoryInventory::CategoryInventory;

  static int GetGearSlot(const CategoryData* data);  // -1 when it isn't worn anywhere
  Item GetGear(const CategoryData* gearSlot) const;

  static void Describe(Engine::ClassDescription<EquippedGearInventory>& about);

 private:
  bool HasRoomFor(const IInventoryItem& item, int64_t quantity) const override;
  int ChooseSlot(const UsableItemInstance& item, int index) override;
  void OnInserted(const Item& item, const std::shared_ptr<InventoryBase>& source) override;
};

}  // namespace Game
