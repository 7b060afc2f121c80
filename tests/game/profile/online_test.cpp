/*
 * Checks the player's profile against the fixture's server_, whose answers a test can change, fail
 * or count. Where the outcome depends on the server's data or on a failing request, that is
 * arranged before the game starts, because starting up already asks for it. Time moves in frame
 * steps, and Settle() follows the steps whose requests have to be answered before the result is
 * read. The tests cover the server clock, the items the backend hands to the shop, the inbox that
 * keeps what can't be stored, and rules that depend on the server's configuration.
 */
#include "game/core/events/player_profile_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/building_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/items/kinds/bundle_instance.h"
#include "game/network/client/net_configuration.h"
#include "game/network/client/net_connection.h"
#include "game/network/live/live_event.h"
#include "game/network/live/net_live_content.h"
#include "game/network/store/net_inbox.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/cheat_flags.h"
#include "game/profile/clock/player_clock.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/quest_book/inbox_message_instance.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/save/save_serializer.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "game/profile/store/player_shop.h"
#include "online_fixture.h"

namespace Game {
namespace {

class ProfileOnline : public OnlineFixture {
 protected:
  // The base is built first and the test's body runs last, so the device clock stands at this date
  // before a test logs in.
  ProfileOnline() { Engine::DeviceClock::Replace(Engine::DateOf(2026, 1, 1)); }
  // The result is signed: positive when the time lies behind the server clock, negative when it
  // lies ahead. A check near zero therefore catches errors both ways.
  static double SecondsSince(Engine::DateTime time) {
    return Engine::TotalSeconds(ServerClock::GetServerTime() - time);
  }
};

// The clock counts 20 seconds, stands still while the time scale is 0, then counts 10 more. That
// makes 30 scaled seconds, and only then is the server asked again.
TEST_F(ProfileOnline, TheClockRunsWithTheFramesAndIsSetTwiceAMinute) {
  LogIn();
  EXPECT_TRUE(Profile().Clock.IsTimerSyncWithServer);
  // A date far ahead of the server's shows which clock is in use: as soon as an answer is taken
  // over, the time falls back below it.
  const Engine::DateTime skipped = Engine::DateOf(2100, 1, 1);
  ServerClock::SkipServerTime(skipped);
  // The login has asked for the time as well, and its requests must not count below.
  server_.ForgetRequests();
  Engine::FrameLoop::Step(20);
  EXPECT_NEAR(SecondsSince(skipped), 20, 0.001) << "a long frame counts whole";

  Engine::Time::SetScale(0);
  Engine::FrameLoop::Step(20);
  EXPECT_NEAR(SecondsSince(skipped), 20, 0.001);
  EXPECT_EQ(server_.Count("GetTime"), 0);

  Engine::Time::SetScale(1);
  // Listening starts only here, so the update made by the login isn't among those counted.
  const Heard updates(Profile().Clock.onServerTimeUpdated);
  Engine::FrameLoop::Step(10);
  Settle();
  EXPECT_EQ(updates.size(), 1u);
  EXPECT_LT(ServerClock::GetServerTime(), skipped);
}

// When the first request fails, the clock keeps the default DateTime and says that it isn't in
// step. The next request, 30 seconds later, puts it right without a new login.
TEST_F(ProfileOnline, TheClockStandsUntilAnAnswerComesAndAsksAgain) {
  // This has to come before StartGame(), which leads to the request that is meant to fail.
  server_.Fail("GetTime", 1);
  StartGame();
  RunUntil([] { return Net().Connection.ConnectedToBackend(); });
  Settle();
  EXPECT_FALSE(Profile().Clock.IsTimerSyncWithServer);
  EXPECT_EQ(ServerClock::GetServerTime(), Engine::DateTime());
  Engine::FrameLoop::Step(30);
  Settle();
  EXPECT_TRUE(Profile().Clock.IsTimerSyncWithServer);
}

// When a correction moves the server clock, stored start times have to move by the same amount.
// With a start left in place and a clock 365 days earlier, the well's hour would read as
// 31,536,000 + 3600 seconds.
TEST_F(ProfileOnline, WaitsLastNoLongerWhenTheServersClockIsPutRight) {
  LogIn();
  const Engine::DateTime began = ServerClock::GetServerTime();
  const auto well = std::make_shared<HomebaseItemInstance>();
  well->SetTimer(TimerInstance(TimerType::Constructing, began, 3600));
  Profile().Homebase.Buildings.push_back(well);
  Profile().Shop.LastTimeGotFreePack["Bag"] = began;

  Engine::DeviceClock::Replace(began - std::chrono::days(365));
  // Thirty seconds bring on the next request for the time. They also pass for the well, which is
  // why the checks allow 60 seconds either way.
  Engine::FrameLoop::Step(30);
  Settle();
  EXPECT_NEAR(well->Timer()->RemainingSec(ServerClock::GetServerTime()), 3600, 60);
  EXPECT_NEAR(SecondsSince(Profile().Shop.LastTimeGotFreePack["Bag"]), 0, 60);
  // The default DateTime means that it hasn't happened. Shifting it along with the others would
  // turn it into a real moment.
  EXPECT_EQ(Profile().Shop.LastTimeWatchedAd, Engine::DateTime()) << "he never has";
}

// The chest names a bundle as its parent, but no such bundle is in the list. It must still be
// opened, and not be kept as an item.
TEST_F(ProfileOnline, ABoxInABundleThatWaitedOnTheBackendIsOpened) {
  LogIn();
  // What the chest yields is drawn, so equipment and hard currency are added up and a gain in
  // either one counts.
  const auto belongings = [] {
    return Profile().Equipment.GetNonEquippedItems().size() +
           static_cast<size_t>(Profile().Resources.GetCurrencyAmount(MetaData().Resources.HardCurrency));
  };
  const size_t before = belongings();
  Profile().Shop.LoadItems({{.ItemId = "HuntersChest", .ItemInstanceId = "box", .BundleParent = "bundle"}});
  EXPECT_GT(belongings(), before);
  EXPECT_FALSE(Profile().Inventories.HasItem("HuntersChest"));
}

// Without a building for it, the water can't be stored and waits in the inbox. A failed attempt to
// take it out must leave it at index 0.
TEST_F(ProfileOnline, ACurrencyKeepsItsPlaceInTheInboxUntilSomethingStoresIt) {
  LogIn();
  EXPECT_FALSE(Profile().Stock.Deliver(CreateItems(MetaData().Resources.WaterCurrency, 5)));
  // This second message gives the order a meaning. Had the failed attempt put the water back at
  // the end, index 0 would be the wood and the final 5 would not be reached.
  Profile().Inbox.AddInboxInventoryMessages(CreateItems(MetaData().GetItemByID("Wood"), 1).front());
  EXPECT_FALSE(Net().Inbox.AddInventoryInboxItemToStash(Profile().Inbox.InboxInventoryMessages.at(0)));
  Profile().Homebase.Buildings.push_back(
      HomebaseItemInstance::Create(*FindByID(MetaData().Buildings.buildingData, "Well_1")));
  EXPECT_TRUE(Net().Inbox.AddInventoryInboxItemToStash(Profile().Inbox.InboxInventoryMessages.at(0)));
  EXPECT_EQ(Profile().Resources.GetCurrencyAmount(MetaData().Resources.WaterCurrency), 5);
}

// This quest's row comes with a live event, so loading has to look there as well. The pointers are
// compared because the quest must share the event's own row, not an equal copy.
TEST_F(ProfileOnline, ASavedEventQuestFindsItsRowAmongTheEvents) {
  server_.Change("events", [](Engine::Json& document) {
    document["Events"] = Engine::ParseJson(R"([{"ID": "Hunt", "Enabled": true,
          "EventTiers": [{"QuestData": {"ID": "Tier1", "Category": "Event"}}]}])");
  });
  LogIn();
  Net().LiveContent.FetchEvents();
  Settle();
  const std::shared_ptr<QuestData> row = Net().LiveContent.WorldMapEvents().at(0)->EventTiers.at(0).QuestData;
  const auto quest = QuestInstance::Create(*row);
  // Writing and reading use separate serializers, so the row has to be found again by what the
  // save holds.
  const auto loaded = MakeSaveSerializer()->Read<Quest>(MakeSaveSerializer()->Write(quest));
  EXPECT_EQ(loaded->Data(), row.get());
}

