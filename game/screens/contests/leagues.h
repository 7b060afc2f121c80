// The bands of ranks that win the prizes of a leaderboard event.
#pragma once

#include <vector>

#include "game/data/records/quests/leaderboard_data.h"
#include "game/screens/gacha/reward_tiles.h"
#include "game/ui/lists/list_base.h"

namespace Game {

// A league, with the box that it wins.
class LeagueListItem final : public RewardGachaContainer {
 public:
  Engine::Ref<Engine::TextLabel> LeagueTypeTxt, LeagueRangeTxt;
  Engine::Ref<Engine::Image> LeagueIcon;
  Engine::Ref<RewardGachaContainer> BundleItem;  // for a prize that is a bundle with a box in it

  void SetupPrizeRank(const PrizeRank& band);
};

class LeagueContainer final : public Engine::Component {
 public:
  Engine::Ref<ListBase> LeagueList;

  void Setup(const Prize& prize);

 private:
  void OnCreated() override;
  void LeagueList_ItemData(const ListEventData& cell);

  std::vector<PrizeRank> ranks_;
};

}  // namespace Game
