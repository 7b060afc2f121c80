/*
 * Tests purchases, inventory, inbox, trades, draws and adverts against the fixture's server, with
 * a BackendStore of its own. Goods are granted to the profile, saved, and only then consumed on
 * the server, while currency changes in the profile first and is reported afterwards. The tests
 * fail, hold or swallow single calls, break the line or kill the game between these steps. They
 * then let the game recover and compare profile and server, which must agree that everything
 * counted once. Settle lets pending work finish, so leaving it out is how a test makes calls
 * overlap.
 */
#include <future>

#include "engine/device/files.h"
#include "engine/online/services/rewarded_ads.h"
#include "engine/sound/sound.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/draw_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/items/gacha/gacha.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/loading/scene_changer.h"
#include "game/network/client/net_connection.h"
#include "game/network/players/network_objects.h"
#include "game/network/players/player_manager.h"
#include "game/network/store/net_ads.h"
#include "game/network/store/net_catalog.h"
#include "game/network/store/net_draws.h"
#include "game/network/store/net_inbox.h"
#include "game/network/store/net_inventory.h"
#include "game/network/store/net_store.h"
#include "game/network/store/net_trades.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/quest_book/inbox_message_instance.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/profile/save/player_save.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "online_fixture.h"

namespace Game {

// "TestKit" costs 10 gems, holds three planks and is sold twice; "TestGift" is a container with two of them and 5 gems.
class BackendStore : public OnlineFixture {
 protected:
  // Runs before any login, so the first catalogue the game loads already has both test items.
  BackendStore() {
    AddOffer("TestKit", {{"Plank", 3}});
    AddToCatalogue({{"ItemId", "TestGift"}, {"ItemClass", "Container"}, {"Container", {{"Plank", 2}, {"HC", 5}}}});
  }
  void AddToCatalogue(const Engine::Json& item) {
    server_.Change("catalogue", [&](Engine::Json& catalogue) { catalogue["Items"].push_back(item); });
  }
  // An offer needs both entries: the catalogue gives price, contents and limit, and the store
  // makes it part of the bundles on sale.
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
  // Goes past the game's network code to the server's own inventory. What is counted here has been
  // granted by the server but not consumed.
  size_t WaitingOnServer() { return Me().Ask(Backend::GetUserInventory{}).Items.size(); }
  static void ChangeScene() {
    // No scene is really changed. The event alone makes the network code load again, which the
    // tests use to give failed steps another chance.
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
    // The caller chooses the preferences, which may be older than the profile; the profile on the
    // device is kept as it was.
    Kill(preferences);
    server_.SetReachable(true);
    LogIn();
  }
  static void Kill(const std::string& preferences) {
    // Ending the game in order may write files that a kill would not. Reading the profile first
    // and writing it back afterwards leaves the device as it was at the kill.
    const std::string profile = Engine::DataFiles().Read(saveFile);
    Engine::EndGame();
    Engine::Log::SetQuiet(true);
    Engine::DataFiles().Write(saveFile, profile);
    Engine::DataFiles().Write("preferences.json", preferences);
  }
  static constexpr const char* saveFile = "Data/Meta/profile.json";

