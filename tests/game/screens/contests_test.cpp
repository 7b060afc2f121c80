/*
 * Follows contests from the players' scores to the claimed milestones and the ranking. Scores are
 * sent to a test server, whose leaderboards document also says which events run; the journal and
 * the leaderboard menu fetch from it and are read as the player sees them. Settle or AwaitTop must
 * come between a request and its check, because the answers arrive later. Requests are also held,
 * failed or cut off, to prove that old data isn't shown as new and that the wait for the server
 * ends.
 */
#include "game/network/client/net_connection.h"
#include "game/network/seasons/net_leaderboards.h"
#include "game/network/store/net_inventory.h"
#include "game/profile/stock/player_resources.h"
#include "game/screens/contests/community_event_container.h"
#include "game/screens/contests/leaderboard_menu.h"
#include "game/screens/contests/leagues.h"
#include "game/screens/contests/milestone_item.h"
#include "game/screens/contests/player_rank_container.h"
#include "game/screens/journal/journal_menu.h"
#include "game/ui/popups/generic_popup.h"
#include "online_menu_fixture.h"

namespace Game {
namespace {

TEST(Milestones, EachHasTheSameLengthOfTheBar) {
  // Makes one claim fewer than there are bounds: the end of each step is the start of the next.
  const auto ladder = [](std::vector<int> bounds) {
    std::vector<Claim> claims(bounds.size() - 1);
    for (size_t step = 0; step < claims.size(); ++step) {
      claims[step].From = Engine::ToText(bounds[step]);
      claims[step].To = Engine::ToText(bounds[step + 1]);
    }
    return claims;
  };
  // Each step takes an equal part of the bar, however many points it spans. With 300 points, two
  // of three steps are full and the third has 50 of its 250, so 2.2 / 3 gives 0.733. A score above
  // the last bound stays at 1. The step from 100 to 100 has no length and counts as full at 100,
  // which gives 2 / 3.
  const std::tuple<std::vector<int>, int, float> cases[] = {{{0, 100, 250, 500}, 0, 0},
                                                            {{0, 100, 250, 500}, 100, 0.333f},
                                                            {{0, 100, 250, 500}, 300, 0.733f},
                                                            {{0, 300, 400, 500}, 501, 1},
                                                            {{0, 100, 100, 500}, 100, 0.667f}};
  for (const auto& [bounds, score, progress] : cases) {
    EXPECT_NEAR(Milestones::Progress(ladder(bounds), score), progress, 0.001) << score;
  }
}

class TheContests : public OnlineMenuFixture {
 protected:
  static void Slay(TestPlayer& player, int creatures) {
    player.Call("updateLeaderboard", {{"LeaderBoard", "Stillwalker"}, {"Value", creatures}});
  }
  // The page belongs to the journal menu, so the reference is good just as long as that menu
  // lives.
  static CommunityEventContainer& OpenWatch() {
    JournalMenu& journal = Open<JournalMenu>(UIManager::JournalMenu);
    EXPECT_TRUE(TapControl("JournalCommunityEventQuest0Tab"));
    Settle();
    return *journal.CommunityEventContainer;
  }
  // Copies of the shipped event, each changed so.
  void PublishEvents(std::vector<Engine::Json> changes) {
    server_.Change("leaderboards", [&](Engine::Json& document) {
      // This has to be a copy, because the list it comes from is cleared next. A merge patch
      // changes the named fields and leaves the others, but it replaces an array as a whole.
      // Without changes, the server has no events at all.
      const Engine::Json watch = document["Leaderboards"][0];
      document["Leaderboards"].clear();
      for (const Engine::Json& change : changes) document["Leaderboards"].emplace_back(watch).merge_patch(change);
    });
  }
  static Engine::Json EventNamed(const std::string& id) {
    return {{"ID", id}, {"TabLabel", id}, {"Prize", {{"LeaderboardId", id}}}};
  }
  // Hidden tabs are left out and a star marks the active one. The tests of the journal start at 4
  // to pass over the tabs before the events.
  static std::string ShownTabs(const TabsBase& row, int first) {
    std::string labels;
    for (int place = first; place < row.TotalCount(); ++place) {
      const auto& tab = dynamic_cast<MenuTabItem&>(*row.GetTab(place));
      if (tab.Object().IsActiveSelf()) labels += tab.Label() + (tab.IsActive() ? "* " : " ");
    }
    return labels;
  }
};

TEST_F(TheContests, TheJournalHasTabsForTheFirstTwoEventsWithMilestones) {
  Engine::Json plain = EventNamed("Plain");
  // The empty array replaces the shipped milestones, so this event gets no tab though it comes
  // first. A and B take the two places and nothing is left for C.
  plain["Prize"]["Claims"] = Engine::Json::array();
  PublishEvents({plain, EventNamed("A"), EventNamed("B"), EventNamed("C")});
  EXPECT_EQ(ShownTabs(*Open<JournalMenu>(UIManager::JournalMenu).MenuTabs, 4), "A B ");
}

TEST_F(TheContests, AnEventHasItsTabAtOnceAndLosesItWhenItHasEnded) {
  PublishEvents({EventNamed("A")});
  Open<JournalMenu>(UIManager::JournalMenu);
  // The first opening has made the event known to the client. It then ends on the server, and the
  // held request keeps the client from learning this, so the second opening shows the tab from
  // what is known.
  Menus().Pop();
  PublishEvents({});
  server_.Hold("fetchLeaderboardData");
  MenuTabs& tabs = *Open<JournalMenu>(UIManager::JournalMenu).MenuTabs;
  tabs.SelectTab(4);
  EXPECT_EQ(ShownTabs(tabs, 4), "A* ");
  server_.Release("fetchLeaderboardData");
  // The answer takes away the very tab that is selected, so the selection must fall back to the
  // first one.
  Engine::FrameLoop::StepThrough(1);
  EXPECT_EQ(ShownTabs(tabs, 4), "");
  EXPECT_EQ(tabs.SelectedIndex, 0);
}

TEST_F(TheContests, WhatAllHaveReachedIsClaimedOneByOneUpToTheBox) {
  for (const char* device : {"a", "b", "c"}) {
    TestPlayer other(server_, device);
    Slay(other, 90);
  }
  CommunityEventContainer& page = OpenWatch();
  // Three players with 90 each make 270, but the shown score stops at the last milestone, 250.
  EXPECT_EQ(page.TotalScore->Words(), "250 / 250");
  for (int milestone = 0; milestone < 4; ++milestone) {
    ASSERT_TRUE(TapControl("ClaimMilestoneButton")) << milestone;
    // The first three claims show their rewards at once; the fourth is the box and opens another
    // popup. Each must be closed down to the journal before the next button can be tapped.
    AwaitTop(milestone < 3 ? UIManager::RewardsPopup : UIManager::ConfirmPurchasePopup);
    TakeRewardsDownTo(UIManager::JournalMenu);
  }
  EXPECT_GE(Profile().Resources.GetQuantityByItemID("JawTrap_01"), 3);
  // The box shows its claim by an icon of its own, so the fourth marker stays hidden.
  EXPECT_TRUE(page.GachaClaimedIco->IsActiveSelf() && page.Markers[2]->IsClaimed);
  EXPECT_FALSE(page.ClaimButton->IsEnable() || page.Markers[3]->Object().IsActiveSelf() || IsWaitingForServer());
}

TEST_F(TheContests, TheScoreOfAnotherBoardOpensNoMilestone) {
  CommunityEventContainer& page = OpenWatch();
  // With 1000 points the button would be enabled if the page didn't look at the name of the board.
  Net().Leaderboards.OnLeaderboardFetched.Raise("Faction Summarized", {{.Value = 1000}});
  EXPECT_FALSE(page.ClaimButton->IsEnable());
}

TEST_F(TheContests, NoWaitForTheServerLastsForEver) {
  // Enough for the first milestone, as the claim further down shows. The disabled button in the
  // loop is thus due to the failed request and not to a low score.
  Slay(Me(), 30);
  for (const char* request : {"GetLeaderboard", "getPlayerLeaderboardMilestones"}) {
    server_.Fail(request);
    EXPECT_FALSE(OpenWatch().ClaimButton->IsEnable()) << request;
    Shown<GenericPopup>();
    EXPECT_FALSE(IsWaitingForServer());
    Menus().PopAllAbove(Menus().BottomKey());
  }

  OpenWatch();
  server_.Fail("StartPurchase");
  ASSERT_TRUE(TapControl("ClaimMilestoneButton"));
  AwaitTop(UIManager::GenericPopup);
  EXPECT_FALSE(IsWaitingForServer());
  Menus().PopAllAbove(UIManager::JournalMenu);
  Settle();

  server_.SetReachable(false);
  Net().Inventory.ForceInventoryRefresh();
  Settle();
  // Calls the claim directly, whatever state the button is in while the server can't be reached.
  // No answer will come, so the wait has to end by itself once patienceSeconds are over.
  Shown<JournalMenu>().CommunityEventContainer->ClickClaim();
  Engine::FrameLoop::StepThrough(ServerWait::patienceSeconds + 1);
  EXPECT_FALSE(IsWaitingForServer());
}

TEST_F(TheContests, TheRankingShowsNamesAsTheyAreWrittenAndThePlayersLeague) {
  for (int number = 0; number < 4; ++number) {
    TestPlayer other(server_, Engine::Format("device {0}", number));
    other.Ask(Backend::SetDisplayName{Engine::Format("<b>Ash{0}", number)});
    // The others have 50 down to 47 and the player has 7, which puts him fifth of five.
    Slay(other, 50 - number);
  }
  Slay(Me(), 7);
  OpenWatch();
  ASSERT_TRUE(TapControl("LeaderboardButton"));
  AwaitTop(UIManager::LeaderboardMenu);
  auto& menu = Shown<LeaderboardMenu>();
  PlayerRankContainer& ranking = *menu.PlayerRankContainer;
  EXPECT_EQ(ranking.PlayersRankList->Count(), 5);
  EXPECT_TRUE(Reads("<b>Ash0"));
  EXPECT_EQ(ranking.HeaderPlayerItem->PositionTxt->Text(), "5");
  EXPECT_EQ(ranking.CurLeagueListItem->LeagueTypeTxt->Text(), "Sentry league");

  // A late answer for another board must not replace the position that is shown.
  Net().Leaderboards.OnFetchLeaderboardAroundPlayer.Raise("Another board", {{.Position = 0}});
  EXPECT_EQ(ranking.HeaderPlayerItem->PositionTxt->Text(), "5");

  server_.Hold("GetLeaderboard");
  ASSERT_TRUE(TapControl("RightButton"));
  // The old ranks vanish as soon as the board is changed, so they can't be taken for those of the
  // new one while its answer is on the way.
  EXPECT_EQ(ranking.PlayersRankList->Count(), 0);
  server_.Release("GetLeaderboard");
  Settle();
  EXPECT_EQ(ranking.PlayersRankList->Count(), 5);

  ASSERT_TRUE(TapControl("LeaderboardLeagueTabTab"));
  EXPECT_TRUE(Reads("Warden league") && Reads("1 - 3"));
}

TEST_F(TheContests, WithoutTheEventsTheLeaderboardClosesWithAWordAndCanBeOpenedAgain) {
  server_.Fail("fetchLeaderboardData");
  Menus().Push(UIManager::LeaderboardMenu);
  AwaitTop(UIManager::GenericPopup);
  EXPECT_FALSE(IsWaitingForServer());
  Menus().Pop();
  // Closing the popup must leave the empty HUD on top: the menu without its events has gone too.
  // The failure holds for one request, so the second opening succeeds.
  AwaitTop(emptyHud.Address());
  EXPECT_TRUE(Open<LeaderboardMenu>(UIManager::LeaderboardMenu).MainContent->IsActive());
}

TEST_F(TheContests, OnlyRunningEventsHaveALeaderboardTabAndTheWishedOneIsChosen) {
  Engine::Json closed = EventNamed("Closed");
  closed["Enabled"] = false;
  PublishEvents({closed, EventNamed("A"), EventNamed("B")});
  EXPECT_EQ(ShownTabs(*Open<LeaderboardMenu>(UIManager::LeaderboardMenu).MenuTabs, 0), "A* B ");
  // Read after the first opening, which has fetched the events. The last one is B, so choosing it
  // proves that the wish outweighs the usual first tab.
  const std::string wish = Net().Leaderboards.LeaderboardsEvents().back().ID;
  EXPECT_EQ(ShownTabs(*Open<LeaderboardMenu>(UIManager::LeaderboardMenu, wish).MenuTabs, 0), "A B* ");
}

}  // namespace
}  // namespace Game
