/*
 * Answers for the season screens: the state and the winner are asked of the backend client at each
 * call, the next free tier is searched in the stored lists.
 */
#include "game/network/seasons/season_views.h"

#include "game/network/net_manager.h"
#include "game/network/seasons/net_seasons.h"

namespace Game::UI {

SeasonState SeasonData::SeasonState() const {
  return Net().Seasons.GetSeasonState();
}

const StoreData::Goods* SeasonData::WinningFactionRewards() const {
  return SeasonFactionRewards.Find(Net().Seasons.GetWinningFaction());
}

SeasonData::Milestone SeasonData::NextFreeMilestone() const {
  for (const auto& [faction, tiers] : SeasonMilestoneData) {
    for (const auto& tier : tiers) {
      if (!tier->isClaimed && !tier->needBattlePass) return {faction, tier};
    }
  }
  // An empty FactionID and a null Tier, which the caller has to check for.
  return {};
}

}  // namespace Game::UI
