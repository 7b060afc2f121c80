// The grids that show one category at a time.
#pragma once

#include "game/screens/items/grids/ui_inventory_instance.h"

namespace Game {

class MenuArgument;

// It keeps as many slots as its largest category has, and hides those that a smaller one lacks.
class TabbedInventory : public UIInventoryInstance {
 public:
  TabsType CurrentType() const { return currentType_; }

  void OnTabClicked(TabItem* tab) override;
  void CreateSlot(InventoryPointer inventory) override;
  void RefreshContent() override;
  InventoryPointer GetTransfertInventory(CategoryData* category) const override;

 protected:
  void Begin(InventoryType place);
  void MeasureCategories();

 private:
  TabsType currentType_ = TabsType::Unavailable;
  int largestCapacity_ = 0;
};

class BackpackInventory final : public TabbedInventory {
 public:
  void Init();
  void SetBackpackCategory() { MeasureCategories(); }  // again, after the backpack has grown
  // Opens the tab and the context menu of the first item of that subcategory.
  void ApplyRedirectionParam(CategoryData* targetItemSubCategory);
  void ApplyRedirectionParam(const MenuArgument& param);  // that may name one
  void Clear();

  InventoryPointer WeaponInventory() const;
  InventoryPointer GearInventory() const;

 private:
  Engine::Task<> triggerRedirection(TabsType tab, Item item);
};

// It has no tabs of its own: its menu passes on those of the backpack.
class StashUiInventory final : public TabbedInventory {
 public:
  void Init() { Begin(InventoryType::stash); }
};

}  // namespace Game
