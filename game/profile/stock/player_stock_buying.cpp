/*
 * Sells the player the resources he is missing for hard currency. The price is worked out from the
 * list when validating and again when applying, so both must get the same list.
 * ApplyBuyMissingResources doesn't ask whether the player can pay, so a successful validation has
 * to come before it. The task validates before it makes the request, and the request validates
 * again right at the point of applying.
 */
#include "engine/base/log.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/price_tables.h"
#include "game/items/inventories/inventory_change.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/operations/operation_tasks.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"

namespace Game {

ResponseStatus PlayerStock::ValidateBuyMissingResources(const ResourceList& missingResources) const {
  return resources_.ValidateHardCurrency(MetaData().Prices.GetMissingResourcesCost(missingResources));
}

// They are bought to be paid with, and payments reach a stash that is not built yet; the inbox they don't.
void PlayerStock::ApplyBuyMissingResources(const ResourceList& missingResources) {
  const InventoryChange change;
  const int price = MetaData().Prices.GetMissingResourcesCost(missingResources);
  const Items bought = CreateItems(missingResources);
  Items leftovers;
  for (const Item& item : bought) {
    // PutInto skips the availability check of AddItemInStash. With that method a player without a
    // stash would find everything but currencies in the inbox, where a payment can't reach it.
    std::ranges::move(PutInto(inventories_.GetStashByCategory(item->Category()), item), std::back_inserter(leftovers));
  }
  // Leftovers are logged but don't stop the purchase: the full price is still taken, and they go
  // to the inbox below.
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
  for (const Item& item : leftovers) inbox_.AddInboxInventoryMessages(item);
  // Tells of the whole purchase, including what went to the inbox.
  inventories_.TellGain(bought);
}

// The list is taken by value because a coroutine can outlive its caller's variables; the lambda
// refers to the copy in the coroutine's frame.
Engine::Task<ServerResponse> PlayerStock::BuyMissingResourcesRequest(Token, ResourceList missingResources) {
  const ResponseStatus status = co_await ApplyIfValid(ValidateBuyMissingResources(missingResources),
                                                      [&] { ApplyBuyMissingResources(missingResources); });
  co_return ServerResponse{status};
}

Engine::Task<ServerResponse> PlayerStock::BuyMissingResourcesTask(Token token, const ResourceList& missingResources) {
  return ValidatingTask(token, ValidateBuyMissingResources(missingResources),
                        [&] { return BuyMissingResourcesRequest(token, missingResources); });
}

}  // namespace Game
