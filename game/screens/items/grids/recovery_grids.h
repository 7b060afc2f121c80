// The two grids of the recovery menu.
#pragma once

#include "game/screens/items/grids/ui_inventory_instance.h"

namespace Game {

// What the player has chosen to get back.
class RodivUIInventory final : public UIInventoryInstance {
 public:
  void Setup(InventoryPointer inventory);
  void RefreshContent() override;
};

// What the player has lost, without gaps: a slot's number says nothing about where its item lies.
class LostItemUIInventory final : public UIInventoryInstance {
 public:
  void Setup(InventoryPointer inventory, CategoryData* filter);
  void LoadAllItems(const InventoryBase& inventory, CategoryData* filter) override;
  void RefreshContent() override;

 private:
  CategoryData* categoryDataFilter_ = nullptr;
};

}  // namespace Game
