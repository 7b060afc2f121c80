/*
 * Sorts a table's enabled rows that fit both levels into fixed and weighted ones, and turns a
 * drawn row into loot.
 */
#include "game/items/loot/drawable_loot.h"

#include "game/data/records/world/loot_table_data.h"
#include "game/items/loot/loot_table_group.h"

namespace Game {

DrawableLoot::DrawableLoot(const LootTable& lootTable, RewardLevels levels) {
  Weighted.reserve(lootTable.Loots().size());
  for (const LootTableData* row : lootTable.Loots()) {
    if (!row->Enabled() || !row->Levels().Include(levels.player, levels.encounter)) continue;
    (row->IsFixed() ? Fixed : Weighted).push_back(row);
  }
}

void GiveLoot(const LootTableData& row, GameRandom& random, LootList& loot) {
  // Leaves before a quantity is calculated, so a row without an item doesn't touch the random
  // source.
  if (!row.Item()) return;
  const int quantity = row.GetCalculatedQuantity(random);
  if (quantity > 0) loot.AddItem(row.Item(), quantity);
}

}  // namespace Game
