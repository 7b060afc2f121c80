/*
 * Keeps a label equal to the player's amount of hard currency. Gains and losses both lead to
 * RefreshCurrency, which reads the amount from the profile anew.
 */
#include "game/hud/vitals/hard_currency_container.h"

#include "engine/base/text.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_resources.h"

namespace Game {

void HardCurrencyContainer::OnStarted() {
  if (!FindProfile()) return;
  Profile().Resources.Currencies.onResourcesAdded.Subscribe<&HardCurrencyContainer::RefreshCurrency>(*this);
  Profile().Resources.Currencies.onResourcesRemoved.Subscribe<&HardCurrencyContainer::RefreshCurrency>(*this);
  // The zeros do no harm, as the handler ignores both numbers.
  RefreshCurrency(MetaData().Resources.HardCurrency, 0, 0);
}

void HardCurrencyContainer::SetTotalGem(int total) {
  totalGem_ = total;
  HardCurrencyLabel->SetText(Engine::ToText(total));
}

void HardCurrencyContainer::RefreshCurrency(ResourceData* resource, int, int) {
  // The null check matters when no hard currency is defined either: two nulls would be equal.
  if (resource && resource == MetaData().Resources.HardCurrency)
    SetTotalGem(Profile().Resources.GetCurrencyAmount(resource));
}

}  // namespace Game
