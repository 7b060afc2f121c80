#pragma once

#include "game/screens/buildings/building_list_items.h"
#include "game/ui/lists/list_base.h"
#include "game/ui/menus/menu.h"
#include "game/ui/tabs/tabs_base.h"

namespace Game {

class BuildingInfoContainer;

// Where the player chooses a new building. Its tab of structures hands over to the build mode. A redirection names a
// tab's type or a building's subcategory: "BuildingMenu_BuildingDefence", "BuildingMenu_Well".
class BuildingMenu final : public Menu {
 public:
  Engine::Ref<TabsBase> MenuTabs;
  Engine::Ref<ListBase> buildingList;
  Engine::Ref<Engine::TextLabel> listTitleTxt;
  Engine::Ref<BuildingInfoContainer> buildingInfoContainer;

  void OnPush(const MenuArgument& param) override;
  void ApplyRedirectionParam(const MenuArgument& param) override;
  void OnTabClicked(const std::string& category) override;
  void OnFocusIn() override;
  void OnPop() override;
  void CloseBuildingInfoContainer();

 private:
  void OnCreated() override;
  void ScrollTo(int row) const;
  void FillRow(const ListEventData& row);
  void OnRowSelected(const ListEventData& row);

  BuildingRows curBuildingListData_;
  int itemToSelect_ = 0;  // at the next change of tab
};

}  // namespace Game
