/*
 * Checks seasons and leaderboards from the dates and progress the server sends to the rewards that
 * reach the player. Some tests script the server's answers to fix a state, others play through
 * real claims, which go by way of a purchase. The helpers subscribe to an event, start the request
 * and run the game until the event comes. After a claim the season data has to be fetched again
 * before the views show it. Several tests make a step fail in between, to show that nothing is
 * granted twice or closed too early.
 */
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/records/quests/leaderboard_data.h"
#include "game/data/tables/resource_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/network/client/net_connection.h"
#include "game/network/seasons/net_leaderboards.h"
#include "game/network/seasons/net_seasons.h"
#include "game/network/seasons/season_views.h"
#include "game/network/store/net_inventory.h"
#include "game/network/store/net_store.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_people.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/stock/player_resources.h"
#include "online_fixture.h"

namespace Game {

class Seasons : public OnlineFixture {
 protected:
  void Join() {
    // The balance is set on the server before login, so the game starts out with enough to pay for
    // the tiers claimed later.
    Me().SetBalance("FC", 100);
    LogIn();
    Heard started(Net().Seasons.OnSeasonStarted);
    Net().Seasons.StartSeason();
    RunUntil([&] { return !started.empty(); });
    Refetch();
  }
  static void Refetch() {
    Net().Seasons.FetchSeasonData(false);
    Settle();
  }
  // Returns the success flag of the claim's event. The listener must exist before the claim
  // starts, or an early answer would be missed and the wait would not end. The fetch before
  // returning lets callers look at the views directly.
  static bool Claim(int index, const std::string& faction) {
    Heard claims(Net().Seasons.OnClaimSeasonReward);
    Net().Seasons.StartClaimSeasonReward(index, faction, Net().Seasons.CurrentSeasonPlayerData().get(), 42);
    RunUntil([&] { return !claims.empty(); });
    Refetch();
    return claims.Firsts().back();
  }
  // Works like Claim but fetches nothing afterwards, so a test that needs the next season has to
  // call Refetch itself.
  static bool Close() {
    Heard claims(Net().Seasons.OnClaimSeasonFactionRewards);
    Net().Seasons.ClaimSeasonFactionRewards();
    RunUntil([&] { return !claims.empty(); });
    return claims.Firsts().back();
  }

