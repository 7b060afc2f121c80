#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "game/data/records/characters/faction_data.h"
#include "game/data/records/shops/store_data.h"
#include "game/network/seasons/season_state.h"

// The current season as the screens show it. The backend client builds these anew from each answer.
namespace Game::UI {

template <class T>
using ByFaction = Engine::OrderedMap<std::string, T>;

// A tier of a faction's track, shaped like an offer of the shop.
struct SeasonMilestoneData : StoreData {
  int StepID = 0;                  // what a claim names; not its place, where a step before it has no bundle
  int pointRequieredForNext = 10;  // its price in faction points
  bool needBattlePass = true;
  bool isBundle = true;  // the list of tiers decides
  bool isClaimed = false;
  bool isHighlighted = false;  // its rewards are shown before the season starts
  bool showAsBundle = false;   // even if it holds a single item
  int curPoint = 0;            // the prices of all tiers before it, those of earlier factions too
};

struct SeasonData {
  std::string SeasonTitle = "Grand Opening";  // a localisation key
  std::string SeasonDescription;
  std::string SeasonStartImgPath = "SeasonBG_Season001.jpg";  // pictures are names of remote files
  std::string SeasonMainImgPath = "SeasonBG_Season001.jpg";
  std::string SeasonBattlePassFrontRewardImg = "Shop_ScavengerBundle.jpg";
  std::string SeasonBattlePassItemId;
  ByFaction<StoreData::Goods> SeasonStartDisplayedRewards;
  std::vector<std::pair<std::shared_ptr<IInventoryItem>, int>> SeasonEndsRewards;
  ByFaction<StoreData::Goods> SeasonFactionRewards;  // if it wins
  Engine::DateTime SeasonStartTime = Engine::DateOf(2020, 2, 12);
  Engine::DateTime SeasonEndTime = Engine::DateOf(2021, 3, 20);
  FactionData WinningFaction;
  std::vector<FactionData> ActivFaction = std::vector<FactionData>(2);
  ByFaction<std::vector<std::shared_ptr<UI::SeasonMilestoneData>>> SeasonMilestoneData;

  // Both ask the backend client now.
  Game::SeasonState SeasonState() const;
  const StoreData::Goods* WinningFactionRewards() const;

  // The first that is left, faction by faction, for which nobody needs the pass; may be none.
  struct Milestone {
    std::string FactionID;
    std::shared_ptr<UI::SeasonMilestoneData> Tier;
  };
  Milestone NextFreeMilestone() const;
};

struct SeasonPlayerData {
  ByFaction<std::optional<std::vector<int>>> ClaimedMilestones;  // no list where the backend has no record
  bool BattlePassBought = false;
};

}  // namespace Game::UI
