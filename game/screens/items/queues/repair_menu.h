/*
 * Declares the repair screen and the panel that prices and starts the repair of one item. The menu
 * calls Setup on the panel when an item is chosen, and passes queue changes on to its button
 * state; the panel calls RefreshMenu back once it has tried a repair or the salvage was confirmed.
 */
#pragma once

#include "game/screens/items/queues/item_lists_menu.h"
#include "game/screens/items/queues/work_info.h"

namespace Game {

class RepairBuildingInstance;
class RepairData;
class RepairMenu;

// What the chosen item's repair costs. It can be salvaged instead.
class RepairInfoContainer final : public ItemInfoContainer {
 public:
  Engine::Ref<Engine::Image> weaponImage;
  WorkOffer Repair;

  void Setup(RepairMenu& menu, Item item, std::shared_ptr<RepairBuildingInstance> building);
  void RefreshButtonState();
  void RefreshCost();
  void RepairButton_OnClick();
  void InstantRepairButton_OnClick() { TryRepair(); }
  void TryRepair();
  void RecycleItem_OnClick();

 private:
  Engine::Ref<RepairMenu> repairMenu_;
  std::shared_ptr<RepairBuildingInstance> building_;
  // Null until Setup finds a recipe; set together with repairMenu_ and building_, so testing
  // building_ covers all three.
  const RepairData* repairData_ = nullptr;
};

// The screen of a building that only repairs.
class RepairMenu final : public ItemListsMenu {
 public:
  Engine::Ref<Game::RepairInfoContainer> RepairInfoContainer;

  void RefreshMenu() override;

 private:
  bool Serves(const HomebaseItemInstance& building) const override;
  void RefreshButtonStates() override { RepairInfoContainer->RefreshButtonState(); }
  void ShowItem(const Item& item) override;
};

}  // namespace Game
