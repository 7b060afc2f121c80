#pragma once

#include <memory>

#include "game/screens/items/grids/recovery_grids.h"
#include "game/ui/buttons/ui_selector.h"
#include "game/ui/menus/menu.h"

namespace Game {

class ButtonBehaviour;
class RodivBuildingInstance;

// Where the player chooses which lost items are fetched, waits for them and collects them. What is chosen but not sent
// for goes back among the lost items when the menu closes.
class RodivMenu final : public Menu {
 public:
  Engine::Ref<LostItemUIInventory> lostItemList;
  Engine::Ref<RodivUIInventory> rodivList;
  Engine::Ref<Engine::CanvasGroup> rodivListCanvasGroup;
  Engine::Ref<UiSelector> FilterSelector;
  Engine::Ref<Engine::TextLabel> Description, totalTime, totalItems, recoverBtnLabel;
  Engine::Ref<Engine::TextLabel> Whereabouts;  // of the scouts, on the overlay
  Engine::Ref<CountdownUI> countdown;
  Engine::Ref<Engine::GameObject> overlay, progressBar, NothingLost;
  Engine::Ref<ButtonBehaviour> RecoverButton;

  void OnPush(const MenuArgument& param) override;
  void OnFocusIn() override;
  void RecoverButton_OnClick();  // starts, offers to skip, or collects

 private:
  void OnCreated() override;
  void UnregisterBaseListeners() override;
  void ApplyFilter(int index);
  void UpdateLayout();
  void UpdateCounts();
  std::string EstimatedTime() const;

  std::shared_ptr<RodivBuildingInstance> buildingInstance_;
  std::shared_ptr<InventoryBase> lostInventory_;
};

}  // namespace Game
