/*
 * Lists the player's damaged items by where they lie and runs the repair of the chosen one.
 * RefreshMenu rebuilds the lists and selects the first item, ShowItem hands a choice to the info
 * panel, and the panel asks the building for cost and time. Repairing and salvaging both lead back
 * to RefreshMenu, so the panel can move on from an item that has left the lists.
 */
#include "game/screens/items/queues/repair_menu.h"

#include "engine/base/log.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/tables/recipe_tables.h"
#include "game/items/inventories/inventory_base.h"
#include "game/items/usable_item_instance.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/buildings/queue_buildings.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_stock.h"
#include "game/screens/items/menus/recycle_resources_popup.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

bool RepairMenu::Serves(const HomebaseItemInstance& building) const {
  return dynamic_cast<const RepairBuildingInstance*>(&building);
}

void RepairMenu::RefreshMenu() {
  // Quest is not filled here, yet the loop below covers it, so its container stays hidden while
  // its Items is empty.
  for (const Source source : {Character, Backpack, Stash}) {
    Lists[source].Items = ItemsOf(source, [](const InventoryBase& place) { return place.GetAllDammagedItems(); });
  }
  for (const ItemList& list : Lists) {
    list.List->SetTotalCount(static_cast<int>(list.Items.size()));
    list.Container->SetActive(!list.Items.empty());
  }
  RepairInfoContainer->SetIsEmpty(!SelectFirstItem());
  RefreshQueue();
}

void RepairMenu::ShowItem(const Item& item) {
  RepairInfoContainer->Setup(*this, item, std::static_pointer_cast<RepairBuildingInstance>(Building()));
}

void RepairInfoContainer::Setup(RepairMenu& menu, Item item, std::shared_ptr<RepairBuildingInstance> building) {
  const RepairData* repairData = MetaData().Recipes.GetRepairData(*item);
  // Leaves before any field changes, so the panel keeps the former item with its matching recipe
  // and building.
  if (!repairData) return Engine::Log::Warning("No repairData for : {0}", item->ID());
  repairData_ = repairData;
  repairMenu_ = menu;
  building_ = std::move(building);
  ShowHead(item, item->Data()->ClassIcon());
  ImageUtil::Show(weaponImage, item->Image());
  RefreshButtonState();
  RefreshCost();
}

void RepairInfoContainer::RefreshButtonState() {
  // A queue refresh can get here before the first Setup, when repairMenu_ and repairData_ are null
  // too.
  if (!building_) return ShowPart(Repair.button, false);
  const std::string obstacle =
      WhatStopsWork(*repairMenu_, *building_, repairData_->BuildingLevel(), "UI_Txt_UpgradeToRepair");
  ShowPart(Repair.button, obstacle.empty());
  Repair.ShowState(obstacle.empty(), obstacle);
}

void RepairInfoContainer::RefreshCost() {
  Repair.ShowCost(building_->GetRepairCost(*usableItemInstance), building_->GetRepairTime(*usableItemInstance));
}

void RepairInfoContainer::RepairButton_OnClick() {
  if (usableItemInstance) PlayUISound("RepairButton");
  TryRepair();
}

void RepairInfoContainer::TryRepair() {
  const Item item = usableItemInstance;
  if (!item) return;
  // Worked out before the attempt, since tracking needs the price of the damage as it was.
  const ResourceList cost = building_->GetRepairCost(*item);
  // The callback starts TryRepair from the top, so item and cost are read anew.
  if (!CanPay(cost, [this] { TryRepair(); })) return;
  if (building_->AttemptRepair(item)) TrackItemWork("weaponRepairComplete", *item, cost);
  repairMenu_->RefreshMenu();
}

void RepairInfoContainer::RecycleItem_OnClick() {
  if (!usableItemInstance) return;
  // Captures the menu and item rather than the panel: the item asked about is the one recycled
  // even if the choice has changed, and the menu may be gone by the answer.
  RecycleResourcesPopup::AskToSalvage(usableItemInstance, [menu = repairMenu_, item = usableItemInstance] {
    if (Profile().Stock.ItemRecycle(item)) PlayUISound("WeaponItemDestroy");
    if (menu) menu->RefreshMenu();
  });
}

}  // namespace Game