  static void FillEverySlot() {
    // An empty result means that all ten found room, so the loop ends with the first Stone that is
    // left over.
    while (Profile().Stock.TryAddItem(InventoryType::backpack, MetaData().GetItemByID("Stone"), 10).empty()) {
    }
  }
};

TEST_F(BackendStore, APurchaseIsPaidGrantedConsumedAndReported) {
  LogIn();
  Heard bought(Net().Store.OnPurchaseSucceeded);
  Buy("TestKit");
  ASSERT_EQ(bought.size(), 1u);
  // The announcement carries several values; the loot list holds the stackable goods, here the
  // three planks of the kit.
  EXPECT_EQ(std::get<LootList>(bought[0]).Quantity(MetaData().GetItemByID("Plank")), 3);
  EXPECT_EQ(Planks(), 3);
  EXPECT_EQ(WaitingOnServer(), 0u);
  // Loads the balance from the server, so that 90 is the 100 at the start less the price as the
  // server booked it.
  ReloadInventory();
  EXPECT_EQ(Gems(), 90);

  // The purchase's report is the last player event sent.
  const Engine::Json report = server_.All<Backend::WritePlayerEvent>().back().Body;
  EXPECT_EQ(report["transactorId"], "store");
  EXPECT_EQ(report["productId"], "TestKit");
  EXPECT_EQ(report["productsSpent"][0]["virtualCurrency"]["virtualCurrencyAmount"], 10);
  EXPECT_EQ(Engine::PrintJson(report["productsReceived"]),
            R"([{"item":{"itemName":"Plank","itemType":"Resources","itemAmount":3}}])");
}

TEST_F(BackendStore, GemsAreAnnouncedWithWhatTheyCameWith) {
  AddOffer("TestPurse", {{"Plank", 1}, {"HC", 25}});
  Me().Grant("TestGift");
  LogIn();
  Heard bought(Net().Store.OnPurchaseSucceeded);
  Buy("TestPurse");
  ASSERT_EQ(bought.size(), 1u);
  EXPECT_EQ(std::get<LootList>(bought[0]).Quantity(MetaData().GetItemByID("Gem")), 25);
  ReloadInventory();
  // 100 less the price of 10 plus the 25 from the purse. The gift's 5 would make it 120, but it
  // has not been claimed.
  EXPECT_EQ(Gems(), 115);

  const auto gift = Net().Inbox.GetInboxMessages(InboxMessageType::Message).at(0);
  int given = 0;
  for (const auto& item : Net().Inbox.AddInboxItemToStash(gift).Items)
    given += item->ID() == "Gem" ? item->Quantity() : 0;
  // The claim must list the gems as well, although they are a currency and not an item of the
  // catalogue.
  EXPECT_EQ(given, 5);
}

TEST_F(BackendStore, EveryPurchaseThatFailsSaysSoAndGrantsNothing) {
  LogIn();
  Heard failures(Net().Store.OnPurchaseFailed);
  // The server refuses one step each time, so every stage of a purchase has its failure.
  for (const char* step : {"StartPurchase", "PayForPurchase", "ConfirmPurchase"}) {
    server_.Fail(step);
    Buy("TestKit");
  }
  Buy("NoSuchThing");
  // The offer costs 10, so 9 is just too little.
  Me().SetBalance("HC", 9);
  Buy("TestKit");
  // Three failed steps, one unknown offer and one purchase without funds, each announced once.
  ASSERT_EQ(failures.size(), 5u);
  EXPECT_EQ(failures.Firsts().back().Code, Backend::ErrorCode::InsufficientFunds);
  EXPECT_EQ(Planks(), 0);
}

TEST_F(BackendStore, APurchaseWhoseLineBreaksIsPaidOnceAndArrives) {
  LogIn();
  Heard bought(Net().Store.OnPurchaseSucceeded);
  Heard failures(Net().Store.OnPurchaseFailed);
  for (const bool isBooked : {true, false}) {
    // Swallowing the confirmation leaves a booked purchase without an answer. Holding the payment
    // leaves one that was never paid.
    isBooked ? server_.Swallow("ConfirmPurchase") : server_.Hold("PayForPurchase");
    Buy("TestKit");
    // Only the unpaid round also loses the server, so the payment can't be made good before the
    // purchase fails.
    if (!isBooked) server_.SetReachable(false);
    server_.BreakLines(Engine::OnlineService::Backend);
    Settle();
    server_.SetReachable(true);
    // Counts successes and failures together, as each round must end in exactly one of them.
    RunUntil([&] { return bought.size() + failures.size() == (isBooked ? 1 : 2); });
    Settle();
  }
  ASSERT_EQ(bought.size(), 1u);
  EXPECT_EQ(std::get<LootList>(bought[0]).Quantity(MetaData().GetItemByID("Plank")), 3);
  EXPECT_EQ(Planks(), 3);
  EXPECT_EQ(KitsBought(), 1);
  // One payment of 10. The failed second round must not cost anything.
  EXPECT_EQ(Me().Balance("HC"), 90);
}

TEST_F(BackendStore, APurchaseWhoseAnswerIsLostArrivesWithTheInventory) {
  LogIn();
  server_.Swallow("ConfirmPurchase");
  Buy("TestKit");
  // The server holds the goods although the game has had no answer, so the load finds and grants
  // them.
  ReloadInventory();
  EXPECT_EQ(Planks(), 3);
  EXPECT_EQ(KitsBought(), 1);
  // The broken line ends the wait for the lost answer, after which the game learns that its
  // purchase went through.
  server_.BreakLines(Engine::OnlineService::Backend);
  Heard bought(Net().Store.OnPurchaseSucceeded);
  RunUntil([&] { return !bought.empty(); });
  EXPECT_EQ(Planks(), 3);
  // The load has already counted the kit, and the late success must not count it against the limit
  // again.
  EXPECT_EQ(KitsBought(), 1);
}

TEST_F(BackendStore, WhoseGameIsKilledAfterAPurchaseHasBoughtIt) {
  LogIn();
  Buy("TestKit");
  // The preferences are read after the purchase, so both files are as new as they can be at the
  // kill.
  StartAgainAfterKill(Engine::DataFiles().Read("preferences.json"));
  EXPECT_EQ(Planks(), 3);
  EXPECT_EQ(KitsBought(), 1);
}

TEST_F(BackendStore, ABoxWhoseAnswerIsLostIsOpenedOnceWhenItArrives) {
  AddOffer("TestBox", {{"SmithsCrate", 1}});  // a weapon or a piece of clothing
  LogIn();
  // The crate's content is drawn, so the test counts pieces instead of looking for a certain one.
  const size_t before = Profile().Equipment.GetNonEquippedItems().size();
  server_.Swallow("ConfirmPurchase");
  Buy("TestBox");
  ReloadInventory();
  EXPECT_EQ(Profile().Equipment.GetNonEquippedItems().size(), before + 1);
  // The crate has to be consumed too, or the next load would open it again.
  EXPECT_EQ(WaitingOnServer(), 0u);
}

TEST_F(BackendStore, APurchaseAndAnInventoryThatAreAnsweredInOneFrameGrantOnce) {
  LogIn();
  server_.Hold("ConfirmPurchase");
  Buy("TestKit");
  // The answer is let go but not yet handled when the refresh starts, so both may bring the same
  // three planks.
  server_.Release("ConfirmPurchase");
  Net().Inventory.ForceInventoryRefresh();
  Settle();
  EXPECT_EQ(Planks(), 3);
}

TEST_F(BackendStore, WhatAnEarlierRunHasTakenIsOnlyConsumed) {
  LogIn();
  // Two failures stop both consumes of the kit, so its goods are still on the server after the
  // purchase.
  server_.Fail("ConsumeItem", 2);
  Buy("TestKit");
  const int planks = Planks();

  // Takes away what the network object remembers and keeps the profile. The new login finds the
  // goods again and must only consume them.
  DestroyNow(Net().Object());
  LogIn();
  EXPECT_EQ(Planks(), planks);
  EXPECT_EQ(WaitingOnServer(), 0u);
}

// Of the device's files only the profile's counts: the others may be a moment older.
TEST_F(BackendStore, AKillBeforeOrAfterTheConsumeLosesAndDoublesNothing) {
  Me().Grant("TestGift", 2);
  LogIn();
  // Kept from before the purchase. Each restart gets these old preferences, so nothing may depend
  // on them to avoid a second grant.
  const std::string preferences = Engine::DataFiles().Read("preferences.json");
  const auto claim = [] { Net().Inbox.AddInboxItemToStash(Profile().Inbox.InboxServerMessages.at(0)); };

  server_.Fail("ConsumeItem", 2);
  Buy("TestKit");
  StartAgainAfterKill(preferences);
  // The kit was granted and saved but not consumed. Granting it again after the restart would give
  // 6.
  EXPECT_EQ(Planks(), 3);

  server_.Fail("ConsumeItem");
  claim();
  Settle();
  StartAgainAfterKill(preferences);
  // The first gift adds its two planks once: 3 + 2.
  EXPECT_EQ(Planks(), 5);

  // Now the consume is carried out and only its answer is lost, so the restart finds nothing left
  // to consume.
  server_.Swallow("ConsumeItem");
  claim();
  Settle();
  StartAgainAfterKill(preferences);
  EXPECT_EQ(Planks(), 7);
  // The kit cost 10 and the two gifts gave 5 each, which brings the gems back to 100.
  EXPECT_EQ(Gems(), 100);
  EXPECT_EQ(WaitingOnServer(), 0u);
  EXPECT_TRUE(Profile().Inbox.InboxServerMessages.empty());
}

TEST_F(BackendStore, ACurrencyReportCountsOnceWhetherItOrItsAnswerIsLost) {
  LogIn();
  // The server books the 30 but the game hears nothing, so it can't tell whether to report them
  // again.
  server_.Swallow("spendCurrency");
  Profile().Stock.TryRemoveItemFromBackpackAndStash(MetaData().Resources.HardCurrency, 30);
  server_.BreakLines(Engine::OnlineService::Backend);
  Profile().Stock.TryRemoveItemFromBackpackAndStash(MetaData().Resources.HardCurrency, 5);
  Heard loads(Net().Inventory.OnInventoryLoaded);
  RunUntil([&] { return !loads.empty(); });
  // 100 - 30 - 5 = 65 on both sides, though one report lost its answer and the other its line.
  EXPECT_EQ(Me().Balance("HC"), 65);
  EXPECT_EQ(Gems(), 65);
}

TEST_F(BackendStore, WhatTheLastRunEarnedCountsAlsoForWhoEarnsMoreBeforeTheLogin) {
  const auto earn = [](int gems) {
    Profile().Stock.TryAddItem(InventoryType::stash, MetaData().Resources.HardCurrency, gems);
  };
  LogIn();
  // Nothing earned from here on can be reported before the kill.
  server_.SetReachable(false);
  earn(5);
  Settle();
  Kill(Engine::DataFiles().Read("preferences.json"));
  StartGame();
  // Waits for the profile only. The login can't succeed yet, so the next gems join a report that
  // is still open.
  RunUntil([] { return Profile().IsLoaded; });
  earn(3);
  server_.SetReachable(true);
  Heard loads(Net().Inventory.OnInventoryLoaded);
  RunUntil([&] { return !loads.empty(); });
  Settle();
  // Both runs count: 100 + 5 + 3. If the new report replaced the old one, the 5 would be missing.
  EXPECT_EQ(Me().Balance("HC"), 108);
  EXPECT_EQ(Gems(), 108);
}

TEST_F(BackendStore, TheFactionsCurrencyInAGiftIsTheGamesToken) {
  AddToCatalogue({{"ItemId", "TestTokens"}, {"ItemClass", "Container"}, {"Container", {{"Plank", 1}, {"FC", 4}}}});
  Me().Grant("TestTokens");
  LogIn();
  Net().Inbox.AddInboxItemToStash(Net().Inbox.GetInboxMessages(InboxMessageType::All).at(0));
  ReloadInventory();
  // The currency of the gift has a different id in the profile, and all 4 must still be there
  // after a load.
  EXPECT_EQ(Profile().Resources.GetQuantityByItemID("CircleToken"), 4);
}

TEST_F(BackendStore, ABoxInABundleIsOpenedAndTheRestIsKept) {
  AddOffer("TestMixed", {{"TravellersBag", 1}, {"Powder", 7}});
  LogIn();
  Heard bought(Net().Store.OnPurchaseSucceeded);
  Buy("TestMixed");
  ASSERT_EQ(bought.size(), 1u);
  const auto& [success, instances, stackables, isStored, ware] = bought[0];
  // The bag's loot is drawn and may add powder, so only the offer's own 7 are certain.
  EXPECT_GE(stackables.Quantity(MetaData().GetItemByID("Powder")), 7);
  // Something besides the powder must have come out of the bag, either as an instance or as a
  // stack.
  EXPECT_GT(instances.size() + stackables.size(), 1u);
  EXPECT_EQ(Profile().Resources.GetQuantityByItemID("TravellersBag"), 0);
}

TEST_F(BackendStore, WhatWaitsAtTheLoginIsGrantedOnceHoweverOftenScenesChange) {
  Me().Grant("TestKit");
  LogIn();
  EXPECT_EQ(Planks(), 3);
  ChangeScene();
  ChangeScene();
  // The login and the two scene changes each load the catalogue, which shows that the changes
  // really led to new loads.
  EXPECT_EQ(server_.Count("GetCatalogItems"), 3);
  EXPECT_EQ(Planks(), 3);
  EXPECT_EQ(WaitingOnServer(), 0u);
}

TEST_F(BackendStore, AConsumeThatFailsIsOnlyRepeated) {
  LogIn();
  // Both consumes of the kit fail at the purchase and again at the reload, which uses up all four
  // failures.
  server_.Fail("ConsumeItem", 4);
  Buy("TestKit");
  ReloadInventory();
  // The goods have been granted but are still on the server; the next scene change sends the
  // consumes successfully.
  EXPECT_EQ(WaitingOnServer(), 2u);
  ChangeScene();
  EXPECT_EQ(WaitingOnServer(), 0u);
  ChangeScene();
  EXPECT_EQ(Planks(), 3);
}

TEST_F(BackendStore, AReloadBeforeTheConsumeIsAnsweredGrantsNothing) {
  Me().Grant("TestKit");
  server_.Hold("ConsumeItem");
  LogIn();
  // This load still sees the goods on the server, as the consumes have not been answered.
  ChangeScene();
  server_.Release("ConsumeItem");
  ChangeScene();
  EXPECT_EQ(Planks(), 3);
  // Two consumes for one kit, sent once. The overlapping load must neither grant nor send them
  // again.
  EXPECT_EQ(server_.Count("ConsumeItem"), 2);
}

TEST_F(BackendStore, WhatWasBoughtIsOnTheDeviceBeforeTheBackendLetsGoOfIt) {
  Engine::WorkInTurn::UseThread();
  LogIn();
  Profile().Save.SaveToStorage();
  // From here only the purchase itself may bring the file up to date. The Finish below lets the
  // first save reach the disk before it is read.
  Profile().Save.SetAutoSave(false);
  Engine::WorkInTurn::Finish();
  const auto saved = [] { return Engine::DataFiles().Read(saveFile); };
  const std::string before = saved();
  Net().Store.PurchaseItem("TestKit");
  // Ends as soon as a consume is sent, so the file shows what the device had when the server let
  // go.
  RunUntil([&] {
    Engine::WorkInTurn::Finish();  // frames don't wait for the disk
    return server_.Count("ConsumeItem") > 0;
  });
  const std::string atTheConsume = saved();
  EXPECT_TRUE(atTheConsume != before);
  // The file begins with the text of the present profile, so nothing of the purchase was still
  // unsaved.
  EXPECT_TRUE(atTheConsume.starts_with(Profile().Save.GetSaveAsString()));  // its digest follows
}

TEST_F(BackendStore, ABalanceThatIsOvertakenOnItsWayIsAskedForAgain) {
  LogIn();
  Net().Inventory.LoadInventory();
  // The load started before this and may answer with 100. Setting that balance would give the 30
  // gems back.
  Profile().Stock.TryRemoveItemFromBackpackAndStash(MetaData().Resources.HardCurrency, 30);
  Settle();
  EXPECT_EQ(Gems(), 70);
  EXPECT_EQ(Me().Balance("HC"), 70);
}

TEST_F(BackendStore, ABalanceWaitsForTheGiftThatIsStillBeingSaved) {
  Me().Grant("TestGift");
  LogIn();
  Engine::WorkInTurn::UseThread();
  std::promise<void> slowDisk;
  (void)Engine::WorkInTurn::Run([done = slowDisk.get_future().share()] { done.wait(); });
  Net().Inbox.AddInboxItemToStash(Profile().Inbox.InboxServerMessages.at(0));
  ReloadInventory();
  // The server still says 100, because the gift's gems are reported only after the save. The load
  // must leave the 105 alone.
  EXPECT_EQ(Gems(), 105);
  // Frees the worker. The waiting save can now finish and the server hear of the 5 gems.
  slowDisk.set_value();
  RunUntil([&] { return Me().Balance("HC") == 105; });
  Settle();
  EXPECT_EQ(Gems(), 105);
}

TEST_F(BackendStore, OneStoreThatFailsHoldsBackAllOfThatLoad) {
  LogIn();
  Heard refreshes(Net().Catalog.OnStoreRefreshed);
  server_.Fail("GetStoreItems");
  ChangeScene();
  // A list with one store missing must not be announced as a refresh.
  EXPECT_TRUE(refreshes.empty());
  Net().Catalog.GetBundlesStore();
  Net().Catalog.GetBundlesStore();
  Settle();
  // The failure was for one call only, so both later requests succeed, and each has its own
  // announcement.
  EXPECT_EQ(refreshes.size(), 2u);
}

TEST_F(BackendStore, AGiftIsClaimedOnce) {
  Me().Grant("TestGift");
  LogIn();
  const auto messages = Net().Inbox.GetInboxMessages(InboxMessageType::Message);
  ASSERT_EQ(messages.size(), 1u);
  EXPECT_TRUE(Net().Inbox.GetInboxMessages(InboxMessageType::Reward).empty());
  Settle();

  // Leaves the gift on the server after it has been granted, which the second claim and the three
  // loads must not mistake for a new one.
  server_.Fail("ConsumeItem");
  const NetInbox::InboxClaim claim = Net().Inbox.AddInboxItemToStash(messages[0]);
  EXPECT_TRUE(claim.IsAdded);
  // Two entries, the planks and the gems.
  EXPECT_EQ(claim.Items.size(), 2u);
  Net().Inbox.AddInboxItemToStash(messages[0]);
  for (int again = 0; again < 3; ++again) ChangeScene();
  EXPECT_TRUE(Profile().Inbox.InboxServerMessages.empty());
  EXPECT_EQ(Planks(), 2);
  EXPECT_EQ(Me().Balance("HC"), 105);
  EXPECT_EQ(WaitingOnServer(), 0u);
}

TEST_F(BackendStore, AGiftThatDoesNotFitWaitsForRoom) {
  Me().Grant("TestGift");
  LogIn();
  FillEverySlot();
  EXPECT_FALSE(Net().Inbox.AddInboxItemToStash(Profile().Inbox.InboxServerMessages.at(0)).IsAdded);
  // The message is gone even though the claim failed, because its contents have moved to the inbox
  // items.
  EXPECT_TRUE(Profile().Inbox.InboxServerMessages.empty());
  const auto waiting = Net().Inbox.GetInboxItemsMessages().at(0);
  // The slots are still full, and a failed attempt must leave the item waiting.
  EXPECT_FALSE(Net().Inbox.AddInventoryInboxItemToStash(waiting));

  // Removes all the Stone that filled the slots, so that the same item now fits.
  Profile().Stock.TryRemoveItemFromBackpackAndStash(MetaData().Resources.GetResource("Stone"),
                                                    Profile().Resources.GetQuantityByItemID("Stone"));
  EXPECT_TRUE(Net().Inbox.AddInventoryInboxItemToStash(waiting));
  EXPECT_FALSE(Net().Inbox.AddInventoryInboxItemToStash(waiting));
  EXPECT_EQ(Planks(), 2);
}

TEST_F(BackendStore, AContainerIsNotOpenedWithoutTheCatalogue) {
  server_.Hold("GetCatalogItems");
  StartGame();
  // Goes on only until the request is sent, so the game runs without a catalogue and can't know
  // what the container holds.
  RunUntil([&] { return server_.Count("GetCatalogItems") > 0; });
  auto message = std::make_shared<InboxMessageInstance>();
  // The message has the id of an item that the server really holds, so a wrong consume would show
  // in the count below.
  message->Id = Me().Grant("TestGift");
  message->ContainerItemId = "TestGift";
  Profile().Inbox.AddInboxServerMessages(message);
  EXPECT_FALSE(Net().Inbox.AddInboxItemToStash(message).IsAdded);
  Settle();
  EXPECT_EQ(Profile().Inbox.InboxServerMessages.size(), 1u);
  EXPECT_EQ(WaitingOnServer(), 1u);
}

TEST_F(BackendStore, AnOfferIsOpenedAndPublished) {
  LogIn();
  Heard own(Net().Trades.OnTradesFetched);
  for (const char* id : {"Plank", "Stone"}) {
    Net().Trades.CreateTrade(*CreateItem(MetaData().GetItemByID(id)), 4);
    Settle();
  }
  // Each new trade leads to one announcement, and the last one lists both trades.
  ASSERT_EQ(own.size(), 2u);
  const auto& [trades, items] = own.back();
  ASSERT_EQ(trades.size(), 2u);
  EXPECT_EQ(items.size(), 2u);
  // Read from the server, as other players would find it: both ids, divided by a comma.
  EXPECT_EQ(*Me().Ask(Backend::GetUserData{Me().Id()})->Find("Trades"), trades[0].TradeId + "," + trades[1].TradeId);
}

TEST_F(BackendStore, TheTradesOfTwoPlayersDoNotMixAndAClosedOneHidesNoOther) {
  TestPlayer ada(server_, "ada"), ben(server_, "ben"), cyd(server_, "cyd");
  const auto offer = [](TestPlayer& player) { return player.Ask(Backend::OpenTrade{{player.Grant("Plank")}}).TradeId; };
  const auto publish = [](TestPlayer& player, const std::string& trades) {
    player.Ask(Backend::UpdateUserData{{{"Trades", trades}}, Backend::Permission::Public});
  };
  publish(ada, offer(ada));
  const std::string bens = offer(ben);
  // An id without a trade stands first, so stopping at it would hide the real trade behind it.
  publish(ben, "closed," + bens);
  publish(cyd, "");
  LogIn();

  Heard fetched(Net().Trades.OnOtherPlayerTradesFetched);
  // With the status answers held, both players' requests are open at the same time.
  server_.Hold("GetTradeStatus");
  for (const TestPlayer* player : {&ada, &ben}) {
    Net().Trades.GetTrades(player->Id());
    Settle();
  }
  server_.Release("GetTradeStatus");
  Settle();
  Net().Trades.GetTrades(cyd.Id());
  Settle();
  // Only the later of the two overlapping requests is announced, with Ben's trade. Cyd's empty
  // list makes the second event.
  ASSERT_EQ(fetched.size(), 2u);
  ASSERT_EQ(fetched.Firsts()[0].size(), 1u);
  EXPECT_EQ(fetched.Firsts()[0][0].TradeId, bens);
  EXPECT_TRUE(fetched.Firsts()[1].empty());
}

TEST_F(BackendStore, TheBackendDrawsForTheGame) {
  LogIn();
  EXPECT_TRUE(Net().Draws.IsGacha(MetaData().Draws.GetGachaData("TravellersBag")->MetaID()));
  EXPECT_FALSE(Await(Gacha::DrawFromGachaAsync({}, "TravellersBag")).LootList.empty());
  // One call for one draw, so the loot was drawn by the server.
  EXPECT_EQ(server_.Count("drawFromGacha"), 1);
}

TEST_F(BackendStore, ADrawThatGivesNothingHasFailed) {
  LogIn();
  std::vector<std::string> heard;
  const auto onResult = [&](const auto& results) {
    heard.push_back(results[0].Item + Engine::ToText(results[0].Quantity));
  };
  const auto onError = [&](const Backend::Error&) { heard.push_back("failed"); };
  Net().Draws.DrawFromGacha("Plank", onResult, onError, -1, -1);
  // Checked before any frame has run: a draw for something that is no gacha is refused at once.
  EXPECT_EQ(heard.size(), 1u);
  for (const char* response : {R"([{"Item": "Wood", "Quantity": 5}])", "[]", "[{", "[7]"}) {
    // Sets the next answer. The result is JSON text inside the response, so it can be broken
    // although the call itself succeeds.
    server_.AnswerWith("drawFromLootTableGroup", {.Result = {{"response", response}}});
    Net().Draws.DrawFromLootTableGroup("Any", onResult, onError);
    Settle();
  }
  // The first failure is the refused gacha, then comes the one good answer, then the three useless
  // ones. A missing or doubled callback would change the text.
  EXPECT_EQ(Engine::Join(heard, " "), "failed Wood5 failed failed failed");
}

TEST_F(BackendStore, OnlyAnAdvertWatchedToItsEndPaysAndEachGivesTheSoundBack) {
  const auto mutedGroups = [] {
    return Engine::Sound::IsMuted(Engine::SoundGroup::Effects) + Engine::Sound::IsMuted(Engine::SoundGroup::Music);
  };
  LogIn();
  Heard failures(Net().Store.OnPurchaseFailed);

  Engine::RewardedAds::SetPresenter({});
  Net().Ads.ShowAd("TestKit", "shop");
  // Without a presenter no advert can start, and the caller hears of it immediately.
  EXPECT_EQ(failures.size(), 1u);

  for (const int ending : {0, 1, 2}) {
    Engine::CompletionSource<Engine::ShowResult> advert;
    // Returns a task that the test completes itself, so the sound can be checked while the advert
    // is still open.
    Engine::RewardedAds::SetPresenter([&](std::string) { return advert.Task(); });
    Net().Ads.ShowAd("TestKit", "shop");
    Settle();
    EXPECT_EQ(mutedGroups(), 2);
    if (ending == 0) advert.TrySetError(std::make_exception_ptr(std::runtime_error("Broken")));
    advert.TrySetResult(static_cast<Engine::ShowResult>(ending));
    Settle();
    // The sound must come back after an error too, not only after an advert that ended well.
    EXPECT_EQ(mutedGroups(), 0);
  }
  EXPECT_EQ(failures.size(), 3u);
  // Four attempts gave three failures and one payment of three planks.
  EXPECT_EQ(Planks(), 3);
}

}  // namespace Game
