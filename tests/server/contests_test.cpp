/*
 * Plays leaderboards, seasons and passes as players would, by calling server functions and paying
 * orders, on both databases. The fixture sets the device clock to a fixed day, and PassDays moves
 * it on, so that rounds and seasons end when a test needs it. Rewards are claimed in steps that
 * must keep their order: a start call names a bundle, an order for it is paid, and a finish call
 * records the claim. Balances, inventories and ranks then show what the server made of it.
 */
#include "engine/base/text.h"
#include "engine/scene/frame_loop.h"
#include "test_database.h"

namespace Server {
namespace {

using namespace Backend;
using Engine::Json;

class Contests : public OnBothDatabases {
 protected:
  // On the first day of the second season, and of the fifth watch.
  Contests() { Engine::DeviceClock::Replace(Engine::DateOf(2024, 1, 29, 12)); }
  // Counts from the clock's present reading, so several calls add up.
  static void PassDays(int days) { Engine::DeviceClock::Replace(Engine::DeviceClock::Utc() + std::chrono::days(days)); }

  static std::string Ranks(const std::vector<LeaderboardEntry>& entries) {
    std::string text;
    for (const auto& entry : entries) {
      text += Engine::Format("{0}:{1}={2} ", entry.Position, entry.DisplayName, entry.Value);
    }
    return text;
  }
  // The answer is dropped, so a refused score shows only in the leaderboard.
  static void Report(TestPlayer& player, const char* statistic, int value) {
    player.Call("updateLeaderboard", {{"LeaderBoard", statistic}, {"Value", value}});
  }
  static std::string Seasons(TestPlayer& player) {
    std::string ids;
    const Json document = player.Call("getSeasonData").Result["response"]["Data"].front();
    for (const Json& season : document["Seasons"]) ids += season["ID"].get<std::string>() + " ";
    return ids;
  }
  // The "Value" is itself a text that holds JSON, so it is parsed separately.
  static Json ValueIn(const FunctionResult& answer) {
    return Engine::ParseJson(answer.Result.front()["Value"].get<std::string>());
  }
  // Goes through a whole claim: start, a finish that must fail because nothing is paid yet, the
  // order, and the finish that counts. It then adds one point for the faction, so each success
  // also raises that faction's influence by 1. The result is false if the start is refused or the
  // point isn't accepted.
  static bool ClaimTier(TestPlayer& player, const char* faction, int index) {
    const Json tier{{"ClaimedMilestone", index}, {"FactionId", faction}};
    const FunctionResult claim = player.Call("startClaimSeasonMilestone", tier);
    if (claim.ScriptError) return false;
    EXPECT_TRUE(player.Call("finishClaimSeasonMilestone", tier).ScriptError) << "not before the reward is bought";
    player.Ask(PaidOrder(player, claim.Result["milestoneBundle"], "rewards"));
    player.Call("finishClaimSeasonMilestone", tier);
    return !player.Call("updateFactionLeaderboard", {{"Value", 1}}).ScriptError;
  }
};
RUN_ON_BOTH_DATABASES(Contests);

TEST_P(Contests, RankPlayersByWhatTheyReport) {
  const auto server = StartServer();
  for (const auto& [name, score] : {std::pair("A", 5), {"B", 9}, {"C", 7}, {"D", 1}}) {
    TestPlayer player(server, name);
    player.Ask(SetDisplayName{name});
    // Each score is reported twice to tell the two kinds of statistic apart: "Tollman" adds them
    // up (B has 18, C 14, A 10, D 2), while "grimoireLevel" doesn't (B stays at 9).
    for (const char* statistic : {"Tollman", "Tollman", "grimoireLevel", "grimoireLevel"}) {
      Report(player, statistic, score);
    }
  }
  TestPlayer third(server, "A"), newcomer(server, "E");
  // Positions count from 0, so a start of 1 leaves out B with his 18.
  EXPECT_EQ(Ranks(third.Ask(GetLeaderboard{"Tollman", 1, 2})), "1:C=14 2:A=10 ");
  // A start below zero is taken as 0.
  EXPECT_EQ(Ranks(third.Ask(GetLeaderboard{"grimoireLevel", -5, 1})), "0:B=9 ");
  // The summarized board holds one row, the sum of all players: 10 + 18 + 14 + 2 = 44.
  EXPECT_EQ(Ranks(third.Ask(GetLeaderboard{"Tollman Summarized", 0, 1})), "0:Tollman=44 ");
  EXPECT_EQ(Ranks(third.Ask(GetLeaderboardAroundPlayer{"Tollman", 1})), "2:A=10 ");
  EXPECT_EQ(Ranks(third.Ask(GetLeaderboardAroundPlayer{"Tollman", 3})), "1:C=14 2:A=10 3:D=2 ");
  // Somebody without a score stands last, with 0 and no name. Nobody is below him, so the window
  // of two reaches upwards.
  EXPECT_EQ(Ranks(newcomer.Ask(GetLeaderboardAroundPlayer{"Tollman", 2})), "3:D=2 4:=0 ");
}

TEST_P(Contests, EachRoundOfALeaderboardHasItsOwnScoreMilestonesAndPrizes) {
  const auto server = StartServer();
  TestPlayer ann(server, "a"), bob(server, "b"), cora(server, "c");
  const auto gifts = [](TestPlayer& player) {
    std::string ids;
    for (const ItemInstance& item : player.Ask(GetUserInventory{}).Items) ids += item.ItemId + " ";
    return ids;
  };
  const Json claim{{"LeaderboardName", "Watch-5"}, {"ClaimedMilestone", "Watch1"}};
  Report(ann, "Stillwalker", 19);
  Report(ann, "Tollman", 50);
  EXPECT_TRUE(bob.Call("startClaimLeaderboardMilestone", claim).ScriptError);
  // This one point brings the milestone within reach. Bob can claim it without having scored,
  // since it depends on what all players report together.
  Report(ann, "Thornback", 1);
  bob.Ask(PaidOrder(bob, bob.Call("startClaimLeaderboardMilestone", claim).Result["milestoneBundle"], "rewards"));
  EXPECT_TRUE(bob.Call("startClaimLeaderboardMilestone", claim).ScriptError) << "also without having finished";
  EXPECT_EQ(ValueIn(bob.Call("finishClaimLeaderboardMilestone", claim))["Leaderboards"][0]["ClaimedMilestones"],
            Json({"Watch1"}));
  EXPECT_TRUE(ann.Ask(GetUserInventory{}).Items.empty());
  const std::string bobsItems = gifts(bob);

  // A round lasts a week: Watch-5 is over on 5 February, and Watch-6 runs until the 12th, with its
  // sum back at 0.
  PassDays(7);
  const Json event = ann.Call("fetchLeaderboardData").Result["response"]["Data"].front()["Leaderboards"][0];
  EXPECT_EQ(event["Prize"]["LeaderboardId"], "Watch-6");
  EXPECT_EQ(Engine::ParseDate(event["To"].get<std::string>()), Engine::DateOf(2024, 2, 12));
  EXPECT_EQ(ann.Ask(GetLeaderboard{"Watch-6 Summarized"}).at(0).Value, 0);
  // Asking for the inventory a second time must not hand out the gifts again.
  for (int twice = 0; twice < 2; ++twice) {
    EXPECT_EQ(gifts(ann), "GiftWatch1 GiftWarden ") << "with the milestone that she hasn't claimed";
    EXPECT_EQ(gifts(bob), bobsItems) << "he has claimed it, and took no part";
  }
  EXPECT_TRUE(ann.Call("startClaimLeaderboardMilestone", claim).ScriptError) << "she has it already";

  // Cora alone scores in the new round. She logs in again 200 days later and finds its prize,
  // once, and nothing for the rounds that she missed.
  Report(cora, "Stillwalker", 1);
  PassDays(200);
  TestPlayer back(server, "c");
  EXPECT_EQ(gifts(back), "GiftWarden ") << "however long she was away";
}

TEST_P(Contests, ASeasonIsStartedPlayedAndClosed) {
  TestPlayer ann(StartServer(), "a");
  ann.SetBalance("FC", 100);
  ann.SetBalance("HC", 400);
  EXPECT_EQ(Seasons(ann), "Circles-2 Circles-3 ");
  EXPECT_EQ(ann.Call("getPlayerSeasonData").Result, Json::object());
  // No tier can be claimed before the season has been started, nor can the coming season be
  // started early.
  EXPECT_FALSE(ClaimTier(ann, "tundra", 0));
  EXPECT_TRUE(ann.Call("startSeason", {{"Season", "Circles-3"}}).ScriptError);
  ann.Call("startSeason", {{"Season", "Circles-2"}});
  EXPECT_TRUE(ClaimTier(ann, "tundra", 0));
  // Starting the same season again must not wipe out her claims, or tier 0 could be claimed twice
  // below.
  ann.Call("startSeason", {{"Season", "Circles-2"}});
  // Tier 0 is already claimed and tier 2 needs the pass, as its success further down shows; -1 and
  // 10 try the two ends of the range.
  for (const int index : {0, 2, -1, 10}) EXPECT_FALSE(ClaimTier(ann, "tundra", index)) << index;

  // The pass is used up at once, and a second one is refused all the same, so the server must
  // remember the purchase apart from the inventory.
  for (const ItemInstance& item : ann.Ask(PaidOrder(ann, "OfferBattlePass"))) ann.Ask(ConsumeItem{item.ItemInstanceId});
  EXPECT_EQ(RefusalOf(ann, PaidOrder(ann, "OfferBattlePass")), ErrorCode::NotAllowed);
  EXPECT_TRUE(ClaimTier(ann, "tundra", 2));
  EXPECT_TRUE(ClaimTier(ann, "forest", 0));
  EXPECT_FALSE(ClaimTier(ann, "forest", 2)) << "the pass is for the circle that she has used it in";
  // The three successful claims, tundra 0 and 2 and forest 0, have cost 25 of her 100 tokens.
  EXPECT_EQ(ann.Balance("FC"), 75);
  EXPECT_EQ(ValueIn(ann.Call("getPlayerSeasonData"))["Factions"][1]["ClaimedMilestones"], Json({0, 2}));
  // Influence starts at 100 and gains 1 for each claim: two for tundra, one for forest.
  EXPECT_EQ(ann.Call("fetchFactionInfluence").Result, (Json{{"tundra", 102}, {"forest", 101}}));
  for (const char* early : {"claimSeasonFactionReward", "endSeason"}) EXPECT_TRUE(ann.Call(early).ScriptError);

  // By 27 February the season is over, but it stays the only one listed until she ends it.
  PassDays(29);
  EXPECT_EQ(Seasons(ann), "Circles-2 ") << "her rewards wait for her";
  EXPECT_FALSE(ClaimTier(ann, "forest", 1));
  EXPECT_EQ(Ranks(ann.Ask(GetLeaderboard{"Faction Summarized", 0, 6})), "0:tundra=2 1:forest=1 ");
  // Tundra leads by 2 to 1, which decides the reward. Once that is paid for, the list comes back
  // empty.
  EXPECT_EQ(ann.Call("claimSeasonFactionReward").Result["rewards"][0]["RewardBundle"], "RewardTundraVictory");
  ann.Ask(PaidOrder(ann, "RewardTundraVictory", "rewards"));
  EXPECT_TRUE(ann.Call("claimSeasonFactionReward").Result["rewards"].empty());
  EXPECT_EQ(ValueIn(ann.Call("endSeason"))["ClaimedFactionReward"], true);

  EXPECT_EQ(Seasons(ann), "Circles-3 Circles-4 ");
  ann.Call("startSeason", {{"Season", "Circles-3"}});
  EXPECT_TRUE(ClaimTier(ann, "tundra", 0));
  EXPECT_FALSE(ClaimTier(ann, "tundra", 2)) << "the pass was for the season before";
}

TEST_P(Contests, WhatAPassStillHadForItsPlayerWaitsInHisInboxWhenTheSeasonIsOver) {
  const auto server = StartServer();
  TestPlayer ann(server, "a"), bob(server, "b");
  for (TestPlayer* player : {&ann, &bob}) {
    player->SetBalance("FC", 60);
    player->SetBalance("HC", 400);
    player->Call("startSeason", {{"Season", "Circles-2"}});
    // Only Ann buys a pass, and she never uses it. Both claim tiers 0, 1 and 3, which need none.
    if (player == &ann) ann.Ask(PaidOrder(ann, "OfferBattlePass"));
    for (const int free : {0, 1, 3}) EXPECT_TRUE(ClaimTier(*player, "tundra", free));
  }
  PassDays(29);
  // Ends the season and gives the gifts and the tokens left as one text, such as "GiftTundra03
  // 15".
  const auto close = [](TestPlayer& player) {
    player.Call("endSeason");
    std::string gifts;
    for (const ItemInstance& item : player.Ask(GetUserInventory{}).Items) {
      if (item.ItemId.starts_with("Gift")) gifts += item.ItemId + " ";
    }
    return gifts + Engine::ToText(player.Balance("FC"));
  };
  // The three tiers cost 30 of the 60 tokens, and the gift takes 15 more, so 15 remain. Bob,
  // without a pass, keeps his 30.
  EXPECT_EQ(close(ann), "GiftTundra03 15") << "paid with her tokens; she hasn't come farther";
  // Ending the season again neither repeats the gift nor charges for it.
  EXPECT_EQ(close(ann), "GiftTundra03 15");
  EXPECT_EQ(close(bob), "30");
}

TEST_P(Contests, AnUnusedPassPaysInTheCircleInWhichItsPlayerHasComeFarthest) {
  TestPlayer ann(StartServer(), "a");
  ann.SetBalance("FC", 100);
  ann.SetBalance("HC", 400);
  ann.Call("startSeason", {{"Season", "Circles-2"}});
  ann.Ask(PaidOrder(ann, "OfferBattlePass"));
  // She reaches tier 3 in tundra but only tier 1 in forest, so the unused pass must pay for tundra
  // and leave forest alone.
  for (const int free : {0, 1, 3}) EXPECT_TRUE(ClaimTier(ann, "tundra", free));
  for (const int free : {0, 1}) EXPECT_TRUE(ClaimTier(ann, "forest", free));
  PassDays(29);
  ann.Call("endSeason");
  const auto items = ann.Ask(GetUserInventory{}).Items;
  EXPECT_EQ(std::ranges::count(items, "GiftTundra03", &ItemInstance::ItemId), 1);
  EXPECT_EQ(std::ranges::count(items, "GiftForest03", &ItemInstance::ItemId), 0);
}

TEST_P(Contests, ASeasonThatIsEndedOnManyLinesAtOnceCostsItsTokensOnce) {
  documents.AllowCheats();  // so that it can be ended early
  const auto server = StartServer(/*hasThreads=*/true);
  std::vector<std::unique_ptr<TestPlayer>> lines;
  // All eight log in from device "a", so they are one player on eight lines.
  for (int line = 0; line < 8; ++line) lines.push_back(std::make_unique<TestPlayer>(server, "a"));
  TestPlayer& ann = *lines.front();
  ann.SetBalance("FC", 60);
  // The season's ID is cut from the list, up to the first space, instead of being written out.
  ann.Call("startSeason", {{"Season", Seasons(ann).substr(0, Seasons(ann).find(' '))}});
  ann.Grant("BattlePass");
  for (const int free : {0, 1, 3}) EXPECT_TRUE(ClaimTier(ann, "tundra", free));
  // Exactly one call may succeed. The balance proves it: 60 less 30 for the tiers and 15 for the
  // gift leaves 15, and a second charge would leave nothing.
  EXPECT_EQ(SuccessesAtOnce(lines.size(), [&](size_t i) { return !lines[i]->Call("endSeason").ScriptError; }), 1);
  EXPECT_EQ(ann.Balance("FC"), 15);
}

TEST_P(Contests, APassIsOnSaleUntilAnHourBeforeItsSeasonEnds) {
  TestPlayer ann(StartServer(), "a");
  const Json season = ann.Call("getSeasonData").Result["response"]["Data"].front()["Seasons"][0];
  const Json period = Engine::ParseJson(ann.Ask(GetStoreItems{"PassStore"}).at(0).CustomData)["EnablePeriods"][0];
  // The call to value() throws on a date that can't be read; otherwise two unreadable dates would
  // compare as equal.
  const auto dateIn = [](const Json& date) { return Engine::ParseDate(date.get<std::string>()).value(); };
  EXPECT_EQ(dateIn(period["From"]), dateIn(season["Start"]));
  EXPECT_EQ(dateIn(period["To"]) + std::chrono::hours(1), dateIn(season["end"]));
}

TEST_P(Contests, ANewcomerWinsNothingThatIsOverAndDecidesNoSeason) {
  const auto server = StartServer();
  TestPlayer ann(server, "a");
  Report(ann, "Stillwalker", 5);
  // Ten weeks after round 5 it is round 15, so the loop below tries all rounds from the first to
  // the present one.
  PassDays(70);
  TestPlayer cheat(server, "new");
  cheat.Ask(UpdateUserData{{{"Faction", "forest"}}, Permission::Public});
  // These boards must not be written by name: all three functions have to refuse each of them,
  // whether the round is over or still running.
  std::vector<std::string> boards{"BossDamage", "season Circles-4 tundra", "season Circles-4 forest"};
  for (int round = 1; round <= 15; ++round) boards.push_back("Watch-" + std::to_string(round));
  for (const std::string& board : boards) {
    for (const auto& [function, arguments] : std::initializer_list<std::pair<const char*, Json>>{
             {"updateLeaderboard", {{"LeaderBoard", board}, {"Value", 1'000'000}}},
             {"resetStatistic", {{"Statistic", board}, {"Value", 0}}},
             {"startFactionLeaderboard", {{"LeaderboardName", board}}}}) {
      EXPECT_TRUE(cheat.Call(function, arguments).ScriptError) << function << " " << board;
    }
  }
  // Without a claimed tier behind it, the point for a faction changes nothing, and both stay at
  // 100.
  cheat.Call("updateFactionLeaderboard", {{"Value", 1'000'000}});
  EXPECT_EQ(cheat.Call("fetchFactionInfluence").Result, (Json{{"forest", 100}, {"tundra", 100}}));
  EXPECT_TRUE(cheat.Ask(GetUserInventory{}).Items.empty());
}

TEST_P(Contests, NobodyScoresMoreThanHeCanEarnInTheTime) {
  TestPlayer ann(StartServer(), "a");
  const auto score = [&] { return ann.Ask(GetLeaderboardAroundPlayer{"Thornback", 1}).at(0).Value; };
  // The score must end at 61, which is what a single 60 and the 1 make: neither the million nor a
  // second 60 may count in full.
  for (const int value : {1'000'000, 60, 60, 1, 0}) Report(ann, "Thornback", value);
  EXPECT_EQ(score(), 61);
  // A minute of frame time makes room for more, so the next 50 counts whole: 61 + 50 = 111.
  Engine::FrameLoop::Step(60);
  Report(ann, "Thornback", 50);
  EXPECT_EQ(score(), 111);
}

TEST_P(Contests, TheWorldIsChangedInOnesOwnNameOnly) {
  const auto server = StartServer();
  TestPlayer ann(server, "a"), bob(server, "b");
  // Damage to the boss is shared, so both players' reports add up: 30 + 12 = 42.
  ann.Call("updateBossStatus", {{"DamageDone", 30}});
  bob.Call("updateBossStatus", {{"DamageDone", 12}});
  EXPECT_EQ(ann.Call("fetchBossStatus").Result["DamageDone"], 42);
  // The base bears Ann's id. The same document is accepted from her and refused from Bob.
  const Json base{{"Id", ann.Id()}, {"Location", "(1.0, 2.0, 3.0)"}};
  EXPECT_FALSE(ann.Call("registerBaseLocation", base).ScriptError);
  EXPECT_TRUE(bob.Call("registerBaseLocation", base).ScriptError);
}

}  // namespace
}  // namespace Server
