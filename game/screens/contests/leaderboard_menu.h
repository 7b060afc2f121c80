#pragma once

#include <string>
#include <vector>

#include "game/data/records/quests/leaderboard_data.h"
#include "game/ui/hub/server_wait.h"
#include "game/ui/menus/menu.h"
#include "game/ui/tabs/tabs_base.h"

namespace Game {

class LeagueContainer;
class PlayerRankContainer;
class RemainingTimeUI;
class RemotePicture;

// What an event's tab shows.
struct LeaderboarData {
  std::string TabIcon, TabLabelStringID;
};

using LeaderboardTabs = MenuTabs;  // which tell their menu of a tap

// A tab for each leaderboard event that is running, with its ranking or its leagues.
class LeaderboardMenu final : public Menu {
 public:
  Engine::Ref<LeaderboardTabs> MenuTabs;        // of the events
  Engine::Ref<TabsContainer> TopTabsContainer;  // ranking and leagues
  Engine::Ref<Engine::GameObject> MainContent, EmptyContent;
  Engine::Ref<Engine::TextLabel> TopTitletxt, PrizeTxt;
  Engine::Ref<RemotePicture> EventImage;  // before a picture that stands in for it
  Engine::Ref<RemainingTimeUI> RemainingTime;
  Engine::Ref<Game::PlayerRankContainer> PlayerRankContainer;
  Engine::Ref<Game::LeagueContainer> LeagueContainer;

  void OnPush(const MenuArgument& param) override;  // the identifier of the event to show, or nothing
  void OnTabClicked(const std::string& category) override;

 private:
  void OnCreated() override;
  void RegisterBaseListeners() override;
  void UnregisterBaseListeners() override;
  void OnLeaderboardDataFetched();
  void GiveUp();  // the player may open it again
  void OnTopTabSelected(TabItem& tab) const;

  ServerWait fetch_;
  std::vector<LeaderboardEvent> shownEvents_;
  std::string preselectedLeaderboard_;
  bool hasEvents_ = false;  // the answer to this push has come
};

}  // namespace Game
