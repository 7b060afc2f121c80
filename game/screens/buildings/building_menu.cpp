/*
 * Runs the menu of new buildings: a tab decides the kind, the kind fills the list, and the chosen
 * row fills the info container. A redirection is turned into a tab and a row; the row waits in
 * itemToSelect_ until OnTabClicked has loaded that tab's buildings. List events carry indexes into
 * curBuildingListData_, so the list's count and that vector have to change together. Leaving the
 * menu also clears the building preview.
 */
#include "game/screens/buildings/building_menu.h"

#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/layout/layout_node.h"
#include "game/core/localization/localization_manager.h"
#include "game/screens/buildings/build_mode_menu.h"
#include "game/screens/buildings/building_info_container.h"
#include "game/screens/buildings/building_preview.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

namespace {

struct BuildingTab {
  TabsType Type;
  BuildingKind Kind;
  const char* TitleKey;
};

// OnTabClicked looks up the selected tab here and dereferences the result at once, so a tab type
// that MenuTabs can select needs an entry. PlaceCalled searches in this order, and the first match
// wins.
constexpr BuildingTab buildingTabs[] = {
    {TabsType::Building, BuildingKind::Furnishing, "UI_Menu_Buildings"},
    {TabsType::BuildingDefence, BuildingKind::Defense, "UI_Menu_Defense"},
    {TabsType::BuildingStructure, BuildingKind::Structure, "UI_Menu_Structures"},
    {TabsType::BuildingDecoration, BuildingKind::Decoration, "UI_Menu_Decorations"}};

// The tab and its row.
std::pair<TabsType, int> PlaceCalled(const std::string& name) {
  for (const BuildingTab& tab : buildingTabs) {
    if (name == ToText(tab.Type)) return {tab.Type, 0};
    if (const int row = IndexOfTrade(AvailableBuildings(tab.Kind), name); row >= 0) return {tab.Type, row};
  }
  // A name that fits no tab and no available building still opens the menu, at the first row of
  // this tab.
  return {TabsType::Building, 0};
}

}  // namespace

void BuildingMenu::OnCreated() {
  buildingList->ItemSelectSnd.clear();  // the rows have their own
  buildingList->OnItemData.Subscribe<&BuildingMenu::FillRow>(*this);
  buildingList->OnItemSelect.Subscribe<&BuildingMenu::OnRowSelected>(*this);
  // A deselected row may have no cell. Nothing needs to be unmarked then, since FillRow clears the
  // mark when it fills a cell for a row that isn't selected.
  buildingList->OnItemDeselect.Subscribe(*this, [](const ListEventData& row) {
    if (row.Cell) row.Cell->Get<BuildingListItemLong>()->SetIsSelected(false);
  });
}

void BuildingMenu::OnPush(const MenuArgument& param) {
  Menu::OnPush({});
  ApplyRedirectionParam(param);
}

void BuildingMenu::ApplyRedirectionParam(const MenuArgument& param) {
  const std::string* trade = param.RedirectedTo();
  if (!trade) return;
  const auto [tab, row] = PlaceCalled(*trade);
  MenuTabs->DefaultSelectedIndex = MenuTabs->getTabIndexByType(tab);
  // Set before SelectTab, so that the row is in place when OnTabClicked takes it. If the tabs have
  // not made their first selection yet, the default index set above leads them to the right tab.
  itemToSelect_ = row;
  if (MenuTabs->FirstSelectionComplete) MenuTabs->SelectTab(tab);
}

void BuildingMenu::OnTabClicked(const std::string& category) {
  Menu::OnTabClicked(category);
  // Drops the old selection while curBuildingListData_ still holds the rows that its index refers
  // to.
  buildingList->SetSelectedIndex(-1);
  const BuildingTab& tab = *std::ranges::find(buildingTabs, MenuTabs->SelectedTab()->Type, &BuildingTab::Type);
  WritePart(listTitleTxt, LocalizationManager::Localize(tab.TitleKey));
  curBuildingListData_ = AvailableBuildings(tab.Kind);
  buildingList->SetTotalCount(static_cast<int>(curBuildingListData_.size()));

  // Taken before the early returns, so that a redirected row is used once and can't carry over to
  // a later tab. Without a redirection it is 0, the first row.
  const int row = std::exchange(itemToSelect_, 0);
  if (curBuildingListData_.empty()) return CloseBuildingInfoContainer();
  if (tab.Kind == BuildingKind::Structure) return BuildModeMenu::Open(*curBuildingListData_.at(row).Building());
  buildingList->SetSelectedIndex(row);
  ScrollTo(row);
}

void BuildingMenu::ScrollTo(int row) const {
  // Row 0 gives position 1 and the last row gives 0: with 5 rows, row 1 gives 1 - 1/4 = 0.75. The
  // minimum of 1 avoids a division by zero in a list of one row.
  const int last = std::max(buildingList->TotalCount() - 1, 1);
  Engine::Layouts::Update();
  buildingList->Object().Get<Engine::ScrollView>()->SetNormalizedPosition(
      Engine::Vertical, 1 - static_cast<float>(row) / static_cast<float>(last));
}

void BuildingMenu::FillRow(const ListEventData& row) {
  auto& item = *row.Cell->Get<BuildingListItemLong>();
  item.Index = row.ItemIndex;
  item.SetData(curBuildingListData_.at(row.ItemIndex), /*isDisplay=*/false);
  row.Cell->Name = SubCategoryName(*curBuildingListData_.at(row.ItemIndex).Building());
  // The selected row is left as it is: marking it here would play its selection effects again at a
  // mere refill.
  if (row.ItemIndex != buildingList->SelectedIndex()) item.SetIsSelected(false);
}

void BuildingMenu::OnRowSelected(const ListEventData& row) {
  auto& item = *row.Cell->Get<BuildingListItemLong>();
  HomebaseItemData& building = *curBuildingListData_.at(row.ItemIndex).Building();
  item.SetIsSelected(true);
  UIManager->CloseContextMenus();
  ShowPart(buildingInfoContainer, true);
  // Both values are handed over before Setup, so that it finds those of this building and not of
  // the one chosen before.
  buildingInfoContainer->LimitReach = item.LimitReach;
  buildingInfoContainer->NextLevel = item.NextLevel;
  buildingInfoContainer->Setup(building);
  if (UIManager->TutorialManager) UIManager->TutorialManager->ChangeCategoryRestriction(SubCategoryName(building));
}

void BuildingMenu::CloseBuildingInfoContainer() {
  ShowPart(buildingInfoContainer, false);
  buildingList->SetSelectedIndex(-1);
}

// The player may have bought what was missing.
void BuildingMenu::OnFocusIn() {
  Menu::OnFocusIn();
  buildingList->RefreshCells();
  buildingInfoContainer->RefreshCost();
}

void BuildingMenu::OnPop() {
  ClearBuildingPreview();
  Menu::OnPop();
}

}  // namespace Game
