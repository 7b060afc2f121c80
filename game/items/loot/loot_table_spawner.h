#pragma once

#include <string>
#include <vector>

#include "game/data/records/world/loot_table_data.h"

namespace Game {

// What one spawner of a population can place in a level.
class LootTableSpawner {
 public:
  explicit LootTableSpawner(LootTableSpawnerData& data) : rows_{&data} {}
  void Add(LootTableSpawnerData& data) { rows_.push_back(&data); }

  std::string ID() const;  // of the population
  std::string SpawnerID() const;
  std::string GetDebugInfo() const;

  // Up to so many entries: guaranteed rows first, then the others in turn. A row can come more than once. Only rows for
  // Any biome fit when that is asked for.
  std::vector<LootTableSpawnerData*> Draw(BiomeType biome, int playerLevel, int encounterLevel,
                                          int numberOfDraws) const;
  LootTableSpawnerData* Draw(BiomeType biome, int playerLevel, int encounterLevel) const;

 private:
  std::vector<LootTableSpawnerData*> FittingRows(BiomeType biome, int playerLevel, int encounterLevel) const;
  static void FillUp(std::vector<LootTableSpawnerData*>& drawn, size_t wanted, std::vector<LootTableSpawnerData*> rows);

  std::vector<LootTableSpawnerData*> rows_;
};

}  // namespace Game
