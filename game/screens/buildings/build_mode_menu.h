#pragma once

#include "game/screens/buildings/building_list_items.h"
#include "game/ui/lists/list_base.h"
#include "game/ui/menus/menu.h"
#include "game/ui/tabs/tabs_base.h"

namespace Game {

class ActionButton;
class BuildCostUiContainer;

// Lies over the base while the player lays out walls and floors. However it is left, what isn't built is dropped.
// It is pushed with the placement's FreeFormBuildingEventArgs, or by a redirection that names a subcategory.
class BuildModeMenu final : public Menu {
 public:
  Engine::Ref<TabsBase> MenuTabs;
  Engine::Ref<ListBase> buildingList;
  Engine::Ref<ListBase> RecipeList;  // of one piece
  Engine::Ref<Engine::TextLabel> listTitleTxt;
  Engine::Ref<Game::BuildCostUiContainer> BuildCostUiContainer;
  Engine::Ref<ActionButton> btn_cancel, btn_validate;

  static void Open(HomebaseItemData& structure);
  void OnPush(const MenuArgument& param) override;
  void ApplyRedirectionParam(const MenuArgument& param) override;
  void OnTabClicked(const std::string& category) override;
  void OnFocusIn() override;
  void OnPop() override;

  const BuildingItemData* SelectedBuilding() const;  // may be none
  void RefreshRecipeCost();
  void RefreshStructures();  // what was built may have been the last that is allowed
  void ChangeFreeformBuildingPreeview();
  void CloseBuildModeMenu_OnClick();

 private:
  void OnCreated() override;
  void SelectLater(std::string_view subCategory);
  void FillRow(const ListEventData& row);
  void OnRowSelected(const ListEventData& row);
  void FillCostCell(const ListEventData& cell);
  void EndPlacement();

  BuildingRows buildingListStructure_;
  int itemToSelect_ = 0;  // at the next change of tab
};

}  // namespace Game
