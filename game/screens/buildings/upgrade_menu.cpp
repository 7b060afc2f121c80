/*
 * Compares a building's current level with its next one. OnPush takes the building from its
 * parameter, hides the optional parts and lets ShowNextLevel and ShowGains fill them. The stats
 * header and the picture come last, because they depend on which parts have ended up active. The
 * unlocks come from SearchComingLevels, which goes past the next level when that one brings
 * nothing.
 */
#include "game/screens/buildings/upgrade_menu.h"

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/tables/building_tables.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/screens/buildings/building_info_container.h"
#include "game/screens/buildings/building_preview.h"
#include "game/screens/buildings/building_stats.h"
#include "game/screens/buildings/level_gains.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/menu_header.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/navigation/screen_params.h"

namespace Game {

void UpgradeMenu::OnPush(const MenuArgument& param) {
  const auto* wanted = param.As<UpgradeMenuPushParam>();
  if (!wanted || !wanted->buildingInstance) {
    Engine::Log::Error("The upgrade menu was opened without a building.");
    return Menus().Pop();
  }
  const HomebaseItemInstance& building = *wanted->buildingInstance;
  const std::string trade = SubCategoryName(*building.Data());
  MenuName = "UpgradeMenu_" + trade;
  Menu::OnPush({});
  buildingInfoContainer->Setup(wanted->buildingInstance);
  ShowHeader(building);

  // A redirection runs OnPush again on this menu, so both parts may still be showing the previous
  // building. They start hidden because the header and the picture below are decided by
  // IsActiveSelf, and a leftover part would count as filled.
  ShowPart(BuildingStats, false);
  ShowPart(BuildingRecipes, false);
  ShowPart(NextLevelContainer, building.NextData() != nullptr);
  // At the highest level there is nothing to compare, so the stats are those of the current level.
  building.NextData() ? ShowNextLevel(building) : BuildingStats->Setup(building, nullptr, /*isUpgrade=*/false);
  ShowGains(building);
  // The header needs something beneath it, so this has to follow both the stats' Setup and
  // ShowGains.
  ShowPart(StatsHeader,
           building.NextData() && (BuildingStats->Object().IsActiveSelf() || GainsContainer->IsActiveSelf()));
  ShowNextPicture(building.NextData());
  if (UIManager->TutorialManager) UIManager->TutorialManager->ChangeCategoryRestriction(Engine::ToLower(trade));
}

void UpgradeMenu::ShowHeader(const HomebaseItemInstance& building) const {
  const HomebaseItemData& data = *building.Data();
  menuHeader->SetTitle(data.Name());
  // A building without a banner of its own for upgrades shows its ordinary image.
  menuHeader->SetBannerPath(data.MenuHeaderUpgradeImg().stringValue.empty() ? data.Image()
                                                                            : data.MenuHeaderUpgradeImg());
  if (!data.MenuHeaderUpgradeColor().empty()) menuHeader->SetBannerColor(data.MenuHeaderUpgradeColor());
  CurrentLevel->SetText(LocalizationManager::LocalizeWithVar("UI_Lvl_x", data.Level()));
}

// Needs a building that has a next level; OnPush checks that.
void UpgradeMenu::ShowNextLevel(const HomebaseItemInstance& building) {
  const int next = building.NextData()->Level();
  const CategoryData* trade = building.SubCategory();
  NextLevel->SetText(LocalizationManager::LocalizeWithVar("UI_Lvl_x", next));
  // Workbenches and headquarters return here with their list alone. Other buildings go on to the
  // stats, so theirs is the only case in which BuildingStats is set up for an upgrade.
  if (IsCategory(CategoryRoles().Workbench(), trade)) return ShowUnlocks(GetNextLevelTools(building), next);
  if (IsCategory(CategoryRoles().HQ(), trade)) return ShowUnlocks(GetNextLevelBuildings(building), next);
  ShowUnlocks(GetNextLevelRecipe(building), next);
  BuildingStats->Setup(building, nullptr, /*isUpgrade=*/true);
}

// Names and numbers go to two labels, one line per gain in the same order, so that line n of one
// belongs to line n of the other. A gain from 3 to 5 reads "3 → 5". Without a next level both
// labels are emptied and the container is hidden.
void UpgradeMenu::ShowGains(const HomebaseItemInstance& building) const {
  std::vector<std::string> names, numbers;
  if (const HomebaseItemData* next = building.NextData()) {
    for (const LevelGain& gain : GainsOfNextLevel(*building.Data(), *next)) {
      names.push_back(gain.Name);
      numbers.push_back(Engine::Format("{0} → {1}", gain.Now, gain.Next));
    }
  }
  GainNames->SetText(Engine::Join(names, "\n"));
  GainNumbers->SetText(Engine::Join(numbers, "\n"));
  ShowPart(GainsContainer, !names.empty());
}

void UpgradeMenu::ShowNextPicture(const HomebaseItemData* next) const {
  const bool hasRoom = !BuildingStats->Object().IsActiveSelf() && !BuildingRecipes->Object().IsActiveSelf();
  ShowPart(NextLevelPicture, next && hasRoom);
  if (next && hasRoom) ImageUtil::Show(NextLevelPicture, next->Image().stringValue);
}

template <class List>
void UpgradeMenu::ShowUnlocks(const Unlocks<List>& unlocks, int nextLevel) {
  // The unlocks may belong to a later level than the next. If a building at level 3 gets its next
  // unlock at level 6, the header names level 6 instead of speaking of the next level.
  ListNextLevelHeader->SetText(unlocks.Level == nextLevel
                                   ? LocalizationManager::Localize("UI_Txt_UnlockAtNextLevel")
                                   : LocalizationManager::LocalizeWithVar("UI_Txt_EventUnlockAt", unlocks.Level));
  BuildingRecipes->Setup(unlocks.Things, nullptr);
}

// Tries one level after another, from the one above the building's own up to the highest in its
// sub-category, and stops at the first that unlocks something. From level 2, with nothing at 3 and
// two tools at 4, it returns those tools and Level 4. A building at the highest level skips the
// loop and gets an empty list.
static auto SearchComingLevels(const HomebaseItemInstance& building, auto unlocksOf) {
  int highest = 0;
  for (const auto* row : MetaData().Buildings.GetBuildingDataBySubCategory(building.SubCategory())) {
    highest = std::max(highest, row->Level());
  }
  UpgradeMenu::Unlocks<decltype(unlocksOf(LevelFilter()))> found{{}, building.Data()->Level()};
  while (found.Things.empty() && found.Level < highest) {
    // The level is raised before the filter captures it, so found.Level stays at the level that
    // was tried last.
    found.Things = unlocksOf([level = ++found.Level](int needed) { return needed == level; });
  }
  return found;
}

UpgradeMenu::Unlocks<std::vector<WeaponData*>> UpgradeMenu::GetNextLevelTools(const HomebaseItemInstance& workbench) {
  return SearchComingLevels(workbench, &ToolsOfLevels);
}

UpgradeMenu::Unlocks<BuildingRows> UpgradeMenu::GetNextLevelBuildings(const HomebaseItemInstance& headquarters) {
  return SearchComingLevels(headquarters, &BuildingsOfLevels);
}

UpgradeMenu::Unlocks<std::vector<ProductGain>> UpgradeMenu::GetNextLevelRecipe(const HomebaseItemInstance& building) {
  // The building is captured by reference, which holds because the search is over before this
  // method returns.
  return SearchComingLevels(building, [&](const LevelFilter& isAsked) { return GainsOfLevels(building, isAsked); });
}

void UpgradeMenu::OnFocusIn() {
  Menu::OnFocusIn();
  // Only the cost is renewed here; levels, unlocks and gains stay as OnPush has left them.
  buildingInfoContainer->RefreshCost();
}

void UpgradeMenu::OnPop() {
  ClearBuildingPreview();
  Menu::OnPop();
}

}  // namespace Game
