#pragma once

#include <vector>

#include "game/data/values/loot_list.h"
#include "game/items/loot/reward_context.h"

namespace Game {

class LootTable;
class LootTableData;

// The rows of a loot table that can be drawn at some levels, in table order.
struct DrawableLoot {
  using Rows = std::vector<const LootTableData*>;

  DrawableLoot(const LootTable& lootTable, RewardLevels levels);

  Rows Fixed;  // given at every drawing
  Rows Weighted;
};

// Adds what a drawn row gives: some of its item, as its quantities say. That may be nothing.
void GiveLoot(const LootTableData& row, GameRandom& random, LootList& loot);

}  // namespace Game
