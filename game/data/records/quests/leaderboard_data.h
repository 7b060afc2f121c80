#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/date.h"
#include "engine/reflect/described.h"

namespace Game {

// The document in which the backend lists its leaderboards. Its keys are the names of the members.

// What a band of final ranks wins.
struct PrizeRank {
  std::string ID;
  int From = 0;
  int To = 0;
  std::string Image;
  std::string LeagueIcon;
  std::string Description;
  std::string ItemId;
  int Quantity = 0;

  static void Describe(Engine::ClassDescription<PrizeRank>& about);
};

// A milestone that the player claims on the way. Its numbers are texts.
struct Claim {
  std::string ID;
  std::string From;
  std::string To;
  std::string ClaimIcon;
  std::string Description;
  std::string ItemId;
  std::string Quantity;

  int Threshold() const;  // the score that it takes

  static void Describe(Engine::ClassDescription<Claim>& about);
};

struct Prize {
  std::string Title;
  std::string Description;
  std::string LeaderboardId;  // the statistic that ranks the players
  std::vector<PrizeRank> Ranks;
  std::vector<Claim> Claims;

  std::string CommonBoard() const { return LeaderboardId + " Summarized"; }  // on which all players are one

  static void Describe(Engine::ClassDescription<Prize>& about);
};

struct LeaderboardEvent {
  std::string ID;
  bool Enabled = true;
  Engine::DateTime From;
  Engine::DateTime To;  // without one the event always runs
  std::string Title;
  std::string Description;
  std::string ButtonLabel;
  std::string Image;
  int PriorityOrder = 0;
  std::string TabIcon;
  std::string TabLabel;
  std::string Redirection;
  std::optional<Game::Prize> Prize;

  bool IsActive(Engine::DateTime serverTime) const {
    return To == Engine::DateTime() || (Enabled && From <= serverTime && serverTime <= To);
  }
  static void Describe(Engine::ClassDescription<LeaderboardEvent>& about);
};

struct RemoteLeaderboardData {
  std::string _id;
  std::string _t;
  std::string name;
  std::vector<LeaderboardEvent> Leaderboards;

  static void Describe(Engine::ClassDescription<RemoteLeaderboardData>& about);
};

// What the player has claimed on the leaderboards.
struct LeaderboardItemUserData {
  std::string Leaderboard;
  std::vector<std::string> ClaimedMilestones;

  static void Describe(Engine::ClassDescription<LeaderboardItemUserData>& about);
};
struct LeaderboardUserData {
  std::vector<LeaderboardItemUserData> Leaderboards;

  static void Describe(Engine::ClassDescription<LeaderboardUserData>& about);
};

}  // namespace Game
