#pragma once

#include <span>

#include "game/core/owned_things.h"
#include "game/data/values/loot_list.h"
#include "game/network/client/net_area.h"
#include "game/network/store/ware.h"

namespace Game {

class NetCatalog;
class NetInventory;

// Buys from the backend's stores, for the currencies that it keeps, and gives the player what was bought.
class NetStore : public NetArea {
 public:
  NetStore(NetConnection& connection, NetCatalog& catalog, NetInventory& inventory)
      : NetArea(connection), catalog_(catalog), inventory_(inventory) {}

  // (true, what doesn't stack, the amounts of what does, whether all of it went into backpack and stash, which it was)
  Engine::Event<bool, const Items&, const LootList&, bool, const Ware&> OnPurchaseSucceeded;
  // The error is empty when the backend wasn't asked.
  Engine::Event<const Backend::Error&, const Ware&> OnPurchaseFailed;

  void PurchaseItem(const std::string& itemID);  // one unit, from the shop; one of the events follows

  struct Purchase {
    Game::Ware Ware;
    // For the analytics
    std::string TransactorId;
    Engine::Json CustomData{};
  };
  Engine::Task<bool> Buy(Purchase purchase);  // raises one of the events, and answers whether it succeeded

 private:
  void Deliver(const Purchase& purchase, const Backend::PaymentOption& paid,
               const std::vector<Backend::ItemInstance>& granted);
  LootList Unpack(std::span<const Backend::ItemInstance> granted) const;
  static void Report(const Purchase& purchase, const Backend::PaymentOption& paid, const LootList& loot);

  NetCatalog& catalog_;
  NetInventory& inventory_;
};

}  // namespace Game
