/*
 * Fills the bars that compare a building's present level, and for an upgrade its next one, with
 * the highest level of its subcategory. Setup hides the whole block and its bars, then lets three
 * methods decide which bars have something to say. Those go through Show, which sets hasData_, and
 * the block is revealed just when that has happened. Labels are written once in OnCreated, except
 * that of ProducedBar, which names its resource.
 */
#include "game/screens/buildings/building_stats.h"

#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/building_tables.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/production_resources_instance.h"
#include "game/screens/buildings/building_recipes.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

static std::string OutOf(int amount, int most) {
  return Engine::Format("{0}/{1}", amount, most);
}

void BuildingStats::OnCreated() {
  WritePart(repairBar.Label, LocalizationManager::Localize("UI_Txt_RepairUpgradeLevelStats"));
  WritePart(hourlyBar.Label, LocalizationManager::Localize("UI_Txt_ProductionPer"));
  WritePart(CapacityBar.Label, LocalizationManager::Localize("UI_Txt_Capacity"));
}

void BuildingStats::Setup(const HomebaseItemInstance& building, AnimatorManager* animManager, bool isUpgrade) {
  hasData_ = false;
  Object().SetActive(false);
  for (const Bar* bar : {&repairBar, &hourlyBar, &CapacityBar, &ProducedBar}) ShowPart(bar->Container, false);

  const auto rows = MetaData().Buildings.GetBuildingDataBySubCategory(building.SubCategory());
  // The highest level is found by comparing the rows, so their order doesn't matter, but there has
  // to be at least one.
  const Levels levels{*building.Data(), isUpgrade ? building.NextData() : nullptr,
                      *std::ranges::max(rows, {}, [](const HomebaseItemData* row) { return row->Level(); })};
  // The next level is passed even when this is no upgrade, because it helps decide whether the bar
  // appears at all.
  ShowItemLevel(levels, building.NextData());
  ShowProduction(levels);
  ShowProduced(building);
  if (hasData_) RevealBlock(Object(), animManager);
}

void BuildingStats::ShowItemLevel(const Levels& levels, const HomebaseItemData* next) {
  const int level = levels.Current.MaxItemLevel(), most = levels.Highest.MaxItemLevel();
  // A building that handles no item levels now gets the bar if its next level reaches 2 or more; a
  // next value of 1 is not enough.
  if (level <= 0 && (!next || next->MaxItemLevel() <= 1)) return;
  const int shown = levels.Next ? levels.Next->MaxItemLevel() : level;
  // For an upgrade from 3 to 4 with a highest value of 10, the label is 4/10, the gauge fills to
  // 0.3 and the delta to 0.4.
  Show(repairBar, OutOf(shown, most), level, shown, most);
}

void BuildingStats::ShowProduction(const Levels& levels) {
  const auto show = [&](const Bar& bar, auto listOf, auto label) {
    const ResourceList& now = std::invoke(listOf, levels.Current);
    const ResourceList& next = levels.Next ? std::invoke(listOf, *levels.Next) : now;
    if (now.empty() && next.empty()) return;
    // The first resource stands for the list. If the present level makes nothing it is taken from
    // the next: from none to 20, with 80 at the highest level, the gauge is at 0 and the delta at
    // 0.25.
    ResourceData* resource = (now.empty() ? next : now).begin()->first;
    const int most = std::invoke(listOf, levels.Highest).Quantity(resource), shown = next.Quantity(resource);
    Show(bar, label(shown, most), now.Quantity(resource), shown, most);
  };
  show(hourlyBar, &HomebaseItemData::HourlyProductionResources,
       [](int amount, int) { return LocalizationManager::LocalizeWithVar("UI_Txt_PerHour", amount); });
  show(CapacityBar, &HomebaseItemData::ProductionResourcesCapacity, &OutOf);
}

void BuildingStats::ShowProduced(const HomebaseItemInstance& building) {
  if (!building.ProductionResourcesInstance()) return;
  for (const auto& [resource, amount] : building.ProductionResourcesInstance()->GetResourcesProduced()) {
    const int capacity = building.Data()->ProductionResourcesCapacity().Quantity(resource);
    WritePart(ProducedBar.Label, LocalizationManager::LocalizeWithVar("UI_Txt_ProductedResources", resource->Name()));
    // The amount is given twice because waiting goods have no next level to compare; the capacity
    // is that of the present level.
    Show(ProducedBar, OutOf(amount, capacity), amount, amount, capacity);
  }
}

void BuildingStats::Show(const Bar& bar, std::string label, int amount, int nextAmount, int most) {
  // Without a maximum the share is 0, which avoids a division by zero.
  const auto share = [most](int part) { return most > 0 ? static_cast<float>(part) / static_cast<float>(most) : 0; };
  hasData_ = true;
  ShowPart(bar.Container, true);
  bar.Gauge->UpdateFillLabel(std::move(label));
  bar.Gauge->SetAmount(share(amount));
  if (bar.Delta) bar.Delta->SetFillAmount(share(nextAmount));
}

}  // namespace Game
