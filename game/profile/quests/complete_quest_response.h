#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/data/records/shops/gacha_data.h"
#include "game/data/values/loot_list.h"
#include "game/profile/operations/responses.h"

namespace Game {

class UsableItemInstance;

// All that the reward of a claimed quest has brought.
struct CompleteQuestResponse : DateTimeServerResponse {
  LootList Loots;
  std::vector<GachaRewardData> GachaRewardDatas;  // of the boxes that were among it
  std::vector<std::string> UsableItemID;
  Engine::OrderedMap<std::string, int> UsableItemList;
  std::vector<std::shared_ptr<UsableItemInstance>> LootInstances;  // what doesn't stack
  LootList StackableLoots;                                         // summed over the reward and its boxes
};

}  // namespace Game