// Wood is handled before the bundle that contains it. The box and the unlisted item aren't among
// the items returned, though the box still becomes a message.
TEST_F(ProfileOnline, GrantsBundlesAndMakesMessagesOfGiftsAndContainersOnce) {
  LogIn();
  // IsReward is read without regard to case, so "tRuE" holds, while "maybe" counts as false. The
  // box has a subject but no message, and so gets a text that starts with "Gift_".
  const PlayerShop::BackendItems gifts{
      {.ItemId = "Billhook_01", .ItemInstanceId = "gift", .CustomData = {{"Message", "For you"}, {"IsReward", "tRuE"}}},
      {.ItemId = "GiftWarden", .ItemInstanceId = "box", .CustomData = {{"Subject", "Own"}, {"IsReward", "maybe"}}},
      {.ItemId = "Unlisted", .ItemInstanceId = "unlisted"}};
  auto items = gifts;
  items.push_back({.ItemId = "OfferBuilder", .ItemInstanceId = "bundle"});
  items.push_back({.ItemId = "Wood", .ItemInstanceId = "wood", .RemainingUses = 7, .BundleParent = "bundle"});

  std::vector<std::string> handled;
  for (const auto& item : Profile().Shop.LoadItems(items)) handled.push_back(item.ItemInstanceId);
  // The same instance IDs arrive a second time. The inbox must still hold two messages, not four.
  Profile().Shop.LoadItems(gifts);
  EXPECT_EQ(handled, (std::vector<std::string>{"wood", "gift", "bundle"}));
  EXPECT_EQ(Profile().Resources.GetQuantityByItemID("Wood"), 7);
  ASSERT_EQ(Profile().Inbox.InboxServerMessages.size(), 2u);
  const InboxMessageInstance &gift = *Profile().Inbox.InboxServerMessages[0],
                             &box = *Profile().Inbox.InboxServerMessages[1];
  EXPECT_TRUE(gift.IsReward && gift.Message == "For you");
  EXPECT_EQ(gift.GiftItem.at(0)->ID(), "Billhook_01");
  EXPECT_TRUE(!box.IsReward && box.Subject == "Own" && box.Message.starts_with("Gift_"));
  EXPECT_EQ(box.ContainerItemId, "GiftWarden");
}

