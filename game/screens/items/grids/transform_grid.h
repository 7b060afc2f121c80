// Transforming by drag and drop. No building leads to it. Its grid has no inventory that could take an
// item, so a drop there changes nothing.
#pragma once

#include "game/screens/items/grids/tabbed_grids.h"
#include "game/ui/menus/menu.h"

namespace Game {

// The grid of the profile's transform inventory.
class TransformInventoryUi final : public UIInventoryInstance {
 public:
  void Init();
  void RefreshContent() override;

 private:
  void OnStarted() override;
};

class TransformInputSlot final : public InventorySlot {
 public:
  Engine::Ref<Engine::GameObject> EmptyContainer;

  void RefreshSlotDisplay() override;
};

// Waiting: for screen designers.
class TransformMenuOLD final : public Menu {
 public:
  Engine::Ref<StashUiInventory> StashInventory;
  Engine::Ref<TransformInventoryUi> TransformInventory;

  void OnPush(const MenuArgument& param) override;
};

}  // namespace Game
