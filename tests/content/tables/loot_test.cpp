#include <set>

#include "game/data/records/encounter_data.h"
#include "game/data/records/encounter_difficulty_data.h"
#include "game/data/records/encounter_spawnable_entity_data.h"
#include "game/data/records/encounter_type_data.h"
#include "game/data/records/loot_table_data.h"
#include "game/data/records/map_region_data.h"
#include "game/data/rows.h"
#include "game/items/loot/loot_table_group.h"
#include "game/items/loot/loot_table_spawner.h"
#include "shipped_tables.h"

namespace Game {
namespace {

class ShippedLoot : public ShippedTables {
 protected:
  // Levels that an encounter can have.
  std::vector<int> EncounterLevels() const {
    std::vector<int> levels;
    for (const EncounterDifficultyRarity* row : *Data().encounterDifficultyRaritiesData) {
      levels.push_back(row->EncounterLevel());
    }
    return levels;
  }

  // The spawners of a kind are called alike in all modules, so every population of that kind must know all of them.
  std::set<std::string> SpawnersOfKind(const std::string& population) const {
    std::set<std::string> spawners;
    for (const TableBase* table : Data().Database.FindTablesOf(typeid(LootTableSpawnerData))) {
      const auto& rows = dynamic_cast<const Table<LootTableSpawnerData>&>(*table);
      if (!FindByID(&rows, population)) continue;
      for (const LootTableSpawnerData* row : rows) spawners.insert(row->SpawnerID());
    }
    return spawners;
  }

  void ExpectToFill(const EncounterTypeData& module, const std::string& population, const std::string& spawner,
                    int level) {
    const LootTableSpawner* places = Data().GetLootTableSpawner(population, spawner);
    const auto drawn = places ? places->Draw(module.Biome(), 1, level, 4) : std::vector<LootTableSpawnerData*>();
    EXPECT_EQ(drawn.size(), 4u) << module << population << " doesn't fill the spawner " << spawner
                                << " in encounters of level " << level;
    const bool isRarityContainer = population == module.RarityContainerPopulation();
    const Rarity rarity = isRarityContainer ? Data().GetEncounterRarityByEncounterLevel(level) : Rarity::None;
    for (const LootTableSpawnerData* row : drawn) {
      const std::string& entity = row->EncounterSpawnableEntityID();
      if (!Data().GetEncountersType(entity, module.Biome(), rarity).empty() || !reported_.insert(entity).second)
        continue;
      ADD_FAILURE() << *row << "there is no " << entity << " for " << module.ID() << " and encounters of level "
                    << level;
    }
  }

 private:
  std::set<std::string> reported_;
};

TEST_F(ShippedLoot, IsNeverEmptyHanded) {
  for (const MetaLootTableData* meta : *Data().MetaLootTableDatas) {
    for (int hqLevel = 1; hqLevel <= HighestHQLevel(); ++hqLevel) {
      for (const int level : EncounterLevels()) {
        const auto group = Data().LoadLootTable(meta->MetaID(), hqLevel, level);
        bool givesSomething = false;
        for (const LootTable& table : group->LootTables()) {
          for (const LootTableData* row : table.Loots()) {
            givesSomething |= row->Item() && row->Weight() != 0 && row->MaximumQuantity() > 0 &&
                              row->Levels().Include(hqLevel, level);
          }
        }
        EXPECT_TRUE(givesSomething) << *meta << "it gives nothing at headquarters level " << hqLevel
                                    << " in an encounter of level " << level;
      }
    }
  }
  for (const LootTableData* row : *Data().LootTableDatas) {
    EXPECT_LE(row->MinimumQuantity(), row->MaximumQuantity())
        << *row << "in the row of " << (row->Item() ? row->Item()->ID() : "no item");
  }
}

TEST_F(ShippedLoot, StandsAtEverySpawner) {
  for (const EncounterTypeData* module : Data().GetModulesTypeData()) {
    for (const std::string& population : PopulationsOf(*module)) {
      for (const std::string& spawner : SpawnersOfKind(population)) {
        for (const int level : EncounterLevels()) ExpectToFill(*module, population, spawner, level);
      }
    }
  }
}

// A level's modules come from the row of its shell and difficulty.
TEST_F(ShippedLoot, LiesInLevelsThatCanBeBuilt) {
  for (const EncounterData* encounter : Data().GetEncounters()) {
    if (encounter->ShellToLoad().empty()) continue;
    for (const int level : EncounterLevels()) {
      if (level < encounter->MinimumPlayerLevel() || level > encounter->MaximumPlayerLevel()) continue;
      const EncounterDifficulty difficulty = Data().GetModuleDifficultyByEncounterLevel(level);
      const MapDifficultyData* map = FindRow(Data().mapDifficultyData, [&](const MapDifficultyData& row) {
        return row.MapDifficulty() == difficulty && row.Name() == encounter->ShellToLoad();
      });
      ASSERT_TRUE(map) << *encounter << "MapDifficultyData has no row for " << encounter->ShellToLoad()
                       << " at encounter level " << level;
      for (const auto& [type, counts] : {std::pair(EncounterSpawnType::Encounter, map->EncounterPopulation()),
                                         std::pair(EncounterSpawnType::Landmark, map->LandmarkPopulation())}) {
        for (const auto& [name, count] : counts) {
          const auto wanted = Engine::NamesOf<EncounterDifficulty>().ValueOf(name);
          ASSERT_TRUE(wanted) << *map << name << " is no difficulty";
          const auto modules = FindRows(Data().moduleTypeData, [&](const EncounterTypeData& module) {
            return module.Type() == type && module.Biome() == encounter->Biome() &&
                   module.Difficulty() == static_cast<EncounterDifficulty>(*wanted);
          });
          EXPECT_GE(static_cast<int>(modules.size()), count.Max)
              << *map << "the biome of " << encounter->ID() << " has too few modules of difficulty " << name;
        }
      }
    }
  }
}

}  // namespace
}  // namespace Game
