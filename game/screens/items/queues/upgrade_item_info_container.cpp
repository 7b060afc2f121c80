/*
 * Fills the panel of the chosen item with its stats, its model, and the price and state of both an
 * upgrade and a repair, and starts either. Setup stores menu, building and item first, since the
 * refresh methods read them. UpgradeOnOffer and RepairOnOffer give the recipe or null, and cost
 * and button state follow from that. Both attempts end in Finish, which refreshes the menu and
 * then tracks and shows the work if it began.
 */
#include <algorithm>

#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/core/log/slog.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/gear_data.h"
#include "game/data/tables/recipe_tables.h"
#include "game/items/kinds/gear_instance.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/buildings/building_visuals.h"
#include "game/profile/buildings/queue_buildings.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_resources.h"
#include "game/screens/items/preview/ui_3d_display_objects.h"
#include "game/screens/items/queues/upgrade_item_menu.h"
#include "game/screens/items/recipes/building_stats_list_item.h"
#include "game/screens/items/recipes/weapon_merits.h"
#include "game/screens/items/slots/inventory_item_manager.h"
#include "game/ui/items/weapon_group.h"
#include "game/ui/look/optional_parts.h"

namespace Game {
namespace {

using Texts = LocalizationManager;

std::string ClassIconOf(const UsableItemInstance& item) {
  const std::string group = WeaponGroupOf(item.GetGameplayTags());
  return group.empty() ? "" : IconOfWeaponGroup(group);
}

std::vector<UpgradeStatsData> StatsThatGrow(const UsableItemInstance& item) {
  // The preview upgrades a clone, so the player's item stays as it is. An item that cannot be
  // upgraded is compared with an unchanged clone, which gives a gain of 0 for gear.
  const auto next = item.Clone(-1);
  if (item.IsUpgradable()) next->Upgrade(*FindMetaData(), std::nullopt);
  if (const auto* gear = dynamic_cast<const GearData*>(item.Data())) {
    // Subtracted as floats and truncated afterwards: 10.5 growing to 13 shows as 10 with a gain of
    // 2, not 3.
    const float gain = static_cast<const GearData*>(next->Data())->MaxHealthAdded() - gear->MaxHealthAdded();
    return {{Texts::Localize("UI_Txt_statsGearExtraHealth"), static_cast<int>(gear->MaxHealthAdded()),
             static_cast<int>(gain), item.IsUpgradable()}};
  }
  return MeritsOf(item, item.IsUpgradable() ? next.get() : nullptr);
}

}  // namespace

void UpgradeItemInfoContainer::Setup(UpgradeItemMenu& menu, Item item,
                                     std::shared_ptr<RepairUpgradeBuildingInstance> building) {
  parentMenu_ = menu;
  building_ = std::move(building);
  ShowHead(item, ClassIconOf(*item));
  ShowStats();
  if (auto* rig = UI_3dDisplayObjects::Find()) {
    const auto* gear = dynamic_cast<const GearInstance*>(item.get());  // its variant says how it looks
    // Not awaited: the rest of the panel does not depend on the model.
    MoreAsync::FireAndForgetTask(gear ? rig->SpawnPrefab(gear->SpawnPrefab(), CategoryRoles().Gear())
                                      : rig->SpawnPrefab(item->Data()->SpawnPrefab(), CategoryRoles().Weapon()));
  }
  // A missing recipe is logged and no more; the refresh methods below turn it into an empty cost
  // and a notice on the button.
  if (!MetaData().Recipes.GetUpgradeItemData(*item))
    SLog::Log(LogCat::Inventory, "No upgradeData for : {0}", item->ID());
  if (!MetaData().Recipes.GetRepairData(*item)) SLog::Log(LogCat::Inventory, "No repairdata for : {0}", item->ID());
  RefreshUpgradeCost();
  RefreshRepairCost();
  RefreshUpgradeButtonState();
  RefreshRepairButtonState();
}

void UpgradeItemInfoContainer::ShowStats() {
  NextLevelHeader->SetText(Texts::LocalizeWithVar("UI_Lvl_x", usableItemInstance->Level() + 1));
  ShowPart(NextLevelHeader, usableItemInstance->IsUpgradable());
  const std::vector<UpgradeStatsData> stats = StatsThatGrow(*usableItemInstance);
  statsList->SetTotalCount(static_cast<int>(stats.size()));
  for (int row = 0; const UpgradeStatsData& stat : stats) {
    // Rows are filled directly and not through a list event, so SetTotalCount must already have
    // made a cell for each stat.
    statsList->GetItemByDataIndex(row++)->Get<BuildingStatsListItem>()->Show(stat);
  }
}

const UpgradeData* UpgradeItemInfoContainer::UpgradeOnOffer() const {
  return usableItemInstance ? MetaData().Recipes.GetUpgradeItemData(*usableItemInstance) : nullptr;
}

const RepairData* UpgradeItemInfoContainer::RepairOnOffer() const {
  // An item that needs no repair gives null even if it has a recipe, so cost and button treat it
  // like one without.
  const bool isWorn = usableItemInstance && usableItemInstance->CanBeRepair();
  return isWorn ? MetaData().Recipes.GetRepairData(*usableItemInstance) : nullptr;
}

void UpgradeItemInfoContainer::RefreshUpgradeCost() {
  const UpgradeData* upgrade = UpgradeOnOffer();
  // Clears what the former item showed.
  if (!upgrade) return Upgrade.ShowCost({}, 0);
  Upgrade.ShowCost(upgrade->RecipeResources(), upgrade->UpgradeTime());
}

void UpgradeItemInfoContainer::RefreshRepairCost() {
  if (!RepairOnOffer()) return Repair.ShowCost({}, 0);
  Repair.ShowCost(building_->GetRepairCost(*usableItemInstance), building_->GetRepairTime(*usableItemInstance));
}

void UpgradeItemInfoContainer::RefreshUpgradeButtonState() {
  if (!usableItemInstance) return;
  const UpgradeData* upgrade = UpgradeOnOffer();
  if (!upgrade) return Upgrade.ShowState(false, Texts::Localize("UI_Title_noUpgradeItem"));
  const std::string obstacle =
      WhatStopsWork(*parentMenu_, *building_, upgrade->BuildingLevel(), "UI_Txt_UpgradeToUpgradeItem");
  // Too few resources pass false with an empty text, as obstacle holds what WhatStopsWork reports
  // and not the lack of resources.
  Upgrade.ShowState(obstacle.empty() && Profile().Resources.HasEnoughResources(upgrade->RecipeResources()), obstacle);
}

void UpgradeItemInfoContainer::RefreshRepairButtonState() {
  if (!usableItemInstance) return;
  const RepairData* repair = RepairOnOffer();
  if (!repair) return Repair.ShowState(false, Texts::Localize("UI_Title_noRepair"));
  const std::string obstacle =
      WhatStopsWork(*parentMenu_, *building_, repair->BuildingLevel(), "UI_Txt_UpgradeToRepair");
  const ResourceList cost = building_->GetRepairCost(*usableItemInstance);
  // A cost with no entries counts as free, as does one whose amounts are all 0. With an obstacle
  // this is false, so the obstacle's text is shown instead.
  const bool isFree =
      obstacle.empty() && std::ranges::none_of(cost, [](const auto& entry) { return entry.second > 0; });
  Repair.ShowState(obstacle.empty() && Profile().Resources.HasEnoughResources(cost),
                   isFree ? Texts::Localize("UI_Txt_CostsNothing") : obstacle);
}

void UpgradeItemInfoContainer::OnRepairButtonClick() {
  InventoryItemManager::CloseAnyContextMenu();
  TryRepair();
}

void UpgradeItemInfoContainer::OnUpgradeButtonClick() {
  if (usableItemInstance) PlayUISound("UpgradeButton");
  TryUpgrade();
}

void UpgradeItemInfoContainer::TryUpgrade() {
  const Item item = usableItemInstance;
  // Null without a chosen item as well, so the test below also guards the use of item.
  const UpgradeData* upgrade = UpgradeOnOffer();
  if (!upgrade || !CanPay(upgrade->RecipeResources(), [this] { TryUpgrade(); })) return;
  // Copied before the attempt, which may change the item; tracking reports it as it was.
  const Item before = item->Clone(-1);
  Finish(building_->AttemptUpgrade(item, upgrade), "weaponUpgradeComplete", *before, upgrade->RecipeResources());
}

void UpgradeItemInfoContainer::TryRepair() {
  const Item item = usableItemInstance;
  if (!item) return;
  // Taken before the attempt, as a repair may change what the item would cost.
  const ResourceList cost = building_->GetRepairCost(*item);
  if (CanPay(cost, [this] { TryRepair(); })) {
    Finish(building_->AttemptRepair(item), "weaponRepairComplete", *item, cost);
  }
}

void UpgradeItemInfoContainer::Finish(bool hasBegun, const char* transactor, const UsableItemInstance& before,
                                      const ResourceList& cost) {
  // Runs even if the attempt failed. It may select another item, so what follows relies on the
  // arguments and not on usableItemInstance.
  parentMenu_->RefreshMenu();
  if (!hasBegun) return;
  TrackItemWork(transactor, before, cost);
  if (IBuildingVisuals* visuals = building_->BuidlingObject()) visuals->StartBuildingInActionVFX();
}

}  // namespace Game
