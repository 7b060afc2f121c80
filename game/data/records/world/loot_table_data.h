#pragma once

#include "game/data/enumerations/biome_type.h"
#include "game/data/item_contracts.h"

namespace Game {

class GameRandom;

// The rows from which everything is drawn that the player gets by chance. See LootTable for how.

class DrawLootTableData : public OverridableData {
 public:
  int MinimumQuantity() const { return minimumQuantity_; }
  int MaximumQuantity() const { return maximumQuantity_; }
  // Below the maximum, unless the two are equal.
  int GetCalculatedQuantity(GameRandom& random) const;
  int Weight() const { return weight_; }

  static void Describe(Engine::ClassDescription<DrawLootTableData>& about);

 private:
  int minimumQuantity_ = 0;
  int maximumQuantity_ = 0;
  int weight_ = 0;
};

// For whom a row counts and in which encounters. All ends are included.
struct LootLevels {
  int MinimumPlayerLevel = 0;
  int MaximumPlayerLevel = 0;
  int MinEncounterLevel = 0;
  int MaxEncounterLevel = 0;

  bool IncludePlayer(int level) const { return MinimumPlayerLevel <= level && level <= MaximumPlayerLevel; }
  // An encounter level of -1 stands for any.
  bool Include(int playerLevel, int encounterLevel) const {
    return IncludePlayer(playerLevel) &&
           (encounterLevel == -1 || (MinEncounterLevel <= encounterLevel && encounterLevel <= MaxEncounterLevel));
  }

  static void Describe(Engine::ClassDescription<LootLevels>& about);
};

// Leads from a reward to a loot table. All rows with one MetaID form a meta loot table. A row's quantity is how often
// its loot table is drawn from.
class MetaLootTableData : public DrawLootTableData {
 public:
  const std::string& MetaID() const { return metaID_; }
  const std::string& TableID() const { return tableID_; }  // of a loot table, or of another meta loot table
  const LootLevels& Levels() const { return levels_; }
  int Guaranteed() const { return guaranteed_; }  // at which opening the row is forced; 0 for never

  bool IsFixed() const { return Weight() < 0; }

  static void Describe(Engine::ClassDescription<MetaLootTableData>& about);

 private:
  std::string metaID_;
  std::string tableID_;
  LootLevels levels_{.MinimumPlayerLevel = 1, .MaximumPlayerLevel = 99, .MaxEncounterLevel = 99};
  int guaranteed_ = 0;
};

// An item that can be drawn. All rows with one ID form a loot table.
class LootTableData : public DrawLootTableData {
 public:
  ILootableItem* Item() const { return item_; }
  int RollID() const { return rollID_; }  // tells rows of one item apart
  const LootLevels& Levels() const { return levels_; }
  int Guaranteed() const { return guaranteed_; }                         // for gachas
  int GuaranteedReset() const { return guaranteedReset_; }               // for gachas
  const std::string& RewardOverride() const { return rewardOverride_; }  // of a quest that asks for the item

  bool IsFixed() const { return Weight() < 0; }  // given at every drawing from the table

  static void Describe(Engine::ClassDescription<LootTableData>& about);

 private:
  ILootableItem* item_ = nullptr;
  int rollID_ = 0;
  LootLevels levels_;
  int guaranteed_ = 0;
  int guaranteedReset_ = 0;
  std::string rewardOverride_;
};

// Something that a spawner in a level can place. All rows with one ID form a population.
class LootTableSpawnerData : public DrawLootTableData {
 public:
  const std::string& SpawnerID() const { return spawnerID_; }
  const std::string& EncounterSpawnableEntityID() const { return encounterSpawnableEntityID_; }
  BiomeType Biome() const { return biome_; }
  int MinPlayerLevel() const { return minPlayerLevel_; }
  int MaxPlayerLevel() const { return maxPlayerLevel_; }
  int MinEncounterDifficulty() const { return minEncounterDifficulty_; }  // a level
  int MaxEncounterDifficulty() const { return maxEncounterDifficulty_; }  // a level
  int MinGuaranteed() const { return minGuaranteed_; }                    // placed before any other
  int MaxGuaranteed() const { return maxGuaranteed_; }  // the most that one drawing places; 0 for no limit

  std::string GetDebugInfo() const;

  static void Describe(Engine::ClassDescription<LootTableSpawnerData>& about);

 private:
  std::string spawnerID_;
  std::string encounterSpawnableEntityID_;
  BiomeType biome_ = BiomeType::Any;
  int minPlayerLevel_ = 0;
  int maxPlayerLevel_ = 0;
  int minEncounterDifficulty_ = 0;
  int maxEncounterDifficulty_ = 0;
  int minGuaranteed_ = 0;
  int maxGuaranteed_ = 0;
};

}  // namespace Game
