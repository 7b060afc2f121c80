// The buttons of a selected building, and the screens that they open.
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/world/encounter_data.h"
#include "game/data/rows.h"
#include "game/data/tables/encounter_tables.h"
#include "game/homebase/buildings/building_kind.h"
#include "game/homebase/scene/homebase_world_manager_component.h"
#include "game/hud/base/base_in_view.h"
#include "game/hud/buildings/building_ui.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player_profile_component.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/navigation/screen_params.h"
#include "game/ui/toasts/notification_manager.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

// None for a building whose menu needs to know it.
static const char* MenuOfTrade(const CategoryData* trade) {
  // The first role that fits decides. HasFunction and btn_function_OnClick both build on this
  // answer, so a role added here gets its button and its screen together.
  const CategoryDefinitionData& roles = CategoryRoles();
  if (IsCategory(roles.TradeStation(), trade)) return UIManager::TradeMenu;
  if (IsCategory(roles.Mailbox(), trade)) return UIManager::InboxMenu;
  if (IsCategory(roles.Stash(), trade)) return UIManager::StashMenu;
  if (IsCategory(roles.Workbench(), trade)) return UIManager::CraftingMenu;
  if (IsCategory(roles.WarRoom(), trade)) return UIManager::LeaderboardMenu;
  return nullptr;
}

// The base moves only to where an outpost is. Answers the region that has to be unlocked before, or none.
static std::shared_ptr<MapRegionInstance> RegionThatHoldsUpCaravan() {
  std::shared_ptr<MapRegionInstance> locked;
  for (const EncounterData* outpost : FindRows(MetaData().Encounters.encounterData, [](const EncounterData& row) {
         return row.Enabled() && row.EncounterType() == EncounterType::outpost;
       })) {
    const auto region = Profile().Map.GetMapRegion(outpost->RegionID());
    // One open outpost is enough to let the caravan go. With region A locked and region B unlocked
    // the answer is none, whatever their order. An outpost whose region isn't found counts as open
    // too.
    if (!region || region->State() == RegionState::unlocked) return nullptr;
    // Keeps the first locked region in the order of the rows, which is the one the player gets to
    // read about.
    if (!locked) locked = region;
  }
  return locked;
}

static void SetOutWithCaravan() {
  HomebaseWorldManagerComponent* world = FindWorldManager();
  if (!world) return;
  // A locked region ends the matter with a message, before the world map is touched.
  if (const auto region = RegionThatHoldsUpCaravan()) {
    return Hub().notificationManager->addNotificationMessage(
        LocalizationManager::LocalizeWithVar("UI_Txt_NoPlaceForBase", region->Name()));
  }
  // The mode is set before the switch starts, so the map is already in it when the view changes.
  world->WorldMapComponent()->SetCaravanMode(true);
  world->StartSwitchToWorld({0, 0, 0});
}

void BuildingUI::ConnectOptionButtons() {
  btn_infoBuilding->ButtonComponent()->Clicked.Subscribe<&BuildingUI::btn_info_OnClick>(*this);
  btn_upgradeBuilding->ButtonComponent()->Clicked.Subscribe<&BuildingUI::btn_upgrade_OnClick>(*this);
  btn_functionBuilding->ButtonComponent()->Clicked.Subscribe<&BuildingUI::btn_function_OnClick>(*this);
  btn_moveBuilding->ButtonComponent()->Clicked.Subscribe<&BuildingUI::btn_move_OnClick>(*this);
  btn_destroyBuilding->ButtonComponent()->Clicked.Subscribe<&BuildingUI::btn_destroy_OnClick>(*this);
}

void BuildingUI::TellOptionChosen() const {
  // Calls a copy, because the callback may lead back to ShowBuildingOption and replace the stored
  // function while it is still running. An empty function is skipped.
  if (const std::function<void()> callback = callBackOptionClick_) callback();
}

// Any of three things will do: a menu of its own, the caravan, or an inventory type. Setup uses
// this for the icon and ShowBuildingOption for the button.
bool BuildingUI::HasFunction() const {
  const CategoryData* trade = building_->SubCategory();
  return MenuOfTrade(trade) || IsCategory(CategoryRoles().Caravan(), trade) ||
         building_->Data()->InventoryType() != InventoryType::none;
}

