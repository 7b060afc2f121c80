#pragma once

#include <memory>
#include <vector>

#include "game/data/values/loot_list.h"
#include "game/items/loot/reward_data.h"

namespace Game {

class LootTableData;
class MetaLootTableData;

// Rows that are drawn from together: each drawing gives the fixed ones, and so many others by their weights.
// It has the rows of every level; a drawing passes over those that aren't for the player.
class LootTable {
 public:
  LootTable(int numberOfDraws, const MetaLootTableData& chosenBy, std::vector<LootTableData*> loots)
      : numberOfDraws_(numberOfDraws), chosenBy_(&chosenBy), loots_(std::move(loots)) {}

  int NumberOfDraws() const { return numberOfDraws_; }
  const Game::MetaLootTableData& MetaLootTableData() const { return *chosenBy_; }  // the row that led here
  const std::vector<LootTableData*>& Loots() const { return loots_; }

  // For a player of that level.
  RewardPreview GetRewards(int level) const;

 private:
  int numberOfDraws_;
  const Game::MetaLootTableData* chosenBy_;
  std::vector<LootTableData*> loots_;
};

// The loot tables that a reward's identifier stands for. A gacha's group draws and previews in a way of its own.
class LootTableGroup {
 public:
  virtual ~LootTableGroup() = default;

  const std::vector<LootTable>& LootTables() const { return lootTables_; }
  void Add(LootTable lootTable) { lootTables_.push_back(std::move(lootTable)); }
  void Insert(const LootTableGroup& other);

  // Each item once in a list.
  virtual RewardPreview GetPreviewRewards(int level) const;
  // See LootTables::DrawFromLootTables.
  virtual LootList GetRewards(int level, int encounterLevel) const;

 private:
  std::vector<LootTable> lootTables_;
};

}  // namespace Game