  static Engine::DateTime Day(int day) { return Engine::DateOf(2030, 1, day); }
  static Engine::Json Season(const char* id, int from, int to, const char* factions = "[]") {
    return {{"ID", id},
            {"Start", Engine::ToText(Day(from))},
            {"end", Engine::ToText(Day(to))},
            {"Factions", Engine::ParseJson(factions)}};
  }
  // Sets the clock first, since the state depends on the day. The seasons travel as JSON, the
  // progress as text inside its Value field, which is why callers pass it as a string.
  void Serve(int today, const Engine::Json& seasons, const std::string& progress) {
    ServerClock::SkipServerTime(Day(today));
    server_.AnswerWith("getSeasonData", {.Result = {{"response", {{"Data", {{"x", {{"Seasons", seasons}}}}}}}}});
    server_.AnswerWith("getPlayerSeasonData", {.Result = {{"season", {{"Value", progress}}}}});
    Net().Seasons.FetchSeasonData(true);
    Settle();
  }
};

TEST_F(Seasons, TheStateFollowsTheDatesAndTheProgress) {
  const char* twoSteps = R"([{"ID": "forest", "Rewards": [{}, {}]}])";
  // B is listed before A although it starts later, so the current season has to be found by its
  // dates and not by its place in the list.
  const Engine::Json seasons = {Season("B", 15, 20, twoSteps), Season("A", 3, 10, twoSteps)};
  // Doubled braces stand for single ones in the format, so "[0]" becomes a progress in season A
  // with milestone 0 claimed.
  const auto claimed = [](const char* ids) {
    return Engine::Format(R"({{"Season": "A", "Factions": [{{"ClaimedMilestones": {0}}}]}})", ids);
  };
  // Each case holds the day, the progress, the expected season and its state. With two tiers, one
  // claim means started, two mean stopped and three mean that rewards are unclaimed. On day 12
  // season A is over but stays current until B begins on day 15. Then it matters whether the
  // player took part and has closed it. On day 16 progress from A counts for nothing in B.
  const std::tuple<int, std::string, const char*, SeasonState> cases[] = {
      {1, "{}", "", SeasonState::Error},
      {5, "{}", "A", SeasonState::SeasonBegin},
      {5, claimed("[0]"), "A", SeasonState::SeasonPlayerStarted},
      {5, claimed("[0, 1]"), "A", SeasonState::SeasonPlayerStoped},
      {5, claimed("[0, 1, 2]"), "A", SeasonState::SeasonRewardsUnclaimed},
      {12, claimed("[]"), "A", SeasonState::SeasonEnd},
      {12, "{}", "A", SeasonState::NextSeasonPreview},
      {12, R"({"Season": "A", "ClaimedFactionReward": true})", "A", SeasonState::NextSeasonPreview},
      {16, claimed("[]"), "B", SeasonState::SeasonBegin},
      {25, R"({"Season": "B", "ClaimedFactionReward": true})", "B", SeasonState::SeasonEndComplete},
      {25, "{}", "B", SeasonState::Error}};
  LogIn();
  for (const auto& [day, progress, current, state] : cases) {
    Serve(day, seasons, progress);
    EXPECT_EQ(Net().Seasons.CurrentSeason() ? Net().Seasons.CurrentSeason()->ID : "", current) << day;
    EXPECT_EQ(ToText(Net().Seasons.GetSeasonState()), ToText(state)) << day << progress;
  }
}

TEST_F(Seasons, TiersRunOnThroughAllFactions) {
  // Cheap costs 10 points and Dear 20. Neither the store nor the catalogue gets an item named
  // Unknown, which one of the tiers below refers to.
  server_.Change("catalogue", [](Engine::Json& catalogue) {
    catalogue["Items"].push_back(Engine::ParseJson(R"({"ItemId": "Cheap", "Prices": {"FC": 10},
        "Bundle": {"Wood": 3, "Billhook_01": 2, "HC": 7}})"));
    catalogue["Items"].push_back(Engine::ParseJson(R"({"ItemId": "Dear", "Prices": {"FC": 20},
        "Bundle": {"Stone": 1}, "CustomData": {"needBattlePass": false}})"));
  });
  server_.Change("stores",
                 [](Engine::Json& stores) { stores["rewards"].insert(stores["rewards"].end(), {"Cheap", "Dear"}); });
  LogIn();
  Serve(5, Engine::Json::array({Season("A", 1, 10, R"([
      {"ID": "forest", "WinningRewards": [{"RewardBundle": "Cheap"}], "Rewards": [
        {"ID": 0, "RewardBundle": "Cheap"}, {"ID": 1, "RewardBundle": "Unknown"},
        {"ID": 2, "RewardBundle": "Dear", "Highlighted": true}]},
      {"ID": "tundra", "Rewards": [{"ID": 0, "RewardBundle": "Cheap"}, {"ID": 2, "RewardBundle": "Dear"}]}])")}),
        R"({"Season": "A", "Factions": [{"Faction": "forest", "ClaimedMilestones": [2]}]})");

  const auto text = [](const StoreData::Goods& items) {
    std::string listed;
    for (const auto& item : items) listed += Engine::Format("{0} {1};", item->Quantity(), item->ID());
    return listed;
  };
  const UI::SeasonData& view = *Net().Seasons.CurrentSeasonData();
  std::vector<std::string> tiers;
  for (const auto& [faction, track] : view.SeasonMilestoneData) {
    for (const auto& tier : track) {
      tiers.push_back(Engine::Format("{0}+{1}{2}{3}", tier->curPoint, tier->pointRequieredForNext,
                                     tier->needBattlePass ? " pass" : "", tier->isClaimed ? " claimed" : ""));
    }
  }
  // The points run on from one faction to the next. Forest takes 0 to 10 for Cheap and 10 to 30
  // for Dear, so tundra begins at 30 and ends at 60. The tier with the unknown bundle is left out
  // and costs nothing. The claimed mark follows the ID 2, not the position in the list.
  EXPECT_EQ(Engine::Join(tiers, ", "), "0+10, 10+20 pass claimed, 30+10, 40+20 pass");
  EXPECT_EQ(Net().Seasons.CurrentSeason()->TotalRequieredBattlePoints, 60);
  // The bundle's HC appears as 7 of the item Gem, and the billhook is listed once although the
  // bundle counts 2.
  EXPECT_EQ(text(view.SeasonMilestoneData.Find("forest")->front()->GuaranteeItems()), "3 Wood;1 Billhook_01;7 Gem;");
  EXPECT_EQ(text(*view.WinningFactionRewards()), "3 Wood;1 Billhook_01;7 Gem;");
  // Only the highlighted tier is shown at the start of the season, which is Dear with its stone.
  EXPECT_EQ(text(*view.SeasonStartDisplayedRewards.Find("forest")), "1 Stone;");
  // The progress names forest alone, yet tundra can be looked up and simply has no claims.
  EXPECT_FALSE(*Net().Seasons.CurrentSeasonPlayerData()->ClaimedMilestones.Find("tundra"));
}

TEST_F(Seasons, AFetchThatFailsEndsWithTheLastViews) {
  LogIn();
  const auto last = Net().Seasons.CurrentSeasonData();
  Heard fetched(Net().Seasons.OnSeasonDataFetched);
  for (const char* function : {"getSeasonData", "getPlayerSeasonData"}) {
    // Each round lets another of the two requests fail. The event still has to come, carrying the
    // same view as before, so that whoever waits for a fetch is not left hanging.
    server_.Fail(function);
    Net().Seasons.FetchSeasonData(true);
    Settle();
  }
  EXPECT_EQ(fetched.Firsts(), std::vector({last, last}));
}

TEST_F(Seasons, AMilestoneIsClaimedOnceAndOnlyItsPurchaseReportsTheSeason) {
  Join();
  EXPECT_EQ(Net().Seasons.GetSeasonState(), SeasonState::SeasonPlayerStarted);
  EXPECT_TRUE(Claim(0, "forest"));
  const int wood = Profile().Resources.GetQuantityByItemID("Wood");
  EXPECT_GT(wood, 0);
  // The claim is paid in FC, so the amount the game shows must agree with what the server has
  // left.
  EXPECT_EQ(Profile().Resources.GetCurrencyAmount(MetaData().Resources.GetResource("CircleToken")), Me().Balance("FC"));
  EXPECT_TRUE(Net().Seasons.CurrentSeasonData()->SeasonMilestoneData.Find("forest")->front()->isClaimed);
  EXPECT_EQ(server_.Count("updateFactionLeaderboard"), 1);
  // This is the 42 that the helper hands over with each claim.
  EXPECT_EQ(server_.All<Backend::WritePlayerEvent>().back().Body["seasonPointBalance"], 42);

  EXPECT_FALSE(Claim(0, "forest"));
  EXPECT_EQ(Profile().Resources.GetQuantityByItemID("Wood"), wood);
  // An ordinary purchase after a claim must not carry the season along in its report, so the claim
  // may leave nothing behind that the next purchase would pick up.
  Net().Store.PurchaseItem("OfferRoad");
  Settle();
  const Engine::Json report = server_.All<Backend::WritePlayerEvent>().back().Body;
  EXPECT_EQ(report["productId"], "OfferRoad");
  EXPECT_FALSE(report.contains("seasonID"));
}

TEST_F(Seasons, AMilestoneCountsForItsFactionThoughTheLineBreaks) {
  Join();
  // The line is broken before the request goes out, so it can arrive only if it is sent again on a
  // new line. Waiting for it is the whole check.
  server_.BreakLines(Engine::OnlineService::Backend);
  Net().Leaderboards.UpdateFactionLeaderboardRequest(1);
  RunUntil([&] { return server_.Count("updateFactionLeaderboard") > 0; });
}

TEST_F(Seasons, AnotherPurchaseDoesNotCloseAClaim) {
  Join();
  Me().SetBalance("FC", 0);
  // Left running on purpose, so that its success arrives while the claim is waiting for its own
  // purchase. With no FC the claim cannot be paid. The one confirmed purchase is the road, and the
  // milestone must not be finished because of it.
  Net().Store.PurchaseItem("OfferRoad");
  EXPECT_FALSE(Claim(0, "forest"));
  EXPECT_EQ(server_.Count("ConfirmPurchase"), 1);
  EXPECT_EQ(server_.Count("finishClaimSeasonMilestone"), 0);
}

TEST_F(Seasons, TheBattlePassOpensItsTiers) {
  Me().SetBalance("HC", 1000);
  Join();
  // The balance of FC is enough for this tier, so what is missing is the pass.
  EXPECT_FALSE(Claim(2, "forest"));
  Net().Store.PurchaseItem("OfferBattlePass");
  Settle();
  // The season data learns of the pass from the inventory, so that is loaded anew before the next
  // claim.
  Net().Inventory.ForceInventoryRefresh();
  Settle();
  EXPECT_TRUE(Net().Seasons.CurrentSeasonPlayerData()->BattlePassBought);
  EXPECT_TRUE(Claim(2, "forest"));
}

TEST_F(Seasons, ThePlayerBelongsToTheFactionInWhichHeHasClaimedTheMost) {
  Join();
  // The third value is the faction expected afterwards. One claim each is a tie, and the player
  // stays with forest; the second claim for tundra makes it 2 to 1 and moves him, together with
  // his base.
  const std::tuple<int, const char*, const char*> claims[] = {
      {0, "forest", "forest"}, {0, "tundra", "forest"}, {1, "tundra", "tundra"}};
  for (const auto& [index, faction, own] : claims) {
    EXPECT_TRUE(Claim(index, faction));
    EXPECT_EQ(Profile().Identity.FactionID, own);
    EXPECT_EQ(Profile().Map.BasePosition, MetaData().WorldMap.GetFaction(own)->HomebasePosition());
  }
}

TEST_F(Seasons, EndsOnlyWhenItsRewardsHaveArrived) {
  server_.AllowCheats();
  Join();
  Net().Seasons.DebugEndSeason(0);
  EXPECT_EQ(Net().Seasons.GetSeasonState(), SeasonState::SeasonEnd);
  // Two ways for rewards not to arrive: the purchase is not confirmed, or the bundle is unknown.
  // Neither may end the season on the server, or the rewards would be lost.
  server_.Fail("ConfirmPurchase");
  EXPECT_FALSE(Close());
  server_.AnswerWith("claimSeasonFactionReward",
                     {.Result = Engine::ParseJson(R"({"rewards": [{"RewardBundle": "?"}]})")});
  EXPECT_FALSE(Close());
  EXPECT_EQ(server_.Count("endSeason"), 0);

  const int gems = Me().Balance("HC");
  // Now the rewards arrive but the last step fails. The next attempt has to finish without
  // granting again, so the gems rise by 50 over both calls and not by 100.
  server_.Fail("endSeason");
  EXPECT_FALSE(Close());
  EXPECT_TRUE(Close());  // with nothing left to grant
  EXPECT_EQ(Me().Balance("HC"), gems + 50);
  EXPECT_TRUE(Net().Seasons.SeasonPlayerData()->ClaimedFactionReward);
  EXPECT_GT(Net().Seasons.CurrentSeason()->End(), ServerClock::GetServerTime());
}

TEST_F(Seasons, TheNextOneIsThereOnceTheLastIsClosed) {
  Join();
  // A copy, because the fetches below replace the current season while its old ID is still needed.
  const SeasonData last = *Net().Seasons.CurrentSeason();
  const Engine::DateTime later = last.End() + std::chrono::hours(1);
  // Both clocks have to move: the server decides by its own whether the season is over, and the
  // game by ServerClock.
  Engine::DeviceClock::Replace(later);  // the server's
  ServerClock::SkipServerTime(later);
  Refetch();
  EXPECT_EQ(Net().Seasons.GetSeasonState(), SeasonState::SeasonEnd);
  EXPECT_TRUE(Close());
  Refetch();
  EXPECT_NE(Net().Seasons.CurrentSeason()->ID, last.ID);
  EXPECT_EQ(Net().Seasons.GetSeasonState(), SeasonState::SeasonBegin);
}

class Leaderboards : public OnlineFixture {
 protected:
  static bool Claim(const std::string& leaderboard, const std::string& milestone) {
    Heard claims(Net().Leaderboards.OnClaimMilestone);
    Net().Leaderboards.StartClaimLeaderboardMilestone(leaderboard, milestone);
    RunUntil([&] { return !claims.empty(); });
    return claims.Firsts().back();
  }
};

TEST_F(Leaderboards, RankPlayersAndBringTheirRecords) {
  // Ada's 9 beats the player's 4, so she is the one entry at the top, while the list around the
  // player holds his own.
  TestPlayer ada(server_, "ada");
  ada.Call("updateLeaderboard", {{"LeaderBoard", "Thornback"}, {"Value", 9}});
  ada.Ask(Backend::SetDisplayName{"Ada"});
  LogIn();
  Heard top(Net().Leaderboards.OnLeaderboardFetched);
  Heard around(Net().Leaderboards.OnFetchLeaderboardAroundPlayer);
  Heard failures(Net().Leaderboards.OnLeaderboardFetchFailed);
  Net().Leaderboards.UpdateLeaderboardRequest("Thornback", 4);
  // This hits one request: the first fetch fails and the second, otherwise the same, brings the
  // list.
  server_.Fail("GetLeaderboard");
  Net().Leaderboards.FetchLeaderboard("Thornback", 0, 1);
  Net().Leaderboards.FetchLeaderboard("Thornback", 0, 1);
  Net().Leaderboards.FetchLeaderboardAroundPlayer("Thornback", 1);
  Settle();
  EXPECT_EQ(failures.size(), 1u);
  EXPECT_EQ(std::get<1>(top.at(0)).at(0).PlayerId, ada.Id());
  EXPECT_EQ(std::get<1>(around.at(0)).at(0).Value, 4);
  EXPECT_EQ(Profile().People.Players.size(), 1u);
}

TEST_F(Leaderboards, WhatIsFelledWhileTheLineBreaksCountsOnce) {
  LogIn();
  for (const bool isCarriedOut : {true, false}) {
    // In the first round the server counts the 4 but its answer is lost; in the second the request
    // does not get through. Sent again, the first must not count twice and the second must not be
    // lost, which makes 8. Counting twice would give 12, losing one 4.
    isCarriedOut ? server_.Swallow("updateLeaderboard") : server_.BreakLines(Engine::OnlineService::Backend);
    Net().Leaderboards.UpdateLeaderboardRequest("Thornback", 4);
    server_.BreakLines(Engine::OnlineService::Backend);
    // Created after the line is broken, so the load it hears belongs to the new login and not to
    // an earlier one.
    Heard loads(Net().Inventory.OnInventoryLoaded);  // once the game has logged in anew
    RunUntil([&] { return !loads.empty(); });
    Settle();
  }
  EXPECT_EQ(Me().Ask(Backend::GetLeaderboard{"Thornback", 0, 1}).at(0).Value, 8);
}

TEST_F(Leaderboards, AMilestoneThatIsReachedPaysOnce) {
  LogIn();
  Net().Leaderboards.FetchLeaderboardData();
  Settle();
  const LeaderboardEvent event = Net().Leaderboards.LeaderboardsEvents().at(0);
  const std::string first = event.Prize->Claims.at(0).ID;
  // Nothing has been felled yet, so the milestone is not reached and the claim is refused.
  EXPECT_FALSE(Claim(event.ID, first));

  Net().Leaderboards.UpdateLeaderboardRequest("Stillwalker", 20);
  Heard rewards(Net().Store.OnPurchaseSucceeded);
  // The reward has been paid by the time this step fails, so the claim still counts as a success.
  // The next one is refused, and there is one purchase in all.
  server_.Fail("finishClaimLeaderboardMilestone");
  EXPECT_TRUE(Claim(event.ID, first));
  EXPECT_FALSE(Claim(event.ID, first));
  EXPECT_EQ(rewards.size(), 1u);

  Heard claimed(Net().Leaderboards.OnGetLeaderboardMilestoneSucceeded);
  // The first query gets an answer without any milestones and must report an empty list instead of
  // failing. The second gets the real answer, which names the milestone as claimed in spite of the
  // failed last step.
  server_.AnswerWith("getPlayerLeaderboardMilestones", {.Result = Engine::Json::object()});
  Net().Leaderboards.GetPlayerLeaderboardMilestones(event.ID);
  Net().Leaderboards.GetPlayerLeaderboardMilestones(event.ID);
  Settle();
  EXPECT_EQ(claimed.Firsts(), (std::vector<std::vector<std::string>>{{}, {first}}));
}

}  // namespace Game
