/*
 * Shows the cost of the laid-out pieces and passes the player's decision on to the placement.
 * Setup stores the arguments of the running mode and listens to the placement, whose events then
 * fill the cost list and switch the confirm button. Confirm and cancel both end in
 * freeForm_.Confirm, with true or false. The menu is refreshed from here too, as its rows and
 * costs depend on the same resources.
 */
#include "game/screens/buildings/build_cost_ui_container.h"

#include "engine/base/text.h"
#include "game/data/records/items/resource_data.h"
#include "game/homebase/placement/base_building_placement.h"
#include "game/homebase/placement/building_placement_component.h"
#include "game/hud/base/base_in_view.h"
#include "game/screens/buildings/build_mode_menu.h"
#include "game/screens/items/recipes/crafting_container.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/popups/global_event_manager.h"

namespace Game {

void BuildCostUiContainer::Setup(const FreeFormBuildingEventArgs& freeForm, BuildModeMenu& parentMenu) {
  parentMenu_ = parentMenu;
  freeForm_ = freeForm;
  placement_ = FindBuildingPlacement()->HomeBaseComponent;
  // The menu calls Setup again whenever another piece is chosen. Without this, the old
  // subscriptions would stay and each event would be handled twice.
  listeners_.End();
  placement_->CanValidateFreeForm.Subscribe<&BuildCostUiContainer::CanValidateFreeForm>(*this, listeners_);
  placement_->FreeFormUIUpdate.Subscribe<&BuildCostUiContainer::FreeFormUIUpdate>(*this, listeners_);
  placement_->FreeFormPlacementFailed.Subscribe<&BuildCostUiContainer::FreeFormPlacementFailed>(*this, listeners_);
  SetQuantity(quantity_);
  placement_->UpdateFreeFormUI();  // pieces of another structure may be waiting
}

void BuildCostUiContainer::SetQuantity(int quantity) {
  quantity_ = quantity;
  if (!freeForm_.Data) return;
  const std::string name = Engine::ToUpper(freeForm_.Data->Name());
  // A piece named Wall reads WALL at 0 and WALL: x3 at 3.
  QuantityTxt->SetText(quantity < 1 ? name : Engine::Format("{0}: x{1}", name, quantity));
}

void BuildCostUiContainer::ClearRecipe() {
  CurrencyList->SetTotalCount(0);
}

void BuildCostUiContainer::CanValidateFreeForm(bool can) {
  const BuildingItemData* structure = parentMenu_ ? parentMenu_->SelectedBuilding() : nullptr;
  // The placement's consent isn't enough: without a menu, a selected row or a buildable structure
  // the button stays off.
  ConfirmButton->SetIsEnable(can && structure && structure->IsBuildable());
}

void BuildCostUiContainer::FreeFormUIUpdate(const ResourceList& totalRecipe) {
  const bool isEmpty = placement_->FreeFormBuildingCount() == 0;
  // With nothing laid out there is nothing to confirm, whatever the placement said before.
  if (isEmpty) CanValidateFreeForm(false);
  parentMenu_->btn_cancel->SetIsEnable(!isEmpty);
  CurrencyList->SetTotalCount(static_cast<int>(totalRecipe.size()));
  int index = 0;
  for (const auto& [resource, amount] : totalRecipe) {
    Engine::GameObject& cell = *CurrencyList->GetItemByDataIndex(index++);
    ShowCost(*cell.Get<CurrencyListItem>(), *resource, amount, OwnedQuantity(*resource));
    // A resource with amount 0 keeps its cell and is merely hidden, so the cells stay in step with
    // the recipe's order.
    cell.SetActive(amount != 0);
  }
  parentMenu_->RefreshRecipeCost();
  parentMenu_->RefreshStructures();
}

void BuildCostUiContainer::FreeFormPlacementFailed(ResponseStatus status, const ResourceList& recipe) {
  if (status != ResponseStatus::NotEnoughResources) return GlobalEventManager::BuildStructureRequestFailedEvent(status);
  CanValidateFreeForm(true);  // for when the player has bought them
  GlobalEventManager::NotEnoughResources(recipe, {});
}

void BuildCostUiContainer::ConfirmMultipleBuild_OnClick() {
  if (!parentMenu_) return;
  parentMenu_->UIManager->CloseContextMenus();
  // Switched off before the call, not after it: a failure reported from within Confirm may switch
  // the button on again, and that must last.
  CanValidateFreeForm(false);
  freeForm_.Confirm(true);
  parentMenu_->RefreshRecipeCost();
}

// That ends the placement's mode, which the menu begins anew.
void BuildCostUiContainer::CancelMultipleBuild_OnClick() {
  if (!parentMenu_) return;
  parentMenu_->UIManager->CloseContextMenus();
  ClearRecipe();
  freeForm_.Confirm(false);
  parentMenu_->ChangeFreeformBuildingPreeview();
}

}  // namespace Game
