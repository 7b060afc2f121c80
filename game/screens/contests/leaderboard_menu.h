#pragma once

#include <string>
#include <vector>

#include "game/data/records/quests/leaderboard_data.h"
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
  Engine::Ref<LeaderboardTabs> menuTabs;        // of the events
  Engine::Ref<TabsContainer> topTabsContainer;  // ranking and leagues
  Engine::Ref<Engine::GameObject> mainContent, emptyContent;
  Engine::Ref<Engine::TextLabel> topTitletxt, prizeTxt;
  Engine::Ref<RemotePicture> eventImage;  // before a picture that stands in for it
  Engine::Ref<RemainingTimeUI> remainingTime;
  Engine::Ref<PlayerRankContainer> playerRankContainer;
  Engine::Ref<LeagueContainer> leagueContainer;

  void OnPush(const MenuArgument& param) override;  // the identifier of the event to show, or nothing
  void OnTabClicked(const std::string& category) override;

 private:
  void OnCreated() override;
  void RegisterBaseListeners() override;
  void OnLeaderboardDataFetched();
  void OnTopTabSelected(TabItem& tab) const;

  std::vector<LeaderboardEvent> shownEvents_;
  std::string preselectedLeaderboard_;
  bool hasEvents_ = false;  // the answer to this push has come
};

}  // namespace Game
