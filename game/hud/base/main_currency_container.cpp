/*
 * Keeps the currency bar in step with the player's profile. The container reads all amounts once
 * at its start, then listens for resources added or removed and redraws the currency whose
 * category matches. Water differs from the rest: its total is the storage limit, not the amount
 * owned. A separate switch decides in each frame whether the bar is seen, from the menu on top and
 * that same limit.
 */
#include "game/hud/base/main_currency_container.h"

#include "game/core/services.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_resources.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/popups/global_event_manager.h"

namespace Game {

// Has the same value as fromProfile but another meaning: this one is a storage limit, that one
// asks for a refresh from the profile.
static constexpr int noStorage = -1;

static int WaterStorage() {
  return Profile().Homebase.StorageLimits.GetLimitsBySubCategory(MetaData().Resources.WaterCurrency->SubCategory());
}

MainCurrencyContainer* FindMainCurrencies() {
  const UIManager* hub = FindHub();
  return hub ? hub->Object().GetBelow<MainCurrencyContainer>(Engine::GameObject::Which::All) : nullptr;
}

MainCurrencyContainer& MainCurrencies() {
  return Existing(FindMainCurrencies());
}

void MainCurrencyContainer::OnStarted() {
  // Without a profile nothing is subscribed and the totals stay 0.
  if (!FindProfile()) return;
  Profile().Resources.Currencies.onResourcesAdded.Subscribe<&MainCurrencyContainer::RefreshCurrencies>(*this);
  Profile().Resources.Currencies.onResourcesRemoved.Subscribe<&MainCurrencyContainer::RefreshCurrencies>(*this);
  // A revealed building can change the storage limit without any currency being gained or spent,
  // so the resource events alone would miss it.
  GlobalEventManager::Events().BuildingRevealed.Subscribe(*this, [this](auto) { RefreshWater(); });
  RefreshHardCurrency();
  RefreshFactionCurrencies();
  RefreshWater();
}

// Passes on the new total and not the amount of the change, so the display cannot drift. Water
// takes no total, as RefreshWater reads both of its numbers itself.
void MainCurrencyContainer::RefreshCurrencies(ResourceData* resourceData, int, int total) {
  const CategoryData* kind = resourceData ? resourceData->SubCategory() : nullptr;
  if (IsCategory(CategoryRoles().HardCurrency(), kind)) RefreshHardCurrency(total);
  if (IsCategory(CategoryRoles().FactionCurrency(), kind)) RefreshFactionCurrencies(total);
  if (IsCategory(CategoryRoles().WaterCurrency(), kind)) RefreshWater();
}

void MainCurrencyContainer::RefreshHardCurrency(int amount) {
  // The default argument means that the caller has no amount at hand, so it is read from the
  // profile.
  if (amount == fromProfile) {
    amount = Profile().Resources.GetCurrencyAmountBySubCategory(CategoryRoles().HardCurrency());
  }
  totalHardCurrency_ = amount;
  HardCurrencyContainer->SetAmount(amount);
}

void MainCurrencyContainer::RefreshFactionCurrencies(int amount) {
  if (amount == fromProfile) {
    amount = Profile().Resources.GetCurrencyAmountBySubCategory(CategoryRoles().FactionCurrency());
  }
  totalFactionCurrency_ = amount;
  FactionCurrencyContainer->SetAmount(amount);
}

void MainCurrencyContainer::RefreshWater() {
  totalWaterCurrency_ = WaterStorage();
  ShowPart(WaterCurrencyContainer, totalWaterCurrency_ != noStorage);
  // Reads as owned and limit: 40 units with room for 100 give "40/100".
  WaterCurrencyContainer->SetAmountString(Engine::Format(
      "{0}/{1}", Profile().Resources.GetCurrencyAmount(MetaData().Resources.WaterCurrency), totalWaterCurrency_));
}

void CurrencyBarSwitch::OnFrame() {
  const UIManager* hub = FindHub();
  // The top menu is asked for only while the stack is active; otherwise the bar is hidden.
  const Menu* top = hub && hub->MenuStack->IsActive() ? hub->MenuStack->Top() : nullptr;
  if (!top || !top->ShowHardCurrency) return Shown->SetActive(false);
  // The shop needs no water storage. Other menus that ask for the bar show it only while the hub
  // has its base HUD and water can be stored.
  Shown->SetActive(hub->MenuStack->IsTopKey(UIManager::ShopMenu) || (hub->MetaHUD && WaterStorage() != noStorage));
}

}  // namespace Game
