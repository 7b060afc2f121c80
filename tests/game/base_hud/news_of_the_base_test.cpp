/*
 * Checks what the home base offers unasked: news, marked rewards, the beginning and end of a
 * season, and a quest to follow. The offers come when the HUD is on top again, so the tests often
 * open and close the building menu to give them an occasion. Requests to the network services are
 * followed by Settle before their results are used. Where an offer must not appear, the test waits
 * and then looks at which menu is on top.
 */
#include "base_hud_fixture.h"
#include "game/homebase/scene/homebase_world_manager_component.h"
#include "game/hud/base/region_info.h"
#include "game/network/seasons/net_leaderboards.h"
#include "game/network/seasons/net_seasons.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/ui/buttons/action_button.h"

namespace Game {
namespace {

TEST_F(AtHome, NewsOpenByThemselvesEveryTwoHoursOnceUnlocked) {
  ComeHome();
  // Reports whether a round through the building menu brings up the news. Menus above the HUD are
  // closed first, so that news still open from before don't count.
  const auto opensAfterAMenu = [&] {
    Menus().PopAllAbove(UIManager::MetaHud);
    Play("wait 0.5\ntap BuildButton\nwait 0.5\ntap BackButton\nwait 0.5");
    Settle();
    return Menus().IsTopKey(UIManager::newsMenu);
  };
  EXPECT_FALSE(opensAfterAMenu());
  BaseHud().UnlockNews();
  Play("wait 0.5");
  EXPECT_TRUE(Menus().IsTopKey(UIManager::newsMenu));
  EXPECT_FALSE(opensAfterAMenu());
  Play("wait 0.5");
  // Another menu is opened before the time is changed, so the news come due underneath it and have
  // to wait until BackButton closes it.
  Menus().Push(UIManager::BuildingMenu);
  Play("wait 0.5");
  // Moves the last showing three hours into the past, which is more than the interval of two.
  Profile().Identity.Player.LastDisplayedNews -= std::chrono::hours(3);
  Play("tap BackButton");
  RunUntil([] { return Menus().IsTopKey(UIManager::newsMenu); });
}

TEST_F(AtHome, TheJournalIsMarkedWhileARewardOfAllPlayersWaits) {
  ComeHome();
  Net().Leaderboards.UpdateLeaderboardRequest("Stillwalker", 60);
  // Both checks run through the same long wait and the same menu round, so the claimed rewards are
  // the only difference between them.
  const auto isMarked = [this] {
    Play("wait 61\ntap BuildButton\nwait 0.5\ntap BackButton\nwait 0.5");
    Settle();
    Play("wait 2");
    return BaseHud().btn_journal->Widget->IsActive();
  };
  EXPECT_TRUE(isMarked());
  Net().Leaderboards.FetchLeaderboardData();
  Settle();
  // front() needs a list that isn't empty, which is why the data is fetched and settled first.
  const std::string watch = Net().Leaderboards.LeaderboardsEvents().front().ID;
  EXPECT_EQ(Net().Leaderboards.WaitingRewards(watch), 2);
  for (const char* milestone : {"Watch1", "Watch2"}) {
    Net().Leaderboards.StartClaimLeaderboardMilestone(watch, milestone);
    Settle();
  }
  EXPECT_FALSE(isMarked());
}

TEST_F(AtHome, ASeasonsBeginningAndEndAreOfferedOnceAndCanBeLeft) {
  ComeHome();
  // Must come before DebugEndSeason is used further down.
  server_.AllowCheats();
  BaseHud().UnlockSeasons();
  RunUntil([] { return Menus().IsTopKey(UIManager::SeasonStartMenu); });
  // Leaves the offer unanswered and returns through another menu. An offer that was repeated would
  // now lie above the HUD.
  Play("wait 1\ntap BackButton\nwait 1\ntap BuildButton\nwait 1\ntap BackButton\nwait 1");
  EXPECT_EQ(Menus().Top(), FindBaseHud());

  Net().Seasons.StartSeason();
  Settle();
  Net().Seasons.DebugEndSeason(0);
  Settle();
  Play("tap BuildButton\nwait 1\ntap BackButton");
  RunUntil([] { return Menus().IsTopKey(UIManager::SeasonEndMenu); });
  Play("wait 1\ntap BackButton\nwait 1");
  EXPECT_EQ(Menus().Top(), FindBaseHud());
}

TEST_F(AtHome, ASeasonsOfferIsDroppedWhenItIsTakenBeforeItsTurn) {
  ComeHome();
  server_.AllowCheats();
  // Offers wait while touches are blocked, so the hub's blocker serves as a switch that lets a
  // season change between the queuing of an offer and its showing.
  const auto holdBackOffers = [](bool hold) { Hub().TopInputBlocker->SetActive(hold); };
  holdBackOffers(true);
  BaseHud().UnlockSeasons();
  Settle();
  Net().Seasons.StartSeason();
  Settle();
  holdBackOffers(false);
  Play("wait 1");
  EXPECT_EQ(Menus().Top(), FindBaseHud());

  holdBackOffers(true);
  Net().Seasons.DebugEndSeason(0);
  Net().Seasons.FetchSeasonData(/*force=*/false);
  Settle();
  // The rewards are claimed while the offer of the season's end is still held back. Once the
  // blocker is lifted, that offer has nothing left to show and must be dropped.
  Net().Seasons.ClaimSeasonFactionRewards();
  Settle();
  holdBackOffers(false);
  Play("wait 1");
  EXPECT_EQ(Menus().Top(), FindBaseHud());
}

TEST_F(AtHome, TheObjectivesButtonLeadsToWhereItIsDone) {
  ComeHome();
  Give("Wood", 52);
  Give("Stone", 10);
  Quests().ForceStartQuest("Onboarding02_UpgradeGrimoireLevel2");
  Play("wait for DialogTap");
  while (Menus().IsTopKey(UIManager::DialogMenu)) Play("tap 640,360\nwait 0.5");
  Play("wait for GoToObjectiveButton\nwait 1\ntap GoToObjectiveButton\nwait 1");
  EXPECT_TRUE(Menus().IsTopKey(UIManager::BuildingMenu));
}

TEST_F(AtHome, WhoComesBackToNoQuestIsGivenOneUnlessHeWantsNone) {
  ComeHome();
  Quests().ForceStartQuest("Evenings");
  // TrackQuest(nullptr) clears the choice in each round, and the second argument tells whether
  // that was wanted. Coming home again must respect a wanted absence and fill an unwanted one.
  for (const bool wantsNone : {true, false}) {
    Profile().Quests.TrackQuest(nullptr, wantsNone);
    ComeHome();
    EXPECT_EQ(Quests().GetQuest("Evenings")->IsTracked(), !wantsNone);
  }
}

TEST_F(AtHome, WhoseChosenQuestHasExpiredMeanwhileIsGivenAnother) {
  ComeHome();
  Quests().ForceStartQuest("Evenings");
  const Quest chosen = Quests().GetQuest("Daily_Hunter");
  // Resetting stands in for the expiry: the quest is still the chosen one but is no longer
  // running, so the choice must not keep it tracked.
  chosen->Reset();
  Profile().Quests.TrackQuest(chosen, /*byChoice=*/true);
  ComeHome();
  EXPECT_TRUE(Quests().GetQuest("Evenings")->IsTracked());
}

}  // namespace
}  // namespace Game
