#pragma once

#include <memory>
#include <optional>

#include "game/data/records/quests/season_data.h"
#include "game/network/seasons/season_views.h"

namespace Game {

class NetInventory;
class NetRewards;

// Makes what the screens show of a season from its record, the player's progress and the reward store. A step whose
// bundle that store lacks has no tier. Custom data that is no JSON throws.
struct SeasonViews {
  std::shared_ptr<UI::SeasonData> Season = std::make_shared<UI::SeasonData>();
  std::shared_ptr<UI::SeasonPlayerData> Player = std::make_shared<UI::SeasonPlayerData>();
  int TotalPoints = 0;  // the price of all tiers
};
SeasonViews BuildSeasonViews(const SeasonData& season, const std::optional<SeasonUserData>& progress,
                             const NetRewards& rewards, const NetInventory& inventory);

}  // namespace Game
