/*
 * Moves currencies into and out of the purse and tells the backend balances what has really moved.
 * GainCurrency goes through TryAddCurrency and reports only the part that found room, while
 * SpendCurrency reports at most what the purse held.
 */
#include <algorithm>

#include "game/core/owned_things.h"
#include "game/data/records/items/resource_data.h"
#include "game/items/kinds/resource_instance.h"
#include "game/profile/stock/backend_balances.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/player_resources.h"

namespace Game {

static ResourceData* CurrencyOf(const UsableItemInstance& item) {
  return dynamic_cast<ResourceData*>(item.Data());
}

Items PlayerResources::TryAddCurrency(ResourceData* currency, int quantity, int& quantityAdded) {
  quantityAdded = 0;
  if (!currency || quantity < 1) return {};
  // Of 50 offered with room for 30, quantityAdded becomes 30 and an item for the other 20 comes
  // back.
  return CreateItems(currency, Currencies.AddResource(currency, quantity, quantityAdded));
}

Items PlayerResources::TryAddCurrency(const ResourceInstance& currency, int& quantityAdded) {
  return TryAddCurrency(CurrencyOf(currency), currency.Quantity(), quantityAdded);
}

Items PlayerResources::GainCurrency(const Item& item) {
  ResourceData* currency = CurrencyOf(*item);
  if (!currency) return {item};
  int added = 0;
  Items leftovers = TryAddCurrency(currency, item->Quantity(), added);
  BackendBalances::Accumulate(*currency, added);
  return leftovers;
}

bool PlayerResources::SpendCurrency(const UsableItemInstance& item) {
  ResourceData* currency = CurrencyOf(item);
  // Must be read before RemoveResource lowers the balance: an item of 30 against 20 held reports
  // 20.
  const int spent = std::min(item.Quantity(), Currencies.Quantity(currency));  // more, the backend would refuse
  if (!Currencies.RemoveResource(currency, item.Quantity())) return false;
  BackendBalances::Spend(*currency, spent);
  return true;
}

}  // namespace Game
