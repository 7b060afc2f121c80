#pragma once

#include "engine/ui/controls/scroll_view.h"
#include "game/screens/items/queues/item_lists_menu.h"
#include "game/screens/items/queues/work_info.h"

namespace Game {

class RepairUpgradeBuildingInstance;
class RepairData;
class UpgradeData;
class UpgradeItemMenu;

// The chosen item as a turning model, with what its next level gains; and its upgrade and its repair, side by side.
class UpgradeItemInfoContainer final : public ItemInfoContainer {
 public:
  Engine::Ref<Engine::TextLabel> NextLevelHeader;
  Engine::Ref<ListBase> statsList;  // of BuildingStatsListItem
  WorkOffer Upgrade, Repair;

  void Setup(UpgradeItemMenu& menu, Item item, std::shared_ptr<RepairUpgradeBuildingInstance> building);
  void RefreshUpgradeButtonState();
  void RefreshRepairButtonState();
  void RefreshUpgradeCost();
  void RefreshRepairCost();
  void OnUpgradeButtonClick();
  void OnRepairButtonClick();
  void InstantButton_OnClick() { TryUpgrade(); }
  void TryUpgrade();
  void TryRepair();

 private:
  void ShowStats();
  const UpgradeData* UpgradeOnOffer() const;  // may be none
  const RepairData* RepairOnOffer() const;    // may be none
  void Finish(bool hasBegun, const char* transactor, const UsableItemInstance& before, const ResourceList& cost);

  Engine::Ref<UpgradeItemMenu> parentMenu_;
  std::shared_ptr<RepairUpgradeBuildingInstance> building_;
};

// The screen of a building that repairs and upgrades.
class UpgradeItemMenu final : public ItemListsMenu {
 public:
  Engine::Ref<UpgradeItemInfoContainer> InfoContainer;
  Engine::Ref<Engine::ScrollView> ItemListScrollRect;

  void OnFocusIn() override;
  void OnPop() override;
  void RefreshMenu() override;

 private:
  void OnCreated() override;
  bool Serves(const HomebaseItemInstance& building) const override;
  void RefreshButtonStates() override;
  void ShowItem(const Item& item) override;
  void SortItemsIntoLists();
  void OnQueueItemSelected(const ListEventData& cell);
  static void Deactivate3DObject();

  bool hasHadFocus_ = false;
};

}  // namespace Game
