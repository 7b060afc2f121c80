/*
 * Checks the seasons on three levels: the plain rules for tiers, passes and standings; the menus
 * against a test server, from the start of a season through claims on its ladder to the reward at
 * its end; and a scripted run of the game that leads to the same ladder. A season has to be begun
 * before its ladder can be opened. Claims go through several server requests, which tests fail or
 * cut off, and then count to prove that a step is not begun twice.
 */
#include "game/core/localization/localization_manager.h"
#include "game/data/tables/resource_tables.h"
#include "game/hud/base/meta_hud.h"
#include "game/network/seasons/net_leaderboards.h"
#include "game/network/seasons/net_seasons.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/screens/seasons/season_end_menu.h"
#include "game/screens/seasons/season_popups.h"
#include "game/screens/seasons/season_progress_menu.h"
#include "game/screens/seasons/season_start_menu.h"
#include "game/screens/seasons/season_tier_items.h"
#include "game/screens/shop/shop_bundle_list_item.h"
#include "game/screens/shop/shop_menu.h"
#include "game/ui/buttons/currency_button.h"
#include "game/ui/buttons/shop_button.h"
#include "game/ui/hub/server_wait.h"
#include "online_menu_fixture.h"
#include "scripted_game.h"

namespace Game {
namespace {

TEST(SeasonRules, TheLadderMovesOnOneFreeTierAtATime) {
  // Claimed, free, or of the pass.
  for (const auto& [ladder, reached] : {std::pair("ccpff", 3), {"fpf", 0}, {"cpcpp", 4}, {"ccc", 0}, {"", 0}}) {
    std::vector<Seasons::Tier> tiers;
    for (const char kind : std::string_view(ladder)) {
      const auto& tier = tiers.emplace_back(std::make_shared<UI::SeasonMilestoneData>());
      tier->isClaimed = kind == 'c';
      tier->needBattlePass = kind == 'p';
    }
    // In "ccpff" the pass tier at 2 is passed over for the first free one, 3. "cpcpp" has no free
    // tier left, so the last unclaimed one, 4, is the answer. Where nothing is unclaimed, or there
    // are no tiers, it is 0.
    EXPECT_EQ(Seasons::ReachedIndex(tiers), reached) << ladder;
  }
}

TEST(SeasonRules, APassIsForTheFactionWhereItWasUsedFirst) {
  const auto tier = [](bool isClaimed) {
    auto made = std::make_shared<UI::SeasonMilestoneData>();
    made->isClaimed = isClaimed;
    return made;
  };
  UI::SeasonPlayerData player;
  for (const auto& [isBought, usedInForest, usedInTundra, hasForest, hasTundra] :
       {std::tuple(false, false, false, false, false),
        {true, false, false, true, true},
        {true, true, false, true, false},
        {true, true, true, true, true}}) {
    UI::SeasonData season;
    season.SeasonMilestoneData["forest"] = {tier(usedInForest)};
    season.SeasonMilestoneData["tundra"] = {tier(usedInTundra)};
    player.BattlePassBought = isBought;
    // A bought pass is good for both factions until a tier is claimed. After that it belongs to
    // the faction with the claim, or to both if both have one; without a purchase it is good for
    // neither.
    EXPECT_EQ(Seasons::HasPassFor("forest", season, player), hasForest);
    EXPECT_EQ(Seasons::HasPassFor("tundra", season, player), hasTundra);
  }
}

TEST(SeasonRules, StandingsGiveSharesAndAWinner) {
  // Shares are parts of the sum with at most two decimals: 1 of 3 is 33.33%, 7 of 8 is 87.5%. A
  // sum of zero gives 0% instead of a division by zero, and of equals the first listed wins.
  const std::tuple<int, int, const char*, const char*> cases[] = {
      {30, 70, "30%", "tundra"}, {1, 2, "33.33%", "tundra"}, {7, 1, "87.5%", "forest"}, {0, 0, "0%", "forest"}};
  for (const auto& [forest, tundra, share, winner] : cases) {
    // The names are capitalised here but asked for and returned in lower case.
    const Backend::LeaderboardEntry standings[] = {{0, "Forest", forest}, {1, "Tundra", tundra}};
    EXPECT_EQ(Seasons::ShareOf("forest", standings), share);
    EXPECT_EQ(Seasons::WinnerOf(standings), winner);
  }
  // No standings at all is something other than a share of 0%.
  EXPECT_EQ(Seasons::ShareOf("forest", {}), std::nullopt);
}

class TheSeason : public OnlineMenuFixture {
 protected:
  void SetUp() override {
    server_.AllowCheats();
    // The balances stand on the server before the login. Later checks reckon from them: 37 FC
    // falls to 12, and 200 HC rises to 250.
    Me().SetBalance("FC", 37);
    Me().SetBalance("HC", 200);
    LogInToHub();
  }
  // The HUD is awaited before the ladder is opened, because without a season under way the start
  // menu would come up in its place.
  static SeasonProgressMenu& BeginAndOpenLadder() {
    Open<SeasonStartMenu>(UIManager::SeasonStartMenu);
    EXPECT_TRUE(TapControl("StartSeasonButton"));
    AwaitTop(emptyHud.Address());
    return Open<SeasonProgressMenu>(UIManager::SeasonProgressMenu);
  }
  // Later requests overwrite earlier ones, so the last one's arguments remain. If the function was
  // not asked for, the result is an empty value.
  Engine::Json LastArguments(const std::string& function) const {
    Engine::Json arguments;
    for (const TestServer::Asked& asked : server_.Requests()) {
      if (asked.Name == function) arguments = asked.Arguments;
    }
    return arguments;
  }
  static SeasonProgressListItem& Tier(const SeasonProgressMenu& ladder, int index) {
    return *Engine::Ref(ladder.TierProgressList->GetItemByDataIndex(index))->Get<SeasonProgressListItem>();
  }
  // This is for claims that must succeed: it waits for the rewards, takes them and ends on the
  // ladder again.
  static void ClaimTier(const SeasonProgressMenu& ladder, int index) {
    Tier(ladder, index).BuyTier_OnClick();
    AwaitTop(UIManager::RewardsPopup);
    TakeRewardsDownTo(UIManager::SeasonProgressMenu);
  }
};

TEST_F(TheSeason, TiersAreBoughtWithTokensAndSomeAskForThePass) {
  SeasonProgressMenu& ladder = BeginAndOpenLadder();
  EXPECT_EQ(ladder.WorldControlValueTxt->Text(), "0%");
  EXPECT_FALSE(Tier(ladder, 1).IsReadyToClaim());
  const int wood = Profile().Resources.GetQuantityByItemID("Wood");
  ClaimTier(ladder, 0);
  ClaimTier(ladder, 1);
  EXPECT_GT(Profile().Resources.GetQuantityByItemID("Wood"), wood);
  // Nobody else has scored, so the first claims give the player's faction the whole world.
  EXPECT_EQ(ladder.WorldControlValueTxt->Text(), "100%");
  // With two tiers claimed, the pass tier at 2 is open along with the free one at 3, but 4 must
  // wait for 3.
  EXPECT_TRUE(Tier(ladder, 2).IsReadyToClaim() && Tier(ladder, 3).IsReadyToClaim() &&
              !Tier(ladder, 4).IsReadyToClaim());

  // Without the pass, the click claims nothing but opens a popup whose button leads to the shop.
  Tier(ladder, 2).BuyTier_OnClick();
  AwaitTop(UIManager::GenericPopup);
  ASSERT_TRUE(TapControl(LocalizationManager::Localize("UI_Btn_BuyBattlePass")));
  AwaitTop(UIManager::ShopMenu);
  ASSERT_TRUE(TapControl("BuyButton"));
  // The comma drops the result of the tap: the button is pressed again on each try until the
  // confirmation is on top.
  RunUntil([] { return TapControl("BuyButton"), Menus().IsTopKey(UIManager::ConfirmPurchasePopup); });
  AwaitTop(UIManager::RewardsPopup);
  EXPECT_TRUE(Reads(LocalizationManager::Localize("Offer_BattlePass_Description")));
  TakeRewardsDownTo(UIManager::ShopMenu);
  EXPECT_TRUE(Engine::Scenes::FindFirst<ShopBundleListItem>()->buyButton->IsGrayScale()) << "it is sold once";
  Menus().Pop();
  AwaitTop(UIManager::SeasonProgressMenu);
  // The same tier that asked for the pass is now claimed outright. Three claims have cost 37 - 12
  // = 25 tokens.
  ClaimTier(ladder, 2);
  EXPECT_EQ(Me().Balance("FC"), 12);
  EXPECT_TRUE(Profile().Inventories.HasItem("LongbowUncommon_01")) << "a prize has the level of the hall";
  EXPECT_FALSE(Tier(ladder, 3).BuyTierButton->IsEnable());
}

TEST_F(TheSeason, WhoOpensItsLadderTooEarlyIsAskedToBegin) {
  Menus().Push(UIManager::SeasonProgressMenu);
  AwaitTop(UIManager::SeasonStartMenu);
  // Just the HUD and the start menu: the ladder must not remain beneath.
  EXPECT_EQ(Menus().Count(), 2u);
}

TEST_F(TheSeason, AClaimNamesItsStepAndAFailedOneLeavesTheLadder) {
  SeasonProgressMenu& ladder = BeginAndOpenLadder();
  // The number is changed to one unlike the tier's index, which proves that the claim sends the
  // step's own number. The server refuses it, so the same claim also shows what a failure leaves
  // behind.
  Tier(ladder, 0).MileStoneData()->StepID = 99;
  ASSERT_TRUE(TapControl("BuyTierButton"));
  AwaitTop(UIManager::GenericPopup);
  EXPECT_EQ(LastArguments("startClaimSeasonMilestone")["ClaimedMilestone"], 99);
  EXPECT_TRUE(Tier(ladder, 0).IsReadyToClaim());
  EXPECT_FALSE(IsWaitingForServer());
}

TEST_F(TheSeason, AStepWhoseLineBreaksIsPaidOnceHoweverOftenItIsPressed) {
  SeasonProgressMenu& ladder = BeginAndOpenLadder();
  // The claim is begun, but the answer to its confirmation gets lost, so the game cannot know
  // whether it was paid.
  server_.Swallow("ConfirmPurchase");
  for (const bool isFirst : {true, false}) {
    Tier(ladder, 0).BuyTier_OnClick();
    // The first press waits until patience runs out. The second finds the step still pending and
    // goes to the popup without a new wait.
    EXPECT_EQ(IsWaitingForServer(), isFirst);
    if (isFirst) Engine::FrameLoop::StepThrough(ServerWait::patienceSeconds + 1);
    AwaitTop(UIManager::GenericPopup);
    EXPECT_FALSE(Reads(LocalizationManager::Localize("UI_Store_CouldNotBeCompleted"))) << "something was charged";
    Menus().Pop();
    Settle();
  }
  // Once the lines are broken, the pending step is brought to its end and the rewards arrive,
  // without another press.
  server_.BreakLines(Engine::OnlineService::Backend);
  AwaitTop(UIManager::RewardsPopup);
  TakeRewardsDownTo(UIManager::SeasonProgressMenu);
  EXPECT_EQ(server_.Count("startClaimSeasonMilestone"), 1);
  EXPECT_TRUE(Tier(ladder, 1).IsReadyToClaim());
}

TEST_F(TheSeason, WhoOpensTheLadderAnewBeforeAStepIsAnsweredIsNotToldThatNothingWasCharged) {
  Tier(BeginAndOpenLadder(), 0).BuyTier_OnClick();
  // No frame has passed since the press, so the claim is under way and its confirmation is still
  // to come.
  server_.Swallow("ConfirmPurchase");
  Settle();
  Menus().Pop();
  Settle();
  // This is a new menu, so that a step is pending must be known outside the one that began it.
  SeasonProgressMenu& again = Open<SeasonProgressMenu>(UIManager::SeasonProgressMenu);
  Tier(again, 0).BuyTier_OnClick();
  AwaitTop(UIManager::GenericPopup);
  EXPECT_TRUE(Reads(LocalizationManager::Localize("UI_Error_Network_Disconnected")));
  Menus().Pop();
  server_.BreakLines(Engine::OnlineService::Backend);
  RunUntil([&] { return Tier(again, 1).IsReadyToClaim(); });
  EXPECT_EQ(server_.Count("startClaimSeasonMilestone"), 1);
}

TEST_F(TheSeason, ABundleTellsWhatIsInIt) {
  SeasonProgressMenu& ladder = BeginAndOpenLadder();
  // This click must open nothing and leave the ladder on top; the tier's own control is what opens
  // the contents.
  ladder.onItemClick(Tier(ladder, 1));
  Shown<SeasonProgressMenu>();
  ASSERT_TRUE(TapControl("Tier"));
  Shown<SeasonBundleInfoPopup>();
  EXPECT_TRUE(Reads(LocalizationManager::Localize("WardensCrate_Name")));
}

TEST_F(TheSeason, ItsEndReplacesTheLadderAndPaysWhatTheWinnerBrings) {
  SeasonProgressMenu& ladder = BeginAndOpenLadder();
  ladder.MenuTabs->SelectTab(1);
  // The claim is made on the second tab, and it is the Rime circle that wins by it.
  ClaimTier(ladder, 0);
  Net().Seasons.DebugEndSeason(0);
  // Ending the season is not enough by itself; the ladder gives way once the new state is fetched.
  Net().Seasons.FetchSeasonData(false);
  AwaitTop(UIManager::SeasonEndMenu);
  EXPECT_EQ(Menus().Count(), 2u);
  // The scores of a board with another name must not change the winner, though forest would lead
  // there.
  Net().Leaderboards.OnLeaderboardFetched.Raise("Another board", {{.DisplayName = "forest", .Value = 9}});
  EXPECT_EQ(Shown<SeasonEndMenu>().WinningFactionTxt->Text(), "Rime circle");

  server_.Fail("claimSeasonFactionReward");
  ASSERT_TRUE(TapControl("ClaimButton"));
  AwaitTop(UIManager::GenericPopup);
  EXPECT_FALSE(IsWaitingForServer());
  Menus().Pop();
  // The end menu has to survive the failure, since the claim is made again from it.
  AwaitTop(UIManager::SeasonEndMenu);

  EXPECT_TRUE(Reads("x50")) << "gems are among the rewards";
  ASSERT_TRUE(TapControl("ClaimButton"));
  AwaitTop(UIManager::RewardsPopup);
  TakeRewardsDownTo(emptyHud.Address());
  EXPECT_GE(Profile().Resources.GetQuantityByItemID("IronBar"), 20);
  // The 200 from the login and the 50 among the rewards.
  EXPECT_EQ(Profile().Resources.GetCurrencyAmount(MetaData().Resources.HardCurrency), 250);
  EXPECT_EQ(Net().Seasons.GetSeasonState(), SeasonState::NextSeasonPreview);
}

TEST_F(TheSeason, TheFactionPopupBeginsItWhetherPushedOrPlaced) {
  // The popup is placed under the hub instead of being pushed, and success is reported to it
  // directly. It is destroyed at once so that it is out of the way of the next, and the season it
  // asked for is returned.
  const auto place = [this] {
    const auto from = Engine::Catalogue::Find<Engine::Template>(UIManager::SeasonFactionPopup);
    auto& popup = *Engine::Instantiate(*from, &hub->Object()).Get<SeasonFactionPopup>();
    Settle();
    EXPECT_EQ(popup.factionListContainer->Children().size(), 2u);
    popup.OnFactionSelectSuccess();
    Settle();
    Engine::DestroyNow(popup.Object());
    return Engine::Json(LastArguments("startSeason")["Season"]);
  };
  // The first popup cannot learn of a season and falls back on a fixed name; the second gets its
  // data and uses the real one.
  server_.Fail("getSeasonData");
  EXPECT_EQ(place(), "fake_season");
  EXPECT_EQ(place(), Net().Seasons.CurrentSeason()->ID);

  Open<SeasonFactionPopup>(UIManager::SeasonFactionPopup);
  ASSERT_TRUE(TapControl("ConfirmButton"));
  AwaitTop(emptyHud.Address());
  // Two were begun by placed popups and one by the pushed one.
  EXPECT_EQ(server_.Count("startSeason"), 3);
}

using TheSeasonAtHome = ScriptedGame;

TEST_F(TheSeasonAtHome, IsOfferedOnceItIsUnlockedAndThenHasItsButton) {
  LaunchToTitle();
  Play("wait 1\nrun SkipFTUEOnboarding\nwait for BuildButton");
  AwaitArrival();
  BaseHud().UnlockSeasons();
  Play("wait for StartSeasonButton\nwait 0.5\ntap BackButton\nwait 1");
  // Loading the home again at once must not repeat the offer; it returns after 15 minutes have
  // been skipped.
  Play("run LoadScene Homebase false\nwait 2\nwait for menu:MetaHud\nwait 3\nexpect menu = MetaHud");
  Play("run SkipTime minutes 15\nrun LoadScene Homebase false\nwait for StartSeasonButton\nwait 0.5");
  Play("tap StartSeasonButton");
  // Once the season has begun, its ladder is reached from the menu's own button.
  Play("wait for menu:MetaHud\nwait 1\ntap MenuButton\nwait 1\ntap SeasonButton");
  RunUntil([] { return Menus().IsTopKey(UIManager::SeasonProgressMenu); });
  EXPECT_TRUE(Reads("Alder circle"));
}

}  // namespace
}  // namespace Game
