/*
 * Checks the links between encounters, map difficulties, modules and regions in both directions.
 * The first test starts at an encounter and a level, finds the map row and counts the modules that
 * it may ask for. The second starts at the levels that the regions offer, gathers what can be met
 * there and looks for modules and rarity containers that are left over. FindMap serves both,
 * turning an encounter level into a difficulty and joining it with the shell.
 */
#include <map>
#include <set>

#include "game/data/records/world/encounter_data.h"
#include "game/data/records/world/encounter_difficulty_data.h"
#include "game/data/records/world/encounter_spawnable_entity_data.h"
#include "game/data/records/world/encounter_type_data.h"
#include "game/data/records/world/loot_table_data.h"
#include "game/data/records/world/map_region_data.h"
#include "game/data/records/world/world_map_data.h"
#include "game/data/rows.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "shipped_tables.h"

namespace Game {
namespace {

class ShippedEncounters : public ShippedTables {
 protected:
  // A level's modules are counted by its shell and difficulty.
  void ExpectToBeBuilt(const EncounterData& encounter, int level) {
    // The assertion must come before the two calls below, which dereference the row.
    const MapDifficultyData* map = FindMap(encounter, level);
    ASSERT_TRUE(map) << encounter << "MapDifficultyData has no row for its shell at encounter level " << level;
    ExpectModules(*map, EncounterSpawnType::Encounter, encounter.Biome(), map->EncounterPopulation());
    ExpectModules(*map, EncounterSpawnType::Landmark, encounter.Biome(), map->LandmarkPopulation());
  }

  // At which levels a player comes to the places of a biome, again and again.
  std::map<const EncounterData*, std::set<int>> LevelsOfPlaces() const {
    // The region is kept by biome, so that an encounter without a known region of its own borrows
    // that of its biome. Where several encounters of a biome name regions, the last one counts. A
    // biome with fixed or random encounters needs at least one that names a known region.
    std::map<BiomeType, const MapRegionData*> regions;
    for (const EncounterData* encounter : Data().Encounters.GetEncounters()) {
      if (const auto* region = Data().WorldMap.GetRegionData(encounter->RegionID()))
        regions[encounter->Biome()] = region;
    }
    std::map<const EncounterData*, std::set<int>> levels;
    for (const EncounterData* encounter : Data().Encounters.GetEncounters()) {
      const MapRegionData* region = regions[encounter->Biome()];
      const bool isFixed = encounter->EncounterGeneration() == EncounterGenerationType::fixedEncounter;
      if (!isFixed && encounter->EncounterGeneration() != EncounterGenerationType::randomEncounter) continue;
      // Fixed encounters may run ahead of their region, though not past the highest headquarters
      // level. With a region from 8 to 10, a lead of 2 and a highest level of 11, most is 11 and
      // the levels are 8 to 11.
      const int lead = isFixed ? Data().WorldMap.WorldMapTravelData->FixedEncounterLevelLead() : 0;
      const int most = std::min(region->MaxEncounterLevel() + lead, HighestHQLevel());
      for (int level = region->MinEncounterLevel(); level <= most; ++level) levels[encounter].insert(level);
    }
    return levels;
  }
  // Null when no row has both this shell and the difficulty of the level; the callers decide
  // whether that is a failure.
  const MapDifficultyData* FindMap(const EncounterData& encounter, int level) const {
    const EncounterDifficulty difficulty = Data().Encounters.GetModuleDifficultyByEncounterLevel(level);
    return FindRow(Data().Encounters.mapDifficultyData, [&](const MapDifficultyData& row) {
      return row.MapDifficulty() == difficulty && row.Name() == encounter.ShellToLoad();
    });
  }

