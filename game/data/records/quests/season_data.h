#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/date.h"
#include "engine/reflect/described.h"

namespace Game {

// The documents in which the backend describes seasons. Their keys are the names of the members.

struct SeasonRewardData {
  int ID = 0;  // the step of the track
  std::string RewardBundle;
  bool Highlighted = false;
  bool ShowAsBundle = false;  // as one thing, not as what it holds

  static void Describe(Engine::ClassDescription<SeasonRewardData>& about);
};

struct SeasonFactionData {
  std::string ID;
  std::vector<SeasonRewardData> Rewards;  // of the battle pass
  std::vector<SeasonRewardData> FreeRewards;
  std::vector<SeasonRewardData> WinningRewards;  // if this faction wins the season

  static void Describe(Engine::ClassDescription<SeasonFactionData>& about);
};

// A time in which the factions compete for battle points and earn rewards.
class SeasonData {
 public:
  std::string ID;
  std::string Name;
  std::string Description;
  std::string BattlePass;
  Engine::DateTime Start;
  std::string SeasonMainImgPath;
  std::string SeasonStartImgPath;
  std::vector<SeasonFactionData> Factions;
  int TotalRequieredBattlePoints = 0;

  Engine::DateTime End() const;
  void SetEnd(Engine::DateTime end) { end_ = end; }
  bool IsOngoing(Engine::DateTime now) const { return Start <= now && now < end_; }

  // Makes every season show this end, for testing what happens then.
  static void SetDebugEnd(std::optional<Engine::DateTime> end);

  static void Describe(Engine::ClassDescription<SeasonData>& about);

 private:
  Engine::DateTime end_;
};

struct RemoteSeasons {
  std::string _id;
  std::string _t;
  std::string name;
  std::vector<SeasonData> Seasons;

  static void Describe(Engine::ClassDescription<RemoteSeasons>& about);
};

struct FactionUserData {
  std::string Faction;
  std::vector<int> ClaimedMilestones;

  static void Describe(Engine::ClassDescription<FactionUserData>& about);
};

// What the player has claimed in a season.
struct SeasonUserData {
  std::string Season;
  std::vector<FactionUserData> Factions;
  bool ClaimedFactionReward = false;

  static void Describe(Engine::ClassDescription<SeasonUserData>& about);
};

}  // namespace Game
