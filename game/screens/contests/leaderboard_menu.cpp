/*
 * Gives the running leaderboard events a tab and fills the page with the chosen one's title,
 * prize, picture, ranking and leagues. OnPush hides the tabs and asks for the events;
 * OnLeaderboardDataFetched puts the running ones into shownEvents_ and selects a tab, and
 * OnTabClicked shows the event at the selected index. Tabs and shownEvents_ share their indexes,
 * so they have to be filled in step. A failed fetch or a wait that runs out ends in GiveUp.
 */
#include "game/screens/contests/leaderboard_menu.h"

#include <algorithm>

#include "game/core/dates/date_time_extentions.h"
#include "game/core/localization/localization_manager.h"
#include "game/network/net_manager.h"
#include "game/network/seasons/net_leaderboards.h"
#include "game/profile/clock/server_clock.h"
#include "game/screens/contests/contest_parts.h"
#include "game/screens/contests/leagues.h"
#include "game/screens/contests/player_rank_container.h"
#include "game/ui/look/menu_header.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/menus/menu_stack.h"

namespace Game {

void LeaderboardMenu::OnCreated() {
  if (menuHeader) menuHeader->SetTitle(LocalizationManager::Localize("UI_Menu_Leaderboard"));
  MenuTabs->CancelDefaultTabSelection();
}

void LeaderboardMenu::RegisterBaseListeners() {
  TopTabsContainer->TabSelected.Subscribe<&LeaderboardMenu::OnTopTabSelected>(*this, WhileStacked);
  if (NetManager* net = FindNet()) {
    net->Leaderboards.OnLeaderboardDataFetched.Subscribe<&LeaderboardMenu::OnLeaderboardDataFetched>(*this,
                                                                                                     WhileStacked);
    net->Leaderboards.OnLeaderboardDataFetchFailed.Subscribe<&LeaderboardMenu::GiveUp>(*this, WhileStacked);
  }
}

void LeaderboardMenu::UnregisterBaseListeners() {
  Menu::UnregisterBaseListeners();
  // The listeners that would end the wait are gone by now, so it has to end with them.
  fetch_.End();
}

void LeaderboardMenu::OnPush(const MenuArgument& param) {
  Menu::OnPush(param);
  MenuTabs->ToggleTabsSubset(/*toggle=*/false, 0, -1);
  PlayerRankContainer->Init();
  if (const auto* id = param.As<std::string>()) preselectedLeaderboard_ = *id;
  // Reset before the request: with the flag still set from an earlier push, the new answer would
  // be dropped and GiveUp would do nothing.
  hasEvents_ = false;
  NetManager* net = FindNet();
  if (!net) return GiveUp();
  // The wait begins before the request goes out, so that the answer always finds it running.
  fetch_.Begin([this] { GiveUp(); });
  net->Leaderboards.FetchLeaderboardData();
}

void LeaderboardMenu::GiveUp() {
  // Once the events are there, a failure belongs to a later request for the same data and must not
  // close the menu.
  if (hasEvents_) return;
  PopItself();
  ShowNetworkError();
}

// The journal asks for the same document: a second answer would undo the player's choice.
void LeaderboardMenu::OnLeaderboardDataFetched() {
  if (std::exchange(hasEvents_, true)) return;
  fetch_.End();
  const Engine::DateTime now = ServerClock::GetServerTime();
  shownEvents_.clear();
  for (const LeaderboardEvent& event : Net().Leaderboards.LeaderboardsEvents()) {
    // The next free tab is the number of events shown so far, so a skipped event leaves no gap:
    // with A running, B over and C running, A gets tab 0 and C tab 1.
    TabItem* tab = MenuTabs->GetTab(static_cast<int>(shownEvents_.size()));
    if (!tab || !event.Enabled || !DateTimeExtentions::IsBetween(now, event.From, event.To)) continue;
    ShowEventOnTab(*tab, shownEvents_.emplace_back(event));
  }
  // The wish counts for one answer; emptied here, it cannot steer a later push that names no
  // event.
  const std::string wish = std::exchange(preselectedLeaderboard_, {});
  const auto chosen =
      wish.empty() ? shownEvents_.begin() : std::ranges::find(shownEvents_, wish, &LeaderboardEvent::ID);
  EmptyContent->SetActive(shownEvents_.empty());
  // Nothing is selected when no event is running, or when the wished one is not among those shown.
  if (chosen != shownEvents_.end()) MenuTabs->SelectTab(static_cast<int>(chosen - shownEvents_.begin()));
}

void LeaderboardMenu::OnTabClicked(const std::string& category) {
  Menu::OnTabClicked(category);
  const LeaderboardEvent& event = shownEvents_.at(static_cast<size_t>(MenuTabs->SelectedIndex));
  const Prize prize = event.Prize.value_or(Prize());
  MainContent->SetActive(true);
  TopTitletxt->SetText(LocalizationManager::Localize(event.Title));
  PrizeTxt->SetText(LocalizationManager::Localize(prize.Description));
  PlayerRankContainer->SetupLeaderBoard(prize.LeaderboardId, prize);
  LeagueContainer->Setup(prize);
  EventImage->Clear();
  EventImage->Show(event.Image);
  ShowTimeLeft(*RemainingTime, event);
}

void LeaderboardMenu::OnTopTabSelected(TabItem& tab) const {
  // Tabs of other types leave both parts as they are.
  if (tab.Type != TabsType::LeaderboardPlayerRankTab && tab.Type != TabsType::LeaderboardLeagueTab) return;
  ShowPart(PlayerRankContainer, tab.Type == TabsType::LeaderboardPlayerRankTab);
  ShowPart(LeagueContainer, tab.Type == TabsType::LeaderboardLeagueTab);
}

}  // namespace Game
