/*
 * Checks that items and currency count exactly once when answers are lost, consumes fail, the game
 * is killed or loads overlap. Items are granted to the profile first and consumed on the server
 * afterwards, so between the two steps both sides hold them. Currency goes the other way: the
 * profile changes first and reports the change to the server. Most tests interrupt one of these
 * steps, let the game recover and compare both sides.
 */
#include <future>

#include "engine/device/files.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"
#include "game/network/store/net_inbox.h"
#include "game/network/store/net_inventory.h"
#include "game/network/store/net_store.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/profile/save/player_save.h"
#include "game/profile/stock/player_stock.h"
#include "store_fixture.h"

namespace Game {

TEST_F(BackendStore, WhatAnEarlierRunHasTakenIsOnlyConsumed) {
  LogIn();
  server_.Fail("ConsumeItem", 2);
  Buy("TestKit");
  const int planks = Planks();

  // The network object goes but the profile stays in memory, so what was already granted must be
  // known from outside the network object.
  DestroyNow(Net().Object());
  LogIn();
  EXPECT_EQ(Planks(), planks);
  EXPECT_EQ(WaitingOnServer(), 0u);
}

// Of the device's files only the profile's counts: the others may be a moment older.
TEST_F(BackendStore, AKillBeforeOrAfterTheConsumeLosesAndDoublesNothing) {
  Me().Grant("TestGift", 2);
  LogIn();
  // Read before anything is bought or claimed and written back at each kill, so only the profile
  // can tell what was granted.
  const std::string preferences = Engine::DataFiles().Read("preferences.json");
  const auto claim = [] { Net().Inbox.AddInboxItemToStash(Profile().Inbox.InboxServerMessages.at(0)); };

  server_.Fail("ConsumeItem", 2);
  Buy("TestKit");
  StartAgainAfterKill(preferences);
  EXPECT_EQ(Planks(), 3);

  server_.Fail("ConsumeItem");
  claim();
  Settle();
  StartAgainAfterKill(preferences);
  EXPECT_EQ(Planks(), 5);

  // Here the server does consume the gift and only the answer is lost, unlike the failures above.
  server_.Swallow("ConsumeItem");
  claim();
  Settle();
  StartAgainAfterKill(preferences);
  EXPECT_EQ(Planks(), 7);
  // 100 gems, less 10 for the kit, plus 5 from each of the two gifts.
  EXPECT_EQ(Gems(), 100);
  EXPECT_EQ(WaitingOnServer(), 0u);
  EXPECT_TRUE(Profile().Inbox.InboxServerMessages.empty());
}

TEST_F(BackendStore, ACurrencyReportCountsOnceWhetherItOrItsAnswerIsLost) {
  LogIn();
  server_.Swallow("spendCurrency");
  Profile().Stock.TryRemoveItemFromBackpackAndStash(MetaData().Resources.HardCurrency, 30);
  // The report of 30 has lost its answer; the one of 5 meets a broken line. Counting the 30 twice
  // would leave 35, losing the 5 would leave 70.
  server_.BreakLines(Engine::OnlineService::Backend);
  Profile().Stock.TryRemoveItemFromBackpackAndStash(MetaData().Resources.HardCurrency, 5);
  Heard loads(Net().Inventory.OnInventoryLoaded);
  RunUntil([&] { return !loads.empty(); });
  EXPECT_EQ(Me().Balance("HC"), 65);
  EXPECT_EQ(Gems(), 65);
}

TEST_F(BackendStore, WhatTheLastRunEarnedCountsAlsoForWhoEarnsMoreBeforeTheLogin) {
  const auto earn = [](int gems) {
    Profile().Stock.TryAddItem(InventoryType::stash, MetaData().Resources.HardCurrency, gems);
  };
  LogIn();
  server_.SetReachable(false);
  earn(5);
  Settle();
  Kill(Engine::DataFiles().Read("preferences.json"));
  StartGame();
  RunUntil([] { return Profile().IsLoaded; });
  // Earned after the profile is loaded but before the login, so the 5 from the last run are still
  // unreported: 100 + 5 + 3 = 108.
  earn(3);
  server_.SetReachable(true);
  Heard loads(Net().Inventory.OnInventoryLoaded);
  RunUntil([&] { return !loads.empty(); });
  Settle();
  EXPECT_EQ(Me().Balance("HC"), 108);
  EXPECT_EQ(Gems(), 108);
}

TEST_F(BackendStore, WhatWaitsAtTheLoginIsGrantedOnceHoweverOftenScenesChange) {
  Me().Grant("TestKit");
  LogIn();
  EXPECT_EQ(Planks(), 3);
  ChangeScene();
  ChangeScene();
  // One load at the login and one for each scene change, so the grant had three chances to repeat.
  EXPECT_EQ(server_.Count("GetCatalogItems"), 3);
  EXPECT_EQ(Planks(), 3);
  EXPECT_EQ(WaitingOnServer(), 0u);
}

TEST_F(BackendStore, AConsumeThatFailsIsOnlyRepeated) {
  LogIn();
  // A kit takes two consumes, so four failures cover the purchase and the reload.
  server_.Fail("ConsumeItem", 4);
  Buy("TestKit");
  ReloadInventory();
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
  ChangeScene();
  server_.Release("ConsumeItem");
  ChangeScene();
  EXPECT_EQ(Planks(), 3);
  // The load in between must not send the two unanswered consumes again.
  EXPECT_EQ(server_.Count("ConsumeItem"), 2);
}

TEST_F(BackendStore, ABalanceThatIsOvertakenOnItsWayIsAskedForAgain) {
  LogIn();
  Net().Inventory.LoadInventory();
  // Spent while the load is under way, so the answer may still say 100; taking it over would undo
  // the 30.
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
  // The server has not been told of the 5 gems yet; its balance of 100 must not replace the 105.
  EXPECT_EQ(Gems(), 105);
  slowDisk.set_value();
  RunUntil([&] { return Me().Balance("HC") == 105; });
  Settle();
  EXPECT_EQ(Gems(), 105);
}

}  // namespace Game