// The three equal entries add up to one item with quantity 3, and the unlisted one is dropped. The
// bundle's ID comes from the custom data of its parts.
TEST_F(ProfileOnline, ABundleCanBeAGift) {
  LogIn();
  const Backend::ItemInstance wood{.ItemId = "Wood", .CustomData = {{"BundleID", "OfferBuilder"}}};
  Profile().Shop.HandleServerBundleItems({wood, wood, wood, {.ItemId = "Unlisted"}});
  // The cast is to a reference, so a gift of another kind throws and fails the test.
  const auto& bundle = dynamic_cast<BundleInstance&>(*Profile().Inbox.InboxServerMessages.at(0)->GiftItem.at(0));
  EXPECT_EQ(bundle.BundleID(), "OfferBuilder");
  ASSERT_EQ(bundle.BundledItems.size(), 1u);
  EXPECT_EQ(bundle.BundledItems[0]->Quantity(), 3);
}

// Both upgrades are raised the same way, but only Headquarters_2 may report a level and update the
// leaderboard. If Well_3 counted, levels would be 2 and 3.
TEST_F(ProfileOnline, OnlyTheHeadquartersCountAsThePlayersLevel) {
  struct LevelNews : Event::IPlayerProfileEventHandler {
    void PlayerProfileEventHandler_OnPlayerLevelChanged(int level) override { levels.push_back(level); }
    std::vector<int> levels;
  } news;
  LogIn();
  Event::PlayerProfileEventDispatcher::Register(news);
  for (const char* id : {"Headquarters_2", "Well_3"}) {
    Event::BuildingEventDispatcher::RaiseBuildingUpgraded(
        HomebaseItemInstance::Create(*FindByID(MetaData().Buildings.buildingData, id)));
  }
  Settle();
  EXPECT_EQ(news.levels, std::vector{2});
  EXPECT_EQ(server_.Count("updateLeaderboard"), 1);
}

// IgnoreCost stays on for both rounds, so the server's configuration alone decides. The round with
// false also shows that the player doesn't really own the million.
TEST_F(ProfileOnline, CostsAreIgnoredOnlyWhereCheatsAreAllowed) {
  LogIn();
  Cheats().IgnoreCost = true;
  for (const bool areAllowed : {false, true}) {
    Net().Configuration.SetCheatsEnabled(areAllowed);
    EXPECT_EQ(Profile().Resources.HasEnoughResource(MetaData().Resources.HardCurrency, 1'000'000), areAllowed);
  }
}

}  // namespace
}  // namespace Game
