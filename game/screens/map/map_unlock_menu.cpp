/*
 * Shows one region in a side panel and lets the player buy it. Setup takes the region, moves the
 * highlight on the globe to it and fills the panel, and RefreshPrice runs again whenever focus
 * returns. The button starts unlockRegion, which validates first; then it either pays and closes
 * the panel, or reports the shortage along with a callback that tries again.
 */
#include "game/screens/map/map_unlock_menu.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_resources.h"
#include "game/screens/items/recipes/crafting_container.h"
#include "game/screens/map/encounter_sections.h"
#include "game/ui/hub/building_texts.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/items/currency_list_item.h"
#include "game/ui/look/image_util.h"
#include "game/ui/popups/global_event_manager.h"
#include "game/worldmap/regions/map_region_component.h"

namespace Game {

void MapUnlockMenu::OnPush(const MenuArgument& param) {
  Menu::OnPush(param);
  if (const auto* region = param.As<std::shared_ptr<MapRegionInstance>>()) Setup(*region);
}

// The player may have bought what was missing.
void MapUnlockMenu::OnFocusIn() {
  Menu::OnFocusIn();
  RefreshPrice();
}

void MapUnlockMenu::OnPop() {
  Menu::OnPop();
  MarkOnGlobe(false);
}

void MapUnlockMenu::Setup(std::shared_ptr<MapRegionInstance> mapRegionInstance) {
  if (!mapRegionInstance || !mapRegionInstance->Data()) return;
  // The highlight has to leave the old region while region_ still points to it; after the
  // assignment both would stay marked. At the first Setup region_ is null and this call does
  // nothing.
  MarkOnGlobe(false);
  region_ = std::move(mapRegionInstance);
  MarkOnGlobe(true);

  const MapRegionData& record = *region_->Data();
  RegionImage->OverrideSprite = nullptr;
  ImageUtil::Show(RegionImage, region_->PanelImage());
  TxtTitle->SetText(region_->Name());
  TxtDescription->SetText(region_->Description());
  TxtLevel->SetText(
      LocalizationManager::LocalizeWithVar("UI_LvlRange_x-x", record.MinEncounterLevel(), record.MaxEncounterLevel()));
  Loots->Show(record.PotentialLoots());

  // Unlock states are checked before the condition, the button and the price read them below.
  Profile().Map.CheckForRegionUnlocks();
  ShowCondition();
  UnlockButton->SetActive(region_->State() == RegionState::locked);
  RefreshPrice();
}

void MapUnlockMenu::ShowCondition() const {
  UnlockConditionContainer->SetActive(region_->State() == RegionState::unavailable);
  UnlockConditionTxt->SetText(
      TextAboutBuilding("UI_Txt_RegionUnlockWarning", UI::MetaDataManager().WELL, region_->RadarLevel()));
}

void MapUnlockMenu::RefreshPrice() const {
  const ResourceList price = region_ ? region_->Cost() : ResourceList();
  // The panel is reused from region to region, and the last price may have filled more cells, so
  // all are hidden first.
  for (const auto& cell : CostItems) cell->Object().SetActive(false);
  if (price.empty() || region_->State() != RegionState::locked) return;
  auto cell = CostItems.begin();
  for (const auto& [resource, amount] : price) {
    // A zero amount takes no cell, and resources beyond the last cell aren't shown. Amounts of 50,
    // 0 and 20 fill the first two cells with 50 and 20.
    if (amount == 0 || cell == CostItems.end()) continue;
    (*cell)->Object().SetActive(true);
    ShowCost(**cell++, *resource, amount, Profile().Resources.GetQuantityByItemID(resource->ID()));
  }
}

void MapUnlockMenu::MarkOnGlobe(bool selected) const {
  if (region_ && region_->RegionObject) region_->RegionObject->HandleSelect(selected);
}

void MapUnlockMenu::UnlockButton_OnClick() {
  if (region_) MoreAsync::FireAndForgetTask(unlockRegion());
}

// It is paid before the first wait, so a second tap finds it unlocked.
Engine::Task<> MapUnlockMenu::unlockRegion() {
  const ResponseStatus status = Profile().Map.ValidateUnlockMapRegion(region_);
  if (status == ResponseStatus::Success) {
    co_await Profile().Map.UnlockMapRegionTask(Profile().CancellationToken(), region_);
    while (Menus().GetActionCount() > 0) co_await Engine::NextFrame{};  // the popup of a purchase may be leaving
    Close();
  } else if (status == ResponseStatus::NotEnoughResources) {
    // The callback may run after the menu is gone, so it holds an Engine::Ref and tests it. A
    // retry goes through the validation again.
    GlobalEventManager::NotEnoughResources(region_->Cost(), [menu = Engine::Ref(this)] {
      if (menu) menu->UnlockButton_OnClick();
    });
  }
}

}  // namespace Game
