/*
 * Loads the two grids of recovery in different ways. The first puts items at their own index,
 * through the shared LoadAllItems; the second packs them from slot 0 on and remembers its filter
 * for later refreshes.
 */
#include "game/screens/items/grids/recovery_grids.h"

#include "game/items/inventories/inventory_base.h"

namespace Game {

void RodivUIInventory::Setup(InventoryPointer inventory) {
  inventoryType = type;
  RefreshAfterTransfers();
  CreateSlot(std::move(inventory));
  RefreshContent();
}

void RodivUIInventory::RefreshContent() {
  if (Inventory) LoadAllItems(*Inventory);
}

void LostItemUIInventory::Setup(InventoryPointer inventory, CategoryData* filter) {
  inventoryType = type;
  RefreshAfterTransfers();
  // Skips CreateSlot, so this grid follows no equip, scroll or drag events, and its slots are
  // registered for the tutorial in LoadAllItems instead.
  BasicCreateSlot(std::move(inventory));
  LoadAllItems(*Inventory, filter);
}

void LostItemUIInventory::LoadAllItems(const InventoryBase& inventory, CategoryData* filter) {
  categoryDataFilter_ = filter;
  BeginLoad();
  size_t place = 0;
  // Items take slots in the order of the result: two items with indexes 2 and 7 land in slots 0
  // and 1. A null filter takes the whole inventory.
  for (const Item& item : filter ? inventory.GetAllItemFromCategory(filter) : inventory.GetAllItems()) {
    if (place == SlotList.size()) AddSlot();  // the inventory has grown
    Fill(*SlotList[place++], item);
  }
  EndLoad();
  for (const auto& slot : SlotList) slot->RegisterForTutorial(inventoryType);
}

void LostItemUIInventory::RefreshContent() {
  if (Inventory) LoadAllItems(*Inventory, categoryDataFilter_);
}

}  // namespace Game
