/*
 * Gives the store tests a server with known offers and short ways to buy, reload, change scenes
 * and kill the game. The constructor stocks the catalogue before any test logs in. Helpers that
 * act on the game also settle it, so a test that needs an answer still on its way calls the
 * network code directly.
 */
#pragma once

#include "engine/device/files.h"
#include "game/data/meta_data_manager_component.h"
#include "game/loading/scene_changer.h"
#include "game/network/store/net_inventory.h"
#include "game/network/store/net_store.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "game/profile/store/player_shop.h"
#include "online_fixture.h"

namespace Game {

// "TestKit" costs 10 gems, holds three planks and is sold twice; "TestGift" is a container with two of them and 5 gems.
class BackendStore : public OnlineFixture {
 protected:
  BackendStore() {
    AddOffer("TestKit", {{"Plank", 3}});
    AddToCatalogue({{"ItemId", "TestGift"}, {"ItemClass", "Container"}, {"Container", {{"Plank", 2}, {"HC", 5}}}});
  }
  void AddToCatalogue(const Engine::Json& item) {
    server_.Change("catalogue", [&](Engine::Json& catalogue) { catalogue["Items"].push_back(item); });
  }
  // The offer goes into both the catalogue, which has its price and contents, and the store, which
  // lists its id.
  void AddOffer(const std::string& id, const Engine::Json& contents) {
    AddToCatalogue({{"ItemId", id},
                    {"ItemClass", "Bundle"},
                    {"Prices", {{"HC", 10}}},
                    {"Bundle", contents},
                    {"CustomData", {{"PurchaseMaxLimit", 2}}}});
    server_.Change("stores", [&](Engine::Json& stores) { stores["BundleStore"].push_back(id); });
  }

  static int Planks() { return Profile().Resources.GetQuantityByItemID("Plank"); }
  static int Gems() { return Profile().Resources.GetQuantityByItemID("Gem"); }
  static int KitsBought() { return Profile().Shop.LimitedPurchaseCount.ValueOr("TestKit", 0); }
  // Asks the server directly, so it counts what has not been consumed yet, whatever the game
  // believes.
  size_t WaitingOnServer() { return Me().Ask(Backend::GetUserInventory{}).Items.size(); }
  static void ChangeScene() {
    // Raised by hand; it makes the network code load the catalogue and the inventory again.
    SceneChanger().OnAllScenesUnloadedEvent.Raise({});
    Settle();
  }
  static void ReloadInventory() {
    Net().Inventory.ForceInventoryRefresh();
    Settle();
  }
  static void Buy(const std::string& id) {
    Net().Store.PurchaseItem(id);
    Settle();
  }
  // The game is killed now, and starts again.
  void StartAgainAfterKill(const std::string& preferences) {
    Kill(preferences);
    server_.SetReachable(true);
    LogIn();
  }
  static void Kill(const std::string& preferences) {
    // Read before the game ends and written back after, so that anything saved while it ends is
    // undone, as a killed game could not save it.
    const std::string profile = Engine::DataFiles().Read(saveFile);
    Engine::EndGame();
    Engine::Log::SetQuiet(true);
    Engine::DataFiles().Write(saveFile, profile);
    Engine::DataFiles().Write("preferences.json", preferences);
  }
  static constexpr const char* saveFile = "Data/Meta/profile.json";

  static void FillEverySlot() {
    // TryAddItem returns what found no room, so this goes on until some Stone is left over.
    while (Profile().Stock.TryAddItem(InventoryType::backpack, MetaData().GetItemByID("Stone"), 10).empty()) {
    }
  }
};

}  // namespace Game
