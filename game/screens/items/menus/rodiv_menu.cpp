/*
 * Lets the player choose lost items, starts their timed recovery, and then offers to skip the wait
 * or to collect them. OnPush picks the building and the inventory that the other methods work on.
 * ApplyFilter rebuilds the list of lost items and goes on to UpdateLayout, which derives texts and
 * locks from the state of the recovery and calls UpdateCounts for what also changes with each
 * transfer. Items chosen without starting a recovery can return to the lost inventory when the
 * listeners are unregistered.
 */
#include "game/screens/items/menus/rodiv_menu.h"

#include <array>

#include "game/core/localization/localization_manager.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/items/inventories/inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/buildings/rodiv_building_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/screens/items/slots/inventory_item_manager.h"
#include "game/screens/items/slots/item_moves.h"
#include "game/ui/buttons/button_behaviour.h"
#include "game/ui/look/menu_header.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/menus/menu_stack.h"
#include "game/ui/navigation/screen_params.h"
#include "game/ui/popups/global_event_manager.h"
#include "game/ui/time/string_utilities.h"

namespace Game {

// In the same order as the categories in ApplyFilter, since one index picks from both. A filter
// added here needs its entry there too.
static constexpr std::array recoveryFilterKeys{"UI_Menu_NoFilter", "UI_Menu_Weapons", "UI_Menu_Gear",
                                               "UI_Menu_Resources"};

// A building named by the param wins. If it is missing or of another type, the first one with a
// recoverItem inventory is tried, and the result is null if that fails too.
static std::shared_ptr<RodivBuildingInstance> RecoveryBuildingOf(const MenuArgument& param) {
  const auto* given = param.As<RodivMenuPushParam>();
  if (auto named = std::dynamic_pointer_cast<RodivBuildingInstance>(given ? given->BuildingInstance : nullptr)) {
    return named;
  }
  const auto all = Profile().Homebase.GetBuildingsByInventory(InventoryType::recoverItem);
  return all.empty() ? nullptr : std::dynamic_pointer_cast<RodivBuildingInstance>(all.front());
}

void RodivMenu::OnCreated() {
  FilterSelector->IndexChange.Subscribe<&RodivMenu::ApplyFilter>(*this);
  countdown->TimerComplete.Subscribe<&RodivMenu::UpdateLayout>(*this);
}

void RodivMenu::OnPush(const MenuArgument& param) {
  Menu::OnPush({});
  const auto building = RecoveryBuildingOf(param);
  if (!building) return;
  const auto chosen = building->PreRecoveryInventory ? building->PreRecoveryInventory : building->rodivInventory;
  if (!chosen) return;
  // Set only once both building and inventory are known. ApplyFilter and UpdateLayout do nothing
  // while it is null.
  buildingInstance_ = building;
  lostInventory_ = Profile().Inventories.lostInventory;

  if (menuHeader) menuHeader->SetTitle(LocalizationManager::Localize("RodivBuilding_Name"));
  Description->SetText(LocalizationManager::Localize("RodivBuilding_MenuTopInfo"));
  if (auto* controller = FindInventoryItems()) controller->RodivLostItemInventory = lostItemList;
  rodivList->Setup(chosen);
  // Assigned, not subscribed, so another push replaces the callback instead of adding a second
  // one.
  rodivList->CallBackOnTransfertInventoryComplete = [this] {
    rodivList->RefreshContent();
    UpdateCounts();
  };
  FilterSelector->Init(recoveryFilterKeys.size(), /*isLooping=*/true);
  FilterSelector->SelectedIndex = 0;
  // Called directly so that the first fill doesn't depend on the selector raising IndexChange.
  // rodivList must be set up before this, because UpdateCounts reads its inventory.
  ApplyFilter(0);
}

// A skip changes the timer, or has even brought the items back.
void RodivMenu::OnFocusIn() {
  Menu::OnFocusIn();
  rodivList->RefreshContent();
  UpdateLayout();
}

void RodivMenu::UnregisterBaseListeners() {
  Menu::UnregisterBaseListeners();
  // Once a recovery has started, the chosen items belong to it and must stay. Before that they are
  // only set aside, and go back to the lost ones.
  if (!buildingInstance_ || buildingInstance_->RecoveryStarted() || !buildingInstance_->PreRecoveryInventory) return;
  for (const auto& item : buildingInstance_->PreRecoveryInventory->GetAllItems()) MoveInto(lostInventory_, *item);
}

void RodivMenu::ApplyFilter(int index) {
  if (!buildingInstance_) return;
  const CategoryDefinitionData& roles = CategoryRoles();
  // The null category stands for no filter. Index 2, for instance, pairs the gear title with the
  // gear category.
  const std::array<CategoryData*, 4> categories{nullptr, roles.Weapon(), roles.Gear(), roles.Resource()};
  FilterSelector->SetTitle(LocalizationManager::Localize(recoveryFilterKeys.at(static_cast<size_t>(index))));
  lostItemList->Setup(lostInventory_, categories.at(static_cast<size_t>(index)));
  lostItemList->SetupTransfertInventoryTarget(rodivList.Get());
  UpdateLayout();  // the new slots must not let items into a recovery that runs
}

void RodivMenu::UpdateLayout() {
  if (!buildingInstance_) return;
  const bool hasStarted = buildingInstance_->RecoveryStarted(), isComplete = buildingInstance_->IsRecoveryComplete();
  // Three states: not started offers to recover, running offers to skip, complete offers to
  // collect. RecoverButton_OnClick tests in the same order, so label and action agree.
  const char* action = !hasStarted ? "UI_Btn_Recover" : isComplete ? "UI_Btn_CollectAll" : "UI_HUD_BuildingSkipTime";
  recoverBtnLabel->SetText(LocalizationManager::Localize(action));
  overlay->SetActive(hasStarted);
  Whereabouts->SetText(LocalizationManager::Localize(isComplete ? "UI_Txt_ScoutsAreBack" : "UI_Txt_ScoutsAreOut"));
  progressBar->SetActive(buildingInstance_->RecoveryTimer && !isComplete);
  for (const auto& slot : lostItemList->SlotList) slot->DoubleTapIsAllowed = !hasStarted;
  UpdateCounts();
  if (buildingInstance_->RecoveryTimer) countdown->Setup(*buildingInstance_->RecoveryTimer);
}

void RodivMenu::UpdateCounts() {
  const InventoryBase& chosen = *rodivList->Inventory;
  const std::string count = Engine::Format("{0}/{1}", chosen.CurrentCapacity(), chosen.CurrentMaximumCapacity());
  totalItems->SetText(LocalizationManager::LocalizeWithVar("RodivBuilding_Menu_ItemToRecoverText", count));
  totalTime->SetText(EstimatedTime());
  NothingLost->SetActive(lostInventory_->IsEmpty() && chosen.IsEmpty());
  // Reads the state that the line before has just set, so the two can't change places.
  lostItemList->ScrollView->Object().SetActive(!NothingLost->IsActiveSelf() && !buildingInstance_->RecoveryStarted());
  // A started recovery keeps the button on even with nothing in the list, as it then serves to
  // skip or collect.
  RecoverButton->SetIsEnable(!chosen.IsEmpty() || buildingInstance_->RecoveryStarted());
  rodivListCanvasGroup->TakesRaycasts = !buildingInstance_->RecoveryStarted();
  const bool isRunning = buildingInstance_->RecoveryTimer && !buildingInstance_->IsRecoveryComplete();
  ShowPart(countdown, !chosen.IsEmpty() || isRunning);
}

// Adds up time by quantity: two items of 60 seconds and one of 30 make 150. A per-item override of
// 10 turns that into 30, and a global override replaces the sum, even when nothing is chosen.
std::string RodivMenu::EstimatedTime() const {
  const RodivBuildingInstance& building = *buildingInstance_;
  double seconds = 0;
  for (const auto& item : rodivList->Inventory->GetAllItems()) {
    if (item->Data()) seconds += building.OverrideTimerByItem.value_or(item->Data()->RecoveryTime()) * item->Quantity();
  }
  if (building.OverrideGlobalTimer) seconds = *building.OverrideGlobalTimer;
  if (seconds > 0 && !building.IsRecoveryComplete()) return StringUtilities::GetShortCountdown(seconds);

  const auto isNoTime = [](const std::optional<TimerDuration>& time) {
    return time && static_cast<double>(*time) == 0;
  };
  // The sum is also 0 when nothing is chosen, so only an override of exactly 0 counts as free;
  // otherwise dashes are shown.
  const bool isFree = isNoTime(building.OverrideGlobalTimer) || isNoTime(building.OverrideTimerByItem);
  return isFree ? LocalizationManager::Localize("UI_Rodiv_Recover_Timer_Free") : "--:--";
}

void RodivMenu::RecoverButton_OnClick() {
  // A copy of the pointer keeps the building at hand after Pop, whatever becomes of the menu's
  // own.
  const auto building = buildingInstance_;
  if (!building) return;
  InventoryItemManager::CloseAnyContextMenu();
  if (!building->RecoveryStarted()) {
    // If the recovery can't start, the layout stays as it is and the player can go on choosing.
    if (building->StartRecovery()) UpdateLayout();
  } else if (!building->IsRecoveryComplete()) {
    GlobalEventManager::SkipTimerRequest(building);
  } else {
    // The menu is popped while RecoveryStarted still holds, a state in which
    // UnregisterBaseListeners moves nothing back.
    Menus().Pop();
    building->TimerComplete(/*skipCost=*/0);
  }
}

}  // namespace Game
