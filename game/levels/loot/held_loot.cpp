/*
 * Draws the loot of a named table and writes a finished draw out as text for developers, with no
 * state kept between calls.
 */
#include "game/levels/loot/held_loot.h"

#include <set>

#include "engine/base/text.h"
#include "game/data/meta_data_manager_component.h"
#include "game/items/loot/loot_tables.h"

namespace Game {

EntityLoot DrawLootOfTable(const std::string& lootTable) {
  // A table that isn't found gives an empty list without rows, so the caller has a value to hold
  // either way.
  const auto group = MetaData().Loot.LoadLootTable(lootTable);
  return {group ? MetaData().Loot.DrawFromLootTables(*group) : LootList(), {}};
}

std::string ToDebugLines(const EntityLoot& loot) {
  std::string lines;
  std::set<std::string> told;
  for (const MetaLootTableData* row : loot.MetaLootTableDatas) {
    // insert succeeds only for a MetaID not yet in the set, so a row that was drawn several times
    // is told once.
    if (told.insert(row->MetaID()).second) {
      lines += Engine::Format("\nMetaID: {0}\nTableID: {1}", row->MetaID(), row->TableID());
    }
  }
  if (!loot.Loot.empty()) lines += "\nLootList:";
  for (const auto& [item, quantity] : loot.Loot) {
    lines += Engine::Format("\nItem: {0} Quantity: {1} Rarity: {2}", item->ID(), quantity, item->Rarity());
  }
  return lines;
}

}  // namespace Game
