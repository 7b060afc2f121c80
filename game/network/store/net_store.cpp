/*
 * Turns a purchase into three requests to the backend, to start, pay and confirm, and then into
 * loot for the profile. Buy leads the way: a BackendFailure from any of the three ends in
 * OnPurchaseFailed, and only an answered confirmation goes on to Deliver. Deliver unpacks what was
 * granted, gives it to the profile, has the instances consumed on the backend, tells the listeners
 * and reports last. The object keeps nothing about a purchase between the steps, so several can be
 * under way at once.
 */
#include "game/network/store/net_store.h"

#include "game/core/async/more_async.h"
#include "game/core/log/slog.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/items/gacha/gacha.h"
#include "game/network/store/currency_codes.h"
#include "game/network/store/net_catalog.h"
#include "game/network/store/net_inventory.h"
#include "game/network/tracking/tracking_manager.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/delivered_rewards.h"
#include "game/profile/store/player_shop.h"

namespace Game {

// An item that the catalogue lacks fails at once, before any request. Otherwise the task runs on
// its own, and the caller learns the outcome from the events alone.
void NetStore::PurchaseItem(const std::string& itemID) {
  const Ware ware{Ware::shop, itemID};
  if (!catalog_.CatalogItems().Contains(itemID)) return OnPurchaseFailed.Raise({}, ware);
  MoreAsync::FireAndForgetTask(Buy({.Ware = ware, .TransactorId = "store"}));
}

// The purchase is taken by value because the coroutine goes on after the caller's statement has
// ended; ware refers into the copy that the coroutine keeps.
Engine::Task<bool> NetStore::Buy(Purchase purchase) {
  const Ware& ware = purchase.Ware;
  Backend::PaymentOption paid;
  std::vector<Backend::ItemInstance> granted;
  try {
    const Backend::StartPurchase start{ware.StoreId, {{ware.ItemId, 1, "Buying " + ware.ItemId}}};
    SLog::Log(LogCat::Store, "Trying to purchase {0} items from {1}.", start.Lines.size(), start.StoreId);
    const auto [order, options] = co_await connection_.Ask(start);
    SLog::Log(LogCat::Store, "Purchase started: {0}", order);
    // Without an option front() below would have nothing to return. The throw leads to the same
    // catch as a refusal by the backend, so listeners still get their event.
    if (options.empty()) throw BackendFailure({});

    const Backend::PayForPurchase payment{order, options.front().Currency, options.front().Provider};
    SLog::Log(LogCat::Store, "Paying for purchase of {0} with {1} from {2}", order, payment.Currency, payment.Provider);
    paid = co_await connection_.Ask(payment);
    SLog::Log(LogCat::Store, "Purchase completing: {0}", order);

    SLog::Log(LogCat::Store, "Confirming purchase {0}", order);
    // What is passed is a function that makes the request, not the request itself, so it can be
    // asked anew for the same order.
    granted =
        co_await connection_.UntilAnswered([=, this] { return connection_.Ask(Backend::ConfirmPurchase{order}); });
    SLog::Log(LogCat::Store, "Purchase finished: {0}", order);
  } catch (const BackendFailure& failure) {
    OnPurchaseFailed.Raise(failure.Error, ware);
    co_return false;
  }
  // This stands outside the try block, so trouble in handing over the loot isn't announced as a
  // failed purchase after the payment has gone through.
  Deliver(purchase, paid, NetInventory::Untaken(granted));
  co_return true;
}

// To what is shown only: the balance comes from the backend.
static void AddCurrencies(const Backend::CatalogItem* bought, LootList& shown) {
  if (!bought || !bought->Bundle) return;
  for (const auto& [code, amount] : bought->Bundle->Currencies) {
    // A code that no resource of the game answers to is left out.
    if (ResourceData* currency = ResourceOfCurrency(code)) shown.AddItem(currency, amount);
  }
}

void NetStore::Deliver(const Purchase& purchase, const Backend::PaymentOption& paid,
                       const std::vector<Backend::ItemInstance>& granted) {
  const LootList loot = Unpack(granted);
  DeliveredRewards delivered = Profile().Shop.HandleStoreBundlePopUp(loot);
  Profile().Shop.BookPurchasesAmong(granted);
  // The currencies join only the list for the listeners. The loot given to the profile above and
  // the one reported below are without them.
  AddCurrencies(catalog_.CatalogItems().Find(purchase.Ware.ItemId), delivered.StackableLoots);
  inventory_.ConsumeItemsOnBackend(granted);
  OnPurchaseSucceeded.Raise(true, delivered.LootInstances, delivered.StackableLoots, delivered.IsStored, purchase.Ware);
  Report(purchase, paid, loot);
}

// Gacha boxes are opened at once, whether they came alone or in a bundle.
LootList NetStore::Unpack(std::span<const Backend::ItemInstance> granted) const {
  LootList loot = NetCatalog::OpenBoxes(granted);
  for (const auto& [item, quantity] : catalog_.CreateLootList(granted, /*onlyBundle=*/true)) {
    // The content of a box is in the list already, so the box itself is skipped here and not given
    // as well.
    if (!Gacha::IsGacha(item->ID())) loot.AddItem(item, quantity);
  }
  return loot;
}

void NetStore::Report(const Purchase& purchase, const Backend::PaymentOption& paid, const LootList& loot) {
  TrackingManager* tracking = FindTracking();
  if (!tracking) return;
  TrackingManager::Products spent, received;
  spent.push_back(TrackingManager::CreateTransactionVirtualCurrency(paid.Currency, static_cast<uint32_t>(paid.Price)));
  for (const auto& [item, quantity] : loot) {
    // An empty category is allowed: CreateTransactionProduct writes "Pack" in its place.
    const std::string category = item->Category() ? item->Category()->Name() : "";
    received.push_back(TrackingManager::CreateTransactionProduct(item->ID(), category, quantity));
  }
  tracking->TrackTransaction("PURCHASE", purchase.TransactorId, purchase.Ware.ItemId, spent, received, {},
                             purchase.CustomData);
}

}  // namespace Game
