#pragma once

#include <string>
#include <vector>

#include "game/core/owned_things.h"
#include "game/data/records/shops/gacha_data.h"
#include "game/data/values/loot_list.h"
#include "game/profile/operations/responses.h"

namespace Game {

// All that the reward of a claimed quest has brought.
struct CompleteQuestResponse : DateTimeServerResponse {
  LootList Loots;
  std::vector<GachaRewardData> GachaRewardDatas;  // of the boxes that were among it
  std::vector<std::string> UsableItemID;
  Engine::OrderedMap<std::string, int> UsableItemList;
  Items LootInstances;      // what doesn't stack
  LootList StackableLoots;  // summed over the reward and its boxes
};

}  // namespace Game
