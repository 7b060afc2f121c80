/*
 * Runs the menu in which structures are chosen and laid out in the world. Choosing a row is the
 * centre of it: it shows the cost of one piece, gives the placement its preview and sets up the
 * cost panel with the mode's arguments. The selection is an index into buildingListStructure_, so
 * the list's count and that vector have to match. A row wanted from outside waits in itemToSelect_
 * until the tab is selected. Leaving by a pop or by another tab goes through EndPlacement, which
 * drops what was not confirmed.
 */
#include "game/screens/buildings/build_mode_menu.h"

#include "engine/ui/controls/scroll_view.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/available_items.h"
#include "game/data/records/items/resource_data.h"
#include "game/homebase/placement/base_building_placement.h"
#include "game/homebase/placement/building_placement_component.h"
#include "game/hud/base/base_in_view.h"
#include "game/screens/buildings/build_cost_ui_container.h"
#include "game/screens/items/recipes/crafting_container.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/navigation/redirection_manager.h"
#include "game/ui/popups/global_event_manager.h"

namespace Game {

// The arguments of a mode that has ended stay behind.
static std::optional<FreeFormBuildingEventArgs> RunningFreeForm() {
  const BaseBuildingPlacement* placement = FindBuildingPlacement();
  // Hence the check of IsFreeForm: without it, callers would take old arguments for a running
  // mode.
  return placement && placement->IsFreeForm() ? placement->GetFreeFormData() : std::nullopt;
}

void BuildModeMenu::Open(HomebaseItemData& structure) {
  // The event has to come first, as the arguments to push exist only once the mode runs. If it
  // didn't start, no menu is opened.
  GlobalEventManager::Events().StartBuildingCreation.Raise(structure);
  const auto freeForm = RunningFreeForm();
  if (!freeForm) return;
  Menus().PopAllAbove(MenuAddresses::MetaHud);  // a screen blurs the world, also from below
  Menus().Push(MenuAddresses::BuildModeMenu, *freeForm);
}

void BuildModeMenu::OnCreated() {
  BackgroundCloseIsEnable = false;
  ShowHardCurrency = false;
  BottomInputBlockerIsEnable = false;
  btn_cancel->ButtonClickSnd = "UnequipItem";
  btn_validate->ButtonClickSnd = "SwitchTab";
  WritePart(btn_cancel->ButtonLabel, LocalizationManager::Localize("UI_HUD_BuildingCancel"));
  WritePart(btn_validate->ButtonLabel, LocalizationManager::Localize("UI_HUD_BuildingConfirm"));

  RecipeList->OnItemData.Subscribe<&BuildModeMenu::FillCostCell>(*this);
  buildingList->OnItemData.Subscribe<&BuildModeMenu::FillRow>(*this);
  buildingList->OnItemSelect.Subscribe<&BuildModeMenu::OnRowSelected>(*this);
  buildingList->OnItemDeselect.Subscribe(*this, [](const ListEventData& row) {
    if (row.Cell) row.Cell->Get<BuildingListItem>()->SetIsSelected(false);
  });
  buildingList->Object().Get<Engine::ScrollView>()->Scrolled.Subscribe(*this, [this](Engine::Vector2) {
    if (UIManager) UIManager->CloseContextMenus();
  });
  MenuTabs->DefaultSelectedIndex = MenuTabs->getTabIndexByType(TabsType::BuildingStructure);
}

void BuildModeMenu::OnPush(const MenuArgument& param) {
  Menu::OnPush({});
  buildingListStructure_ = AvailableBuildings(BuildingKind::Structure);
  const auto* freeForm = param.As<FreeFormBuildingEventArgs>();
  // Pushed by the placement, the menu preselects the piece that is already in hand; any other
  // argument is treated as a redirection.
  freeForm ? SelectLater(SubCategoryName(*freeForm->Data)) : ApplyRedirectionParam(param);
}

void BuildModeMenu::ApplyRedirectionParam(const MenuArgument& param) {
  if (const std::string* structure = param.RedirectedTo()) SelectLater(*structure);
}

void BuildModeMenu::SelectLater(std::string_view subCategory) {
  // A negative index, for a subcategory that isn't in the list, becomes 0 and so the first row.
  itemToSelect_ = std::max(IndexOfTrade(buildingListStructure_, subCategory), 0);
  // Before the tabs have made their first selection, that selection will pick up itemToSelect_ by
  // itself. Afterwards the tab must be selected here, or the wish would lie unused.
  if (MenuTabs->FirstSelectionComplete) MenuTabs->SelectTab(TabsType::BuildingStructure);
}

void BuildModeMenu::OnTabClicked(const std::string& category) {
  Menu::OnTabClicked(category);
  // With -1, SelectedBuilding answers none while the list is being filled anew.
  buildingList->SetSelectedIndex(-1);
  if (MenuTabs->SelectedTab()->Type != TabsType::BuildingStructure) {
    EndPlacement();
    return RedirectionManager::Goto("BuildingMenu_" + category);  // which pops this one
  }
  WritePart(listTitleTxt, LocalizationManager::Localize("UI_Menu_Structures"));
  buildingList->SetTotalCount(static_cast<int>(buildingListStructure_.size()));
  // The wish is used once: with 3 waiting, row 3 is selected now and row 0 at the next change of
  // tab. An empty list leaves it waiting.
  if (!buildingListStructure_.empty()) buildingList->SetSelectedIndex(std::exchange(itemToSelect_, 0));
}

const BuildingItemData* BuildModeMenu::SelectedBuilding() const {
  const int index = buildingList->SelectedIndex();
  // Points into the vector. RefreshStructures overwrites the rows in place, so the pointer then
  // shows new content, but the next OnPush replaces the vector and ends its validity.
  return buildingList->IsIndexOutOfRange(index) ? nullptr : &buildingListStructure_.at(index);
}

// Pieces that can't be built would be laid out all the same, and refused at the end.
void BuildModeMenu::FillRow(const ListEventData& row) {
  const BuildingItemData& structure = buildingListStructure_.at(row.ItemIndex);
  auto& item = *row.Cell->Get<BuildingListItem>();
  item.Index = row.ItemIndex;
  item.SetData(structure);
  row.Cell->Name = SubCategoryName(*structure.Building());
  // A cell may have shown the selected row before, and would keep its mark.
  if (row.ItemIndex != buildingList->SelectedIndex()) item.SetIsSelected(false);
  row.Cell->Get<ButtonBehaviour>()->SetIsEnable(structure.IsBuildable());
}

void BuildModeMenu::OnRowSelected(const ListEventData& row) {
  UIManager->CloseContextMenus();
  row.Cell->Get<BuildingListItem>()->SetIsSelected(true);
  if (UIManager->TutorialManager) {
    UIManager->TutorialManager->ChangeCategoryRestriction(SubCategoryName(*SelectedBuilding()->Building()));
  }
  RefreshRecipeCost();
  ChangeFreeformBuildingPreeview();
}

void BuildModeMenu::RefreshRecipeCost() {
  const BuildingItemData* row = SelectedBuilding();
  // Without a selection the count is 0, so no cell is left for FillCostCell, which relies on there
  // being one.
  RecipeList->SetTotalCount(row ? static_cast<int>(row->Building()->Recipe().size()) : 0);
}

// In the order that they have: the selection is known by its place.
void BuildModeMenu::RefreshStructures() {
  for (BuildingItemData& row : buildingListStructure_) row = GetRecipe(*row.Building());
  buildingList->RefreshCells();
}

void BuildModeMenu::FillCostCell(const ListEventData& cell) {
  // The cell's index is the place in the recipe: cell 2 shows the third cost.
  const auto& [resource, amount] = *std::next(SelectedBuilding()->Building()->Recipe().begin(), cell.ItemIndex);
  ShowCost(*cell.Cell->Get<CurrencyListItem>(), *resource, amount, OwnedQuantity(*resource));
}

void BuildModeMenu::ChangeFreeformBuildingPreeview() {
  if (!SelectedBuilding()) return;
  HomebaseItemData& structure = *SelectedBuilding()->Building();
  // A running mode only gets another preview. After a cancel the mode has ended, so the event has
  // to start a new one.
  if (RunningFreeForm()) {
    FindBuildingPlacement()->ChangeBuildingPreview(structure);
  } else {
    GlobalEventManager::Events().StartBuildingCreation.Raise(structure);
  }
  // Asked again, because the event above may have started a mode, or failed to. The cost panel
  // must get the arguments of the one that runs now.
  if (const auto freeForm = RunningFreeForm()) BuildCostUiContainer->Setup(*freeForm, *this);
}

void BuildModeMenu::OnFocusIn() {
  Menu::OnFocusIn();
  // What the player owns may have changed while another screen had the focus, so the placement is
  // asked to bring the costs up to date.
  if (RunningFreeForm()) FindBuildingPlacement()->HomeBaseComponent->UpdateFreeFormUI();
}

void BuildModeMenu::CloseBuildModeMenu_OnClick() {
  Menus().PopAllAbove(MenuAddresses::MetaHud);
}

void BuildModeMenu::OnPop() {
  EndPlacement();
  Menu::OnPop();
}

void BuildModeMenu::EndPlacement() {
  GlobalEventManager::Events().BuildingPlacementMode.Raise(false);
  // Both a change of tab and OnPop come here. Once the mode has ended, the second call finds no
  // arguments and doesn't cancel again.
  if (const auto freeForm = RunningFreeForm()) freeForm->Confirm(false);
}

}  // namespace Game
