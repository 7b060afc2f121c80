/*
 * Buys offers and watches adverts, then compares what the store announces with the profile and the
 * server. A purchase runs through start, pay and confirm, is granted and saved, and is then
 * consumed on the server. The tests fail, hold or swallow single steps, so that the confirmation
 * and the inventory load may both bring the same goods. Whatever the order, the goods must arrive
 * once and be paid for once.
 */
#include "engine/device/files.h"
#include "engine/online/services/rewarded_ads.h"
#include "engine/sound/sound.h"
#include "game/data/meta_data_manager_component.h"
#include "game/items/usable_item_instance.h"
#include "game/network/store/net_ads.h"
#include "game/network/store/net_catalog.h"
#include "game/network/store/net_inbox.h"
#include "game/network/store/net_inventory.h"
#include "game/network/store/net_store.h"
#include "game/network/store/net_trades.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/save/player_save.h"
#include "game/profile/save/saved_profile.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "store_fixture.h"

namespace Game {

TEST_F(BackendStore, APurchaseIsPaidGrantedConsumedAndReported) {
  LogIn();
  Heard bought(Net().Store.OnPurchaseSucceeded);
  Buy("TestKit");
  ASSERT_EQ(bought.size(), 1u);
  EXPECT_EQ(std::get<LootList>(bought[0]).Quantity(MetaData().GetItemByID("Plank")), 3);
  EXPECT_EQ(Planks(), 3);
  EXPECT_EQ(WaitingOnServer(), 0u);
  ReloadInventory();
  // The starting 100 less the price of 10, read after the server's balance has been loaded.
  EXPECT_EQ(Gems(), 90);

  const Engine::Json report = server_.All<Backend::WritePlayerEvent>().back().Body;
  EXPECT_EQ(report["transactorId"], "store");
  EXPECT_EQ(report["productId"], "TestKit");
  EXPECT_EQ(report["productsSpent"][0]["virtualCurrency"]["virtualCurrencyAmount"], 10);
  // The whole text is compared, so the kit itself must not appear among the goods received.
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
  // 100 - 10 + 25 = 115. The 5 gems of the unclaimed gift must not be in it yet.
  EXPECT_EQ(Gems(), 115);

  const auto gift = Net().Inbox.GetInboxMessages(InboxMessageType::Message).at(0);
  int given = 0;
  for (const auto& item : Net().Inbox.AddInboxItemToStash(gift).Items)
    given += item->ID() == "Gem" ? item->Quantity() : 0;
  EXPECT_EQ(given, 5);
}

TEST_F(BackendStore, EveryPurchaseThatFailsSaysSoAndGrantsNothing) {
  LogIn();
  Heard failures(Net().Store.OnPurchaseFailed);
  // Each step fails once. With the unknown offer and the empty purse below, that makes five
  // failures.
  for (const char* step : {"StartPurchase", "PayForPurchase", "ConfirmPurchase"}) {
    server_.Fail(step);
    Buy("TestKit");
  }
  Buy("NoSuchThing");
  // One gem short of the price, so the last attempt fails for lack of funds.
  Me().SetBalance("HC", 9);
  Buy("TestKit");
  ASSERT_EQ(failures.size(), 5u);
  EXPECT_EQ(failures.Firsts().back().Code, Backend::ErrorCode::InsufficientFunds);
  EXPECT_EQ(Planks(), 0);
}

TEST_F(BackendStore, APurchaseWhoseLineBreaksIsPaidOnceAndArrives) {
  LogIn();
  Heard bought(Net().Store.OnPurchaseSucceeded);
  Heard failures(Net().Store.OnPurchaseFailed);
  for (const bool isBooked : {true, false}) {
    // In the first round the server books the purchase and its answer is lost; in the second the
    // payment never gets through.
    isBooked ? server_.Swallow("ConfirmPurchase") : server_.Hold("PayForPurchase");
    Buy("TestKit");
    if (!isBooked) server_.SetReachable(false);
    server_.BreakLines(Engine::OnlineService::Backend);
    Settle();
    server_.SetReachable(true);
    // Each round must end in one announcement, whether success or failure, so the total is 1 and
    // then 2.
    RunUntil([&] { return bought.size() + failures.size() == (isBooked ? 1 : 2); });
    Settle();
  }
  ASSERT_EQ(bought.size(), 1u);
  EXPECT_EQ(std::get<LootList>(bought[0]).Quantity(MetaData().GetItemByID("Plank")), 3);
  EXPECT_EQ(Planks(), 3);
  EXPECT_EQ(KitsBought(), 1);
  // Only the booked purchase is paid; a second payment would leave 80.
  EXPECT_EQ(Me().Balance("HC"), 90);
}

TEST_F(BackendStore, APurchaseWhoseAnswerIsLostArrivesWithTheInventory) {
  LogIn();
  server_.Swallow("ConfirmPurchase");
  Buy("TestKit");
  // The goods come with the inventory before the purchase itself has been answered.
  ReloadInventory();
  EXPECT_EQ(Planks(), 3);
  EXPECT_EQ(KitsBought(), 1);
  server_.BreakLines(Engine::OnlineService::Backend);
  Heard bought(Net().Store.OnPurchaseSucceeded);
  // The success is still announced once the line is back, but it must neither grant nor count the
  // kit again.
  RunUntil([&] { return !bought.empty(); });
  EXPECT_EQ(Planks(), 3);
  EXPECT_EQ(KitsBought(), 1);
}

TEST_F(BackendStore, WhoseGameIsKilledAfterAPurchaseHasBoughtIt) {
  LogIn();
  Buy("TestKit");
  StartAgainAfterKill(Engine::DataFiles().Read("preferences.json"));
  EXPECT_EQ(Planks(), 3);
  EXPECT_EQ(KitsBought(), 1);
}

TEST_F(BackendStore, ABoxWhoseAnswerIsLostIsOpenedOnceWhenItArrives) {
  AddOffer("TestBox", {{"SmithsCrate", 1}});  // a weapon or a piece of clothing
  LogIn();
  const size_t before = Profile().Equipment.GetNonEquippedItems().size();
  server_.Swallow("ConfirmPurchase");
  Buy("TestBox");
  ReloadInventory();
  // The crate gives one piece of equipment; opening it for both the inventory and the purchase
  // would give two.
  EXPECT_EQ(Profile().Equipment.GetNonEquippedItems().size(), before + 1);
  EXPECT_EQ(WaitingOnServer(), 0u);
}

TEST_F(BackendStore, APurchaseAndAnInventoryThatAreAnsweredInOneFrameGrantOnce) {
  LogIn();
  server_.Hold("ConfirmPurchase");
  Buy("TestKit");
  // Released without a Settle before the refresh, so that both answers can arrive together.
  server_.Release("ConfirmPurchase");
  Net().Inventory.ForceInventoryRefresh();
  Settle();
  EXPECT_EQ(Planks(), 3);
}

TEST_F(BackendStore, ABoxInABundleIsOpenedAndTheRestIsKept) {
  AddOffer("TestMixed", {{"TravellersBag", 1}, {"Powder", 7}});
  LogIn();
  Heard bought(Net().Store.OnPurchaseSucceeded);
  Buy("TestMixed");
  ASSERT_EQ(bought.size(), 1u);
  const auto& [success, instances, stackables, isStored, ware] = bought[0];
  // At least 7, as the bag may itself hold more powder.
  EXPECT_GE(stackables.Quantity(MetaData().GetItemByID("Powder")), 7);
  EXPECT_GT(instances.size() + stackables.size(), 1u);
  // The bag was opened, so it must not be kept as a resource as well.
  EXPECT_EQ(Profile().Resources.GetQuantityByItemID("TravellersBag"), 0);
}

TEST_F(BackendStore, WhatWasBoughtIsOnTheDeviceBeforeTheBackendLetsGoOfIt) {
  Engine::WorkInTurn::UseThread();
  LogIn();
  // Without this an automatic save could hide that the purchase did not save by itself.
  Profile().Save.SetAutoSave(false);
  const auto onDevice = [] {
    Engine::WorkInTurn::Finish();  // frames don't wait for the disk
    Engine::Json saved = Engine::ParseJson(SaveLoadManager::ReadSaveFileAsString(SavedProfile()));
    saved.erase("_lastServerTime");  // that goes on
    return saved;
  };
  Profile().Save.SaveToStorage();
  const Engine::Json before = onDevice();
  Net().Store.PurchaseItem("TestKit");
  // Stops at the first consume, the moment from which the server no longer keeps the goods.
  RunUntil([&] {
    Engine::WorkInTurn::Finish();
    return server_.Count("ConsumeItem") > 0;
  });
  const Engine::Json atTheConsume = onDevice();
  EXPECT_NE(atTheConsume, before);
  Profile().Save.SaveToStorage();
  // A full save adds nothing, so everything bought was already on the device at the consume.
  EXPECT_EQ(atTheConsume, onDevice());
}

TEST_F(BackendStore, OneStoreThatFailsHoldsBackAllOfThatLoad) {
  LogIn();
  Heard refreshes(Net().Catalog.OnStoreRefreshed);
  server_.Fail("GetStoreItems");
  ChangeScene();
  // One store failed, so no refresh may be announced for the whole load.
  EXPECT_TRUE(refreshes.empty());
  Net().Catalog.GetBundlesStore();
  Net().Catalog.GetBundlesStore();
  Settle();
  // Both calls were made before either was answered, and each is to be heard.
  EXPECT_EQ(refreshes.size(), 2u);
}

TEST_F(BackendStore, OnlyAnAdvertWatchedToItsEndPaysAndEachGivesTheSoundBack) {
  const auto mutedGroups = [] {
    // Adds two truth values: 0 when both groups sound, 2 when both are muted.
    return Engine::Sound::IsMuted(Engine::SoundGroup::Effects) + Engine::Sound::IsMuted(Engine::SoundGroup::Music);
  };
  LogIn();
  Heard failures(Net().Store.OnPurchaseFailed);

  Engine::RewardedAds::SetPresenter({});
  Net().Ads.ShowAd("TestKit", "shop");
  // With no presenter the failure comes at once, without a Settle.
  EXPECT_EQ(failures.size(), 1u);

  for (const int ending : {0, 1, 2}) {
    Engine::CompletionSource<Engine::ShowResult> advert;
    // The presenter refers to this round's advert, so each advert has to end within its round.
    Engine::RewardedAds::SetPresenter([&](std::string) { return advert.Task(); });
    Net().Ads.ShowAd("TestKit", "shop");
    Settle();
    EXPECT_EQ(mutedGroups(), 2);
    if (ending == 0) advert.TrySetError(std::make_exception_ptr(std::runtime_error("Broken")));
    advert.TrySetResult(static_cast<Engine::ShowResult>(ending));
    Settle();
    EXPECT_EQ(mutedGroups(), 0);
  }
  // One failure without a presenter and two from the three endings; the remaining ending pays the
  // three planks.
  EXPECT_EQ(failures.size(), 3u);
  EXPECT_EQ(Planks(), 3);
}

}  // namespace Game
