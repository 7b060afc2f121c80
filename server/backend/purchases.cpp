// An order is started, paid and confirmed. Only the last step moves anything, the price and the goods together: a game
// or a server that stops halfway has lost nothing.

#include "server/backend/claims.h"
#include "server/backend/inventory.h"
#include "server/backend/operation.h"
#include "server/backend/wallet.h"

namespace Server {

static constexpr int mostUnitsInOrder = 25;
// Counted from the start of the order and checked when it is confirmed, not when it is paid.
static constexpr std::chrono::milliseconds orderLife = std::chrono::hours(1);
static constexpr int keptOrders = 200;  // a player's latest
static constexpr const char* paymentProvider = "Wallet";

static std::vector<Backend::CatalogItem> GetCatalogItems(Call& call, const Backend::GetCatalogItems&) {
  std::vector<Backend::CatalogItem> items;
  for (const auto& [id, item] : call.Documents.Shop.Catalogue()) items.push_back(item);
  return items;
}
static const Operation getCatalogItemsOperation(&GetCatalogItems);

static Shop::Store GetStoreItems(Call& call, const Backend::GetStoreItems& request) {
  const Shop::Store* store = call.Documents.Shop.FindStore(request.StoreId);
  if (!store) throw Refusal(ErrorCode::NotFound, "There is no such store.");
  return call.Documents.Shop.OffersAt(call.Now, *store);
}
static const Operation getStoreItemsOperation(&GetStoreItems);

// One for each unit.
static std::vector<const Backend::StoreItem*> OffersIn(const Call& call, const Backend::StartPurchase& request) {
  std::vector<const Backend::StoreItem*> offers;
  for (const Backend::PurchaseLine& line : request.Lines) {
    const Backend::StoreItem* offer = call.Documents.Shop.FindOffer(request.StoreId, line.ItemId);
    if (!offer) throw Refusal(ErrorCode::NotFound, "The store has no such offer.");
    // Compares with the room that is left instead of adding up, so a huge quantity can't overflow.
    // After 20 units, a line of 6 exceeds the remaining 5 and is refused.
    if (line.Quantity < 1 || line.Quantity > mostUnitsInOrder - std::ssize(offers)) {
      throw Refusal(ErrorCode::InvalidRequest, "So many can't be ordered.");
    }
    offers.insert(offers.end(), static_cast<size_t>(line.Quantity), offer);
  }
  if (offers.empty()) throw Refusal(ErrorCode::InvalidRequest, "The order is empty.");
  return offers;
}

// The offers must not be empty, which OffersIn ensures. Looking at the first one's currencies is
// enough, since a currency must be in all of them to pay for the order.
static std::vector<Backend::PaymentOption> WaysToPay(const std::vector<const Backend::StoreItem*>& offers) {
  constexpr int64_t unpayable = int64_t{INT32_MAX} + 1;
  std::vector<Backend::PaymentOption> options;
  for (const auto& [currency, first] : offers.front()->Prices) {
    int64_t total = 0;
    for (const Backend::StoreItem* offer : offers) {
      const int32_t* price = offer->Prices.Find(currency);
      // A missing price adds more than any payable total, so that currency drops out below, as
      // does a sum too large for 32 bits. With one offer at 100 coins or 5 gems and another at 50
      // coins, coins come to 150 and gems are left out. Even 25 such additions fit into 64 bits.
      total += price ? *price : unpayable;
    }
    if (total < unpayable) options.push_back({currency, static_cast<int32_t>(total), paymentProvider});
  }
  if (options.empty()) throw Refusal(ErrorCode::InvalidRequest, "No one currency pays for all of it.");
  return options;
}

static Backend::StartPurchase::Answer StartPurchase(Call& call, const Backend::StartPurchase& request) {
  const std::vector<const Backend::StoreItem*> offers = OffersIn(call, request);
  const Backend::StartPurchase::Answer order{call.NewId(), WaysToPay(offers)};
  Engine::Json items, prices;
  for (const Backend::StoreItem* offer : offers) {
    // Goods from the rewards store need an open claim. It is merely checked here; ConfirmPurchase
    // takes it.
    if (request.StoreId == Shop::rewards) CheckOpenClaim(call, offer->ItemId);
    items.push_back(offer->ItemId);
  }
  // The prices are kept with the order, so that the player pays what he was shown even if the shop
  // changes meanwhile.
  for (const Backend::PaymentOption& option : order.PaymentOptions) prices[option.Currency] = option.Price;
  // Spares the newest 199 orders, which makes 200 with the one inserted next.
  call.Database.Run(R"(DELETE FROM orders WHERE id IN (
                         SELECT id FROM orders WHERE player = $1 ORDER BY started_at DESC LIMIT $2 OFFSET $2))",
                    call.Player, keptOrders - 1);
  call.Database.Run(R"(INSERT INTO orders (id, player, store, items, prices, state, started_at)
                       VALUES ($1, $2, $3, $4, $5, 'started', $6))",
                    order.OrderId, call.Player, request.StoreId, Engine::PrintJson(items), Engine::PrintJson(prices),
                    call.Milliseconds());
  return order;
}
static const Operation startPurchaseOperation(&StartPurchase);