 private:
  void ExpectModules(const MapDifficultyData& map, EncounterSpawnType type, BiomeType biome,
                     const MinMaxIntList& counts) {
    // The upper bound is what must be covered: an entry with a Max of 3 needs three rows that
    // agree in type, biome and difficulty, whatever its lower bound.
    for (const auto& [name, count] : counts) {
      const auto difficulty = Engine::ParseEnumeration<EncounterDifficulty>(name);
      ASSERT_TRUE(difficulty) << map << name << " is no difficulty";
      const auto modules = FindRows(Data().Encounters.moduleTypeData, [&](const EncounterTypeData& module) {
        return module.Type() == type && module.Biome() == biome && module.Difficulty() == difficulty;
      });
      EXPECT_GE(static_cast<int>(modules.size()), count.Max)
          << map << "there are too few modules of difficulty " << name << " and " << Engine::ToText(biome);
    }
  }
};

TEST_F(ShippedEncounters, HaveTheModulesThatTheirLevelsAreMadeOf) {
  for (const EncounterData* encounter : Data().Encounters.GetEncounters()) {
    // Without a shell there is no map row to look for.
    if (encounter->ShellToLoad().empty()) continue;
    for (const int level : EncounterLevels()) {
      // Both bounds belong to the range: with 3 and 5, levels 3, 4 and 5 are tried.
      if (encounter->MinimumPlayerLevel() <= level && level <= encounter->MaximumPlayerLevel()) {
        ExpectToBeBuilt(*encounter, level);
      }
    }
  }
}

TEST_F(ShippedEncounters, LeadToEveryModuleAndEveryStrongbox) {
  // Difficulties are kept as text because the populations are keyed by their names; the
  // enumeration of a module is turned into text for the comparison below.
  std::set<std::tuple<BiomeType, EncounterSpawnType, std::string>> modules;
  std::set<int> levels;
  for (const auto& [encounter, levelsOfPlace] : LevelsOfPlaces()) {
    // Levels of all places go into one set, which the containers below are tested against without
    // regard to biome.
    levels.insert(levelsOfPlace.begin(), levelsOfPlace.end());
    for (const int level : levelsOfPlace) {
      const MapDifficultyData* map = FindMap(*encounter, level);
      if (!map) continue;
      for (const auto& [difficulty, count] : map->EncounterPopulation()) {
        modules.emplace(encounter->Biome(), EncounterSpawnType::Encounter, difficulty);
      }
      for (const auto& [difficulty, count] : map->LandmarkPopulation()) {
        modules.emplace(encounter->Biome(), EncounterSpawnType::Landmark, difficulty);
      }
    }
  }
  for (const EncounterTypeData* module : Data().Encounters.GetModulesTypeData()) {
    // The set holds encounters and landmarks alone, so a filler module could not be found in it.
    if (module->Type() == EncounterSpawnType::Filler) continue;
    EXPECT_TRUE(modules.contains({module->Biome(), module->Type(), Engine::ToText(module->Difficulty())}))
        << *module << "nobody ever meets it";
  }
  for (const EncounterSpawnableEntityData* entity : Data().Encounters.GetEncountersSpawnableEntitiesData()) {
    if (entity->Category() != EncounterSpawnCategory::rarityContainer) continue;
    // The host's level decides whether it stands there, that of a guest what he finds in it.
    const auto mayStand = [&](const LootTableSpawnerData* row) {
      return row->EncounterSpawnableEntityID() == entity->ID() && std::ranges::any_of(levels, [&](int level) {
               return row->MinEncounterDifficulty() <= level && level <= row->MaxEncounterDifficulty();
             });
    };
    const auto isForFinderOf = [&](int level) {
      return Data().Encounters.GetEncounterRarityByEncounterLevel(level) == entity->Rarity();
    };
    // The two questions may be answered by different levels, as host and guest differ. A host of
    // level 5 fits a row from 4 to 6, while a guest of level 9 may be the one whose rarity
    // matches.
    EXPECT_TRUE(std::ranges::any_of(Data().Database.GetObjectsOfType<LootTableSpawnerData>(), mayStand) &&
                std::ranges::any_of(levels, isForFinderOf))
        << *entity << entity->LootTable() << " is never found";
  }
}

}  // namespace
}  // namespace Game