void BuildingUI::ShowBuildingOption(std::function<void()> onOptionChosen) {
  PlayUISound("SelectItem");
  if (const auto& tutorial = Hub().TutorialManager) {
    tutorial->ChangeCategoryRestriction(SubCategoryName(*building_->Data()));
  }
  callBackOptionClick_ = std::move(onOptionChosen);
  // Stores the same building again for the sake of the event that goes with it, which tells the
  // cheat tools what is selected. The argument is a copy, so moving it into the member is
  // harmless.
  SetBuildingInstance(building_);
  // Must be set before RefreshDisplay below, which shows the title and hides the badges by it.
  isSelected_ = true;
  // The last index is one less than the count: among 5 children the panel moves to 4.
  Object().SetPlaceAmongChildren(static_cast<int>(Object().Parent()->Children().size()) - 1);  // over its neighbours'
  ShowPart(BuildingOptionsContainer, true);
  RefreshUpgradeState();

  ShowPart(btn_infoBuilding, true);
  // At the highest level there is no next data, and so nothing to upgrade to.
  ShowPart(btn_upgradeBuilding, building_->NextData() != nullptr);
  // A building in use still shows the button, but disabled.
  btn_upgradeBuilding->SetIsEnable(!building_->buildingIsInUse());
  // Having a function isn't enough, the data must also allow access to it.
  ShowPart(btn_functionBuilding, HasFunction() && building_->Data()->ActionAccessible());
  ShowPart(btn_moveBuilding, false);
  ShowPart(btn_destroyBuilding, false);
  for (const auto& button : {btn_infoBuilding, btn_upgradeBuilding, btn_functionBuilding}) button->ForceRelease();
  // Comes last, to bring title, badges and reveal button in line with the selection.
  RefreshDisplay();
}

// The reverse of ShowBuildingOption, though with a smaller refresh: only the reveal state and the
// title depend on the selection. The stored callback stays until the next selection replaces it.
void BuildingUI::HideBuildingOption() {
  isSelected_ = false;
  ShowPart(BuildingOptionsContainer, false);
  RefreshRevealState();
  RefreshTitle();
}

void BuildingUI::btn_info_OnClick() {
  // As with the other options, the one who selected the building hears of the choice before the
  // screen opens.
  TellOptionChosen();
  const bool isHeadquarters = IsCategory(CategoryRoles().HQ(), building_->SubCategory());
  Menus().Push(isHeadquarters ? UIManager::GrimoireBuildingInfoPopup : UIManager::BuildingInfoPopup,
               BuildingInfoParams{{}, building_});
}

void BuildingUI::btn_upgrade_OnClick() {
  TellOptionChosen();
  Menus().Push(UIManager::UpgradeMenu, UpgradeMenuPushParam{{{}, building_}, this});
}

void BuildingUI::btn_function_OnClick() {
  TellOptionChosen();
  PlayUISound("GoInButton");
  // A menu found by sub category goes before the inventory type. A mailbox opens the inbox even if
  // its data names an inventory as well.
  if (const char* menu = MenuOfTrade(building_->SubCategory())) return Menus().Push(menu);
  if (IsCategory(CategoryRoles().Caravan(), building_->SubCategory())) return SetOutWithCaravan();
  // These screens work on one particular building and so get it as a parameter, unlike the menus
  // above. Types without a case open nothing.
  switch (building_->Data()->InventoryType()) {
    case InventoryType::transform:
      return Menus().Push(UIManager::TransformMenu, TransformMenuPushParam{{{}, building_}});
    case InventoryType::repair:
      return Menus().Push(UIManager::RepairMenu, RepairMenuPushParam{{{}, building_}});
    case InventoryType::repairUpgradeItem:
      return Menus().Push(UIManager::UpgradeItemMenu, UpgradeItemMenuPushParam{{{}, building_}});
    case InventoryType::recoverItem:
      return Menus().Push(UIManager::RodivMenu, RodivMenuPushParam{{}, building_});
    default:
      return;
  }
}

}  // namespace Game
