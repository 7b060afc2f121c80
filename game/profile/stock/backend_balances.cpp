/*
 * Reports what the player gains and spends to the backend, which knows currencies only by short
 * tags. Amounts below 1 and calls without a net manager do nothing.
 */
#include "game/profile/stock/backend_balances.h"

#include <stdexcept>

#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/store/net_inventory.h"
#include "game/network/tracking/tracking_manager.h"

namespace Game {

std::string GetCurrencyTag(EItemType type, const CategoryData* subCategory) {
  if (type == EItemType::HardCurrency) return "HC";
  // Other item types have no tag, so asking for a balance of one throws as well.
  if (type != EItemType::SoftCurrency) throw std::out_of_range(Engine::Format("type{0} not found", type));
  return IsCategory(CategoryRoles().FactionCurrency(), subCategory) ? "FC" : "SC";
}

static std::string TagOf(const ResourceData& currency) {
  return GetCurrencyTag(currency.ItemType(), currency.SubCategory());
}

// Water shares its tag with food, but the balance of that tag comes back as food alone.
static bool HasBalance(const ResourceData& currency) {
  // Faction currency ("FC") and hard currency ("HC") pass at once; of those tagged "SC" only food
  // does.
  return TagOf(currency) != "SC" || IsCategory(CategoryRoles().FoodCurrency(), currency.SubCategory());
}

void BackendBalances::Accumulate(const ResourceData& currency, int amount) {
  NetManager* net = FindNet();
  if (!net || amount < 1) return;
  // A gain of 5 food changes the balance, while 5 water is only tracked, and only when connected.
  if (HasBalance(currency)) return net->Inventory.AccumulateCurrency(TagOf(currency), amount, 0);
  TrackingManager* tracking = FindTracking();
  if (tracking && net->Connection.ConnectedToBackend()) {
    tracking->TrackAccumulateCurrency(TagOf(currency), amount, 0, "TBD");
  }
}

void BackendBalances::Spend(const ResourceData& currency, int amount) {
  NetManager* net = FindNet();
  // Spending water therefore sends nothing.
  if (net && amount > 0 && HasBalance(currency)) net->Inventory.SpendCurrency(TagOf(currency), amount, 0);
}

}  // namespace Game
