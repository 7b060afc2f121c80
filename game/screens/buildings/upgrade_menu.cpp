#include "game/screens/buildings/upgrade_menu.h"

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/screens/buildings/building_info_container.h"
#include "game/screens/buildings/building_preview.h"
#include "game/screens/buildings/building_recipes.h"
#include "game/screens/buildings/building_stats.h"
#include "game/ui/hub/ui_manager.h"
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

  ShowPart(BuildingStats, false);
  ShowPart(BuildingRecipes, false);
  ShowPart(NextLevelContainer, building.NextData() != nullptr);
  building.NextData() ? ShowNextLevel(building) : BuildingStats->Setup(building, nullptr, /*isUpgrade=*/false);
  ShowPart(StatsHeader, building.NextData() && BuildingStats->Object().IsActiveSelf());
  if (UIManager->TutorialManager) UIManager->TutorialManager->ChangeCategoryRestriction(Engine::ToLower(trade));
}

void UpgradeMenu::ShowHeader(const HomebaseItemInstance& building) const {
  const HomebaseItemData& data = *building.Data();
  menuHeader->SetTitle(data.Name());
  menuHeader->SetBannerPath(data.MenuHeaderUpgradeImg().stringValue.empty() ? data.Image()
                                                                            : data.MenuHeaderUpgradeImg());
  if (!data.MenuHeaderUpgradeColor().empty()) menuHeader->SetBannerColor(data.MenuHeaderUpgradeColor());
  CurrentLevel->SetText(LocalizationManager::LocalizeWithVar("UI_Lvl_x", data.Level()));
}

void UpgradeMenu::ShowNextLevel(const HomebaseItemInstance& building) {
  NextLevel->SetText(LocalizationManager::LocalizeWithVar("UI_Lvl_x", building.NextData()->Level()));
  if (IsCategory(CategoryRoles().Workbench(), building.SubCategory())) return ShowNextUnlocks(building, &ToolsOfLevels);
  if (IsCategory(CategoryRoles().HQ(), building.SubCategory())) return ShowNextUnlocks(building, &BuildingsOfLevels);
  ShowNextUnlocks(building, [&](const LevelFilter& isAsked) { return ProductsOfLevels(building, isAsked); });
  BuildingStats->Setup(building, nullptr, /*isUpgrade=*/true);
}

// Those of the first level to come that has any.
template <class Search>
void UpgradeMenu::ShowNextUnlocks(const HomebaseItemInstance& building, Search unlocksOf) {
  const int next = building.NextData()->Level();
  int highest = next;
  for (const auto* row : MetaData().GetBuildingDataBySubCategory(building.SubCategory())) {
    highest = std::max(highest, row->Level());
  }
  for (int level = next; level <= highest; ++level) {
    const auto unlocks = unlocksOf([level](int needed) { return needed == level; });
    if (unlocks.empty()) continue;
    ListNextLevelHeader->SetText(level == next ? LocalizationManager::Localize("UI_Txt_UnlockAtNextLevel")
                                               : LocalizationManager::LocalizeWithVar("UI_Txt_EventUnlockAt", level));
    return BuildingRecipes->Setup(unlocks, nullptr);
  }
}

void UpgradeMenu::OnFocusIn() {
  Menu::OnFocusIn();
  buildingInfoContainer->RefreshCost();
}

void UpgradeMenu::OnPop() {
  ClearBuildingPreview();
  Menu::OnPop();
}

}  // namespace Game