static Refusal NoSuchOrder() {
  return {ErrorCode::NotFound, "The player has no such order, or it isn't at this step."};
}

static Backend::PaymentOption PayForPurchase(Call& call, const Backend::PayForPurchase& request) {
  // Only a started order matches, so an order can't go through this step twice or change its
  // currency later.
  const auto order = call.Database.Find(R"(UPDATE orders SET state = 'paying', currency = $3
                                           WHERE id = $1 AND player = $2 AND state = 'started' RETURNING prices)",
                                        request.OrderId, call.Player, request.Currency);
  if (!order) throw NoSuchOrder();
  // A currency that wasn't offered gives -1 and is refused, while a price of 0 is valid.
  const int32_t price = Engine::ParseJson(order->Text(0)).value(request.Currency, -1);
  if (price < 0 || request.Provider != paymentProvider) {
    throw Refusal(ErrorCode::InvalidRequest, "The order can't be paid in this way.");
  }
  // Looks whether the money is there but doesn't take it. It may be spent before the confirmation,
  // where Debit takes the price.
  CheckFunds(call, request.Currency, price);
  return {request.Currency, price, paymentProvider};
}
static const Operation payForPurchaseOperation(&PayForPurchase);

// A game whose line broke asks again. What it has taken out of the inventory meanwhile is no longer there.
static std::vector<Backend::ItemInstance> WhatIsLeftOf(Call& call, const std::string& orderId) {
  const auto order = call.Database.Find("SELECT granted FROM orders WHERE id = $1 AND player = $2 AND state = 'done'",
                                        orderId, call.Player);
  // An order that was never paid, belongs to somebody else or grew too old before its confirmation
  // ends here.
  if (!order) throw NoSuchOrder();
  std::vector<Backend::ItemInstance> left;
  const std::vector<std::string> granted = Engine::ParseJson(order->Text(0));
  for (const std::string& id : granted) {
    if (auto instance = FindItem(call, id)) left.push_back(*std::move(instance));
  }
  return left;
}

static std::vector<Backend::ItemInstance> ConfirmPurchase(Call& call, const Backend::ConfirmPurchase& request) {
  // Changing the state in the same statement that finds the order lets one confirmation through. A
  // repeated one finds no order in 'paying' and is answered with what is left of the first one's
  // goods, without paying again.
  const auto order = call.Database.Find(R"(UPDATE orders SET state = 'done'
                                           WHERE id = $1 AND player = $2 AND state = 'paying' AND started_at > $3
                                           RETURNING store, items, prices, currency)",
                                        request.OrderId, call.Player, call.Milliseconds() - orderLife.count());
  if (!order) return WhatIsLeftOf(call, request.OrderId);
  const std::vector<std::string> items = Engine::ParseJson(order->Text(1));
  for (const std::string& item : items) {
    if (order->Text(0) == Shop::rewards) TakeClaim(call, item);
  }
  // The currency is surely among the prices, because PayForPurchase refuses others.
  Debit(call, order->Text(3), Engine::ParseJson(order->Text(2)).at(order->Text(3)));
  std::vector<Backend::ItemInstance> granted;
  // Each unit is granted by itself: three units of a consumable give three instances with one use
  // each. A second unit of a lasting item is refused by Grant, as the player has it by then.
  for (const std::string& item : items) std::ranges::move(Grant(call, item), std::back_inserter(granted));
  // The ids include those of bundle contents. WhatIsLeftOf reads them to answer a repeated
  // confirmation, so they must be stored along with the grant.
  Engine::Json ids = Engine::Json::array();
  for (const Backend::ItemInstance& instance : granted) ids.push_back(instance.ItemInstanceId);
  call.Database.Run("UPDATE orders SET granted = $2 WHERE id = $1", request.OrderId, Engine::PrintJson(ids));
  return granted;
}
static const Operation confirmPurchaseOperation(&ConfirmPurchase);

}  // namespace Server
