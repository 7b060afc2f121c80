#pragma once

#include "server/documents/scheduled.h"

namespace Server {

class Shop;

// What the backend needs to know of an entry of seasons.json.
struct Season : Scheduled {
  struct Milestone {
    std::string Bundle;
    std::string Gift;  // the same for who has paid for it and hasn't claimed it when the season ends; may be empty
  };
  struct Faction {
    std::string Id;
    std::vector<Milestone> Milestones;
    std::vector<std::string> WinningRewards;  // bundles
  };
  Season(const CheckedJson& entry, const Shop& shop);

  std::string BattlePass;
  std::vector<Faction> Factions;
};

// The same of leaderboards.json. Each round has a statistic of its own.
struct LeaderboardEvent : Scheduled {
  struct Milestone {
    std::string Id;
    int64_t Score;  // of all players together
    std::string Bundle;
    std::string Gift;  // the same for who hasn't claimed it when the round ends; empty when it is forfeited then
  };
  struct Band {
    int FirstRank;  // the best player has rank 1
    int LastRank;
    std::string Gift;
  };
  LeaderboardEvent(const CheckedJson& entry, const Shop& shop);

  bool IsEnabled;
  std::string Statistic;
  std::vector<std::string> Counts;  // the statistics whose gains count for it
  std::vector<Milestone> Milestones;
  std::vector<Band> Bands;
};

// Of what the players claim in it.
inline std::string LadderOf(const std::string& leaderboardId) {
  return "leaderboard " + leaderboardId;
}

inline std::string StatisticOf(const Round<LeaderboardEvent>& round) {
  return round.Of->Statistic + round.Suffix();
}

}  // namespace Server
