/*
 * Previews the chances of loot tables and hands real draws to the loot tables of MetaData. A
 * preview goes by the player's level, not the encounter's, and merges the tables of a group.
 */
#include "game/items/loot/loot_table_group.h"

#include "game/data/meta_data_manager_component.h"
#include "game/items/loot/loot_tables.h"

namespace Game {

// The total must be complete before shares are taken: weights 30 and 10 give 0.75 and 0.25. Fixed
// rows stay out of it and are listed apart with a chance of 1.
RewardPreview LootTable::GetRewards(int level) const {
  int total = 0;
  for (const LootTableData* loot : loots_) {
    if (loot->Levels().IncludePlayer(level) && !loot->IsFixed()) total += loot->Weight();
  }
  RewardPreview preview;
  for (const LootTableData* loot : loots_) {
    if (!loot->Levels().IncludePlayer(level)) continue;
    if (loot->IsFixed()) {
      preview.Second.emplace_back(*loot, 1.0f);
    } else if (loot->Weight() > 0) {
      preview.First.emplace_back(*loot, static_cast<float>(loot->Weight()) / static_cast<float>(total));
    }
  }
  return preview;
}

void LootTableGroup::Insert(const LootTableGroup& other) {
  const std::vector<LootTable> added = other.lootTables_;  // a group may be added to itself
  lootTables_.insert(lootTables_.end(), added.begin(), added.end());
}

RewardPreview LootTableGroup::GetPreviewRewards(int level) const {
  RewardPreview preview;
  for (const LootTable& lootTable : lootTables_) preview.Merge(lootTable.GetRewards(level));
  return preview;
}

LootList LootTableGroup::GetRewards(int level, int encounterLevel) const {
  return MetaData().Loot.DrawFromLootTables(*this, level, encounterLevel);
}

}  // namespace Game
