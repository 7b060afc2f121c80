/*
 * Spends, grants and removes currencies against a test server, then reloads the inventory so that
 * a change the server wasn't told of shows up as undone. The fixture funds the account and logs
 * in, the tests act through the profile's own calls, and AfterTheNextLoad reads one currency once
 * the server's balances are back. A tracking consumer gathers the transaction events on the side,
 * so that what is reported can be compared with what was paid or granted.
 */
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/price_tables.h"
#include "game/data/tables/quest_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/network/store/net_inventory.h"
#include "game/network/tracking/tracking_consumers.h"
#include "game/network/tracking/tracking_manager.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_construction.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/crafting/timed_work.h"
#include "game/profile/map/player_map.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "online_fixture.h"

using namespace Game;

namespace {

struct TrackedTransactions : TrackingConsumer {
  TrackedTransactions() : TrackingConsumer("Test", {"transaction"}) {}
  void TrackEvent(const std::string& name, Engine::Json& parameters) override {
    // ShouldTrack applies the name list given to the base class, so other events leave the list
    // untouched. The parameters are copied and stay readable after the event.
    if (ShouldTrack(name)) All.push_back(parameters);
  }
  std::vector<Engine::Json> All;
};

// The backend's balances replace the profile's at each load of its inventory, so what it hasn't heard of is undone.
class MirroredCurrencies : public OnlineFixture {
 protected:
  // The balance has to be set before the login, whose load then carries it into the profile. The
  // profile calls this currency Gem, the server HC.
  MirroredCurrencies() {
    Me().SetBalance("HC", 100);
    LogIn();
  }

  static HomebaseItemData* Plan(const char* id) { return MetaData().Database.GetObjectAs<HomebaseItemData>(id); }
  static int AfterTheNextLoad(const char* currency) {
    // Requests still under way must finish first, or the load could bring balances from before
    // them. The listener is in place before LoadInventory is called so that it can't miss the
    // event.
    Settle();
    Heard loads(Net().Inventory.OnInventoryLoaded);
    Net().Inventory.LoadInventory();
    RunUntil([&] { return !loads.empty(); });
    Settle();
    return Profile().Resources.GetCurrencyAmount(MetaData().Resources.GetResource(currency));
  }
};

TEST_F(MirroredCurrencies, HardCurrencyThatWasPaidStaysPaid) {
  auto consumer = std::make_unique<TrackedTransactions>();
  // Taken before the consumer is moved away. Moving the pointer leaves the object where it is, so
  // the reference holds as long as the tracking manager keeps the consumer.
  const std::vector<Engine::Json>& transactions = consumer->All;
  Tracking().AddConsumer(std::move(consumer));
  const ResourceList missing("Wood:40");

  const auto headquarters =
      Profile().Construction.ApplyCreateBuilding(*Plan("Headquarters_1"), {0, 0}, 0, /*instant=*/true);
  Profile().Stock.ApplyBuyMissingResources(missing);
  const Engine::DateTime start =
      Profile().Construction.ApplyUpgradeBuilding(headquarters, false, ServerClock::GetServerTime());
  // The price depends on the running timer, so it is worked out before the skip ends it, and for
  // the same moment that the skip is given.
  const int skipPrice = SkipPrice(headquarters->Timer(), start);
  Profile().Construction.ApplySkipBuildingUpgrade(headquarters, start);

  // Three payments add up here: the instant building, the 40 missing wood and the skipped timer.
  // If the server had missed one, the reload would give its price back and the balance would be
  // too high.
  const int paid =
      Plan("Headquarters_1")->InstantCost() + MetaData().Prices.GetMissingResourcesCost(missing) + skipPrice;
  EXPECT_EQ(AfterTheNextLoad("Gem"), 100 - paid);
  // Of the three payments just the skipped timer leaves a transaction event.
  ASSERT_EQ(transactions.size(), 1u);
  EXPECT_EQ(transactions[0]["transactorId"], "skipTimer");
  EXPECT_EQ(transactions[0]["productId"], "Headquarters_1");
}

TEST_F(MirroredCurrencies, WaterIsNoFoodAndWhatFoundNoRoomIsNotReported) {
  Profile().Construction.ApplyCreateBuilding(*Plan("Headquarters_1"), {0, 0}, 0, /*instant=*/true);
  // 100000 food is more than the storage holds, so it stops at the capacity, and taking 10 leaves
  // the capacity minus 10. Water goes from 9 to 7. The four tokens arrive at the server as FC.
  Profile().Stock.TryAddItemIntoBackpackAndStash(ResourceList("Food:100000,Water:9,CircleToken:4"));
  Profile().Stock.TryRemoveItemFromBackpackAndStash(ResourceList("Food:10,Water:2"));

  EXPECT_EQ(AfterTheNextLoad("Food"),
            PlayerFacts().GetStorageCapacity(MetaData().Resources.FoodCurrency->SubCategory()) - 10);
  EXPECT_EQ(Profile().Resources.GetCurrencyAmount(MetaData().Resources.WaterCurrency), 7);
  EXPECT_EQ(Me().Balance("FC"), 4);

  // Forgetting the earlier requests limits the loop below to those of the journey, the removed
  // water and the well.
  server_.ForgetRequests();
  Profile().Map.ApplyTravelToDestination(1, {});
  Profile().Map.ApplyCancelTravel(1, {});
  Profile().Stock.RemoveItemFromStash(MetaData().Resources.WaterCurrency, 1);
  Profile().Construction.ApplyCreateBuilding(*Plan("Well_1"), {9, 9}, 0, /*instant=*/true);
  Settle();
  // One of the 7 water was taken out above, so at least two must have come in since.
  EXPECT_GT(Profile().Resources.GetCurrencyAmount(MetaData().Resources.WaterCurrency), 7);
  for (const auto& request : server_.Requests()) {
    // The quotes are part of the search, so that SC is found as a whole JSON string and not inside
    // a longer word.
    EXPECT_EQ(Engine::PrintJson(request.Arguments).find("\"SC\""), std::string::npos) << request.Name;
  }
}

TEST_F(MirroredCurrencies, AQuestsRewardIsReportedUnlessItWentToTheInbox) {
  auto consumer = std::make_unique<TrackedTransactions>();
  const std::vector<Engine::Json>& transactions = consumer->All;
  Tracking().AddConsumer(std::move(consumer));
  Profile().Construction.ApplyCreateBuilding(*Plan("Headquarters_1"), {0, 0}, 0, /*instant=*/true);
  const auto quest = Profile().Quests.CreateGrimoire(*MetaData().Quests.GetQuestData("FTUE_02"));
  for (const bool forceInbox : {true, false}) {
    // Completing the quest changes its state, so it is put back before each round. The two rounds
    // must leave one event between them, not two.
    quest->State = EQuestState::ReadyToClaimReward;
    Await(Profile().Quests.CompleteQuestTask({}, quest, forceInbox));
  }
  ASSERT_EQ(transactions.size(), 1u);
  EXPECT_EQ(transactions[0]["transactorId"], "questComplete");
  EXPECT_EQ(transactions[0]["productId"], "FTUE_02");
}

}  // namespace
