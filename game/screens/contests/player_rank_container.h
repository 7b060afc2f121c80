#pragma once

#include <string>
#include <vector>

#include "engine/online/backend/records.h"
#include "engine/ui/controls/virtual_list.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "game/data/records/quests/leaderboard_data.h"

namespace Game {

class LeagueListItem;
class UiSelector;

// A player's row in a ranking.
class LeaderboardPlayerListItem final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> PositionTxt, playerNameTxt, ScoreTxt;
  Engine::Ref<Engine::GameObject> MyPlayerBorder;
  Engine::Ref<Engine::Image> LeagueIcon;

  void SetData(const Engine::Backend::LeaderboardEntry& entry, const Prize& prize);
};

// The ranking of one board: the player's own entry and league, and either those around him or the best.
class PlayerRankContainer final : public Engine::Component {
 public:
  Engine::Ref<Engine::VirtualList> PlayersRankList;
  Engine::Ref<Engine::TextLabel> RankHeaderTxt, PlayerHeaderTxt, ScoreHeaderTxt;
  Engine::Ref<LeaderboardPlayerListItem> HeaderPlayerItem;
  Engine::Ref<LeagueListItem> CurLeagueListItem;
  Engine::Ref<UiSelector> filter;
  Engine::Ref<Engine::GameObject> AloneNote;  // for the only one who has a rank; may be none

  void Init();
  void SetupLeaderBoard(std::string boardName, Prize prize);
  void FilterOnIndexChange(int index);

 private:
  using Entries = std::vector<Engine::Backend::LeaderboardEntry>;

  void refreshBoard();
  void OnLeaderboardFetched(const std::string& board, const Entries& entries);
  void OnFetchLeaderboardAroundPlayer(const std::string& board, const Entries& entries);
  void ShowEntries(Entries entries);
  Engine::GameObject* BuildRow(int index) const;
  void SetupCurPrize(int rank) const;

  std::string boardName_;
  Prize leaderBoardPrize_;
  Entries curListData_;
  bool showsTopPlayers_ = false;
  bool isInitialized_ = false;
  bool knowsOwnRank_ = false;
};

}  // namespace Game
