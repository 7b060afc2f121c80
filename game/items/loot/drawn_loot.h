#pragma once

#include <string>
#include <vector>

#include "game/data/values/loot_list.h"

namespace Game {

class MetaLootTableData;

// The loot of an entity, and the rows that led to it.
struct EntityLoot {
  LootList Loot;
  std::vector<const MetaLootTableData*> MetaLootTableDatas;
};

// What a quest asks the player to bring.
struct OfferingObjective {
  ILootableItem* Item;
  int Quantity;
  std::string RewardOverride;  // empty for the quest's own reward
};

}  // namespace Game
