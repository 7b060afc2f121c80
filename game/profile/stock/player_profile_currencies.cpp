// The purse, and buying resources out of it.
#include "engine/base/log.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/items/inventories/inventory_change.h"
#include "game/items/kinds/resource_instance.h"
#include "game/network/net_manager.h"
#include "game/profile/operations/operation_tasks.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/backend_balances.h"
#include "game/profile/stock/item_stacks.h"

namespace Game {

// Null when the item's record is not a resource, which the callers use to tell that it can't go
// into the purse.
static ResourceData* CurrencyOf(const UsableItemInstance& item) {
  return dynamic_cast<ResourceData*>(item.Data());
}

PlayerProfileComponent::Items PlayerProfileComponent::TryAddCurrency(ResourceData* currency, int quantity,
                                                                     int& quantityAdded) {
  // Set first, so the caller reads 0 when the method leaves early.
  quantityAdded = 0;
  if (!currency || quantity < 1) return {};
  // The purse takes what it can and answers with the rest, which becomes items again. If it has
  // room for 70 of 100, quantityAdded is 70 and the result is one stack of 30.
  return CreateItems(currency, Currencies.AddResource(currency, quantity, quantityAdded));
}

PlayerProfileComponent::Items PlayerProfileComponent::TryAddCurrency(const ResourceInstance& currency,
                                                                     int& quantityAdded) {
  return TryAddCurrency(CurrencyOf(currency), currency.Quantity(), quantityAdded);
}

PlayerProfileComponent::Items PlayerProfileComponent::GainCurrency(const Item& item) {
  ResourceData* currency = CurrencyOf(*item);
  // What is no resource comes back whole, as a leftover that the caller has to place elsewhere.
  if (!currency) return {item};
  int added = 0;
  Items leftovers = TryAddCurrency(currency, item->Quantity(), added);
  // The backend hears of what went in, not of what was offered; otherwise its balance would run
  // ahead of the purse.
  BackendBalances::Accumulate(*currency, added);
  return leftovers;
}

bool PlayerProfileComponent::SpendCurrency(const UsableItemInstance& item) {
  ResourceData* currency = CurrencyOf(item);
  // Must be read before the removal changes the purse. With 30 in it and 50 asked for, the backend
  // would be told 30, and only if the purse agrees to the removal.
  const int spent = std::min(item.Quantity(), Currencies.Quantity(currency));  // more, the backend would refuse
  if (!Currencies.RemoveResource(currency, item.Quantity())) return false;
  BackendBalances::Spend(*currency, spent);
  return true;
}

// Sets the balances at the backend and leaves the purse in the profile as it is. Without a
// NetManager nothing happens.
void PlayerProfileComponent::ResetAllCurrencies() {
  NetManager* net = NetManager::Instance();
  if (!net) return;
  net->ResetCurrency("DC", 0);
  net->ResetCurrency("FC", 0);
  net->ResetCurrency("HC", 100);
  net->ResetCurrency("SC", 0);
}

void PlayerProfileComponent::ResetStatistics() {
  if (NetManager* net = NetManager::Instance()) net->ResetStatistic("grimoireLevel", 0);
}

ResponseStatus PlayerProfileComponent::ValidateBuyMissingResources(const ResourceList& missingResources) const {
  // The price is worked out from the resources here and again when they are bought, so no caller
  // hands one in.
  return ValidateHardCurrency(MetaData().GetMissingResourcesCost(missingResources));
}

// They are bought to be paid with, and payments reach a stash that is not built yet; the inbox they don't.
void PlayerProfileComponent::ApplyBuyMissingResources(const ResourceList& missingResources) {
  // It has a name so that it lives until the method ends; an unnamed object would be gone after
  // this line.
  const InventoryChange change;
  const int price = MetaData().GetMissingResourcesCost(missingResources);
  const Items bought = CreateItems(missingResources);
  Items leftovers;
  for (const Item& item : bought) {
    // Whatever the stash can't take is collected, and goes to the inbox once the price has been
    // dealt with.
    std::ranges::move(PutInto(GetStashByCategory(item->Category()), item), std::back_inserter(leftovers));
  }
  if (!leftovers.empty()) {
    Engine::Log::Error(
        "[PlayerProfileComponent.Inventory.ApplyBuyMissingResources] Can NOT be able to add all the missing resources "
        "!");
  }
  if (!PayHardCurrency(price)) {
    Engine::Log::Error(
        "[PlayerProfileComponent.Inventory.ApplyBuyMissingResources] Could NOT be able to remove hardcurrency from "
        "player ! Amount:[{0}]",
        price);
  }
  MarkProfileAsChanged();
  for (const Item& item : leftovers) AddInboxInventoryMessages(item);
  // Tells of everything bought, including what went to the inbox.
  TellGain(bought);
}

// The list is taken by value: a coroutine may go on after its caller has returned, and a reference
// could then lead nowhere.
Engine::Task<ServerResponse> PlayerProfileComponent::BuyMissingResourcesRequest(Token, ResourceList missingResources) {
  // Checked here once more, although the task below has done so, because the purse may have
  // changed before the request runs. If the check fails, nothing is bought or posted, and the
  // status alone is the answer.
  const ResponseStatus status = ValidateBuyMissingResources(missingResources);
  if (status == ResponseStatus::Success) {
    ApplyBuyMissingResources(missingResources);
    co_await PostTransaction();
  }
  co_return ServerResponse{status};
}

Engine::Task<ServerResponse> PlayerProfileComponent::BuyMissingResourcesTask(Token token,
                                                                             const ResourceList& missingResources) {
  return ValidatingTask(token, ValidateBuyMissingResources(missingResources),
                        [&] { return BuyMissingResourcesRequest(token, missingResources); });
}

}  // namespace Game
