#include "game/data/records/world/encounter_data.h"
#include "game/data/records/world/encounter_difficulty_data.h"
#include "game/data/records/world/encounter_type_data.h"
#include "game/data/rows.h"
#include "game/data/tables/encounter_tables.h"
#include "shipped_tables.h"

namespace Game {
namespace {

class ShippedEncounters : public ShippedTables {
 protected:
  // A level's modules are counted by its shell and difficulty.
  void ExpectToBeBuilt(const EncounterData& encounter, int level) {
    const EncounterDifficulty difficulty = Data().Encounters.GetModuleDifficultyByEncounterLevel(level);
    const MapDifficultyData* map = FindRow(Data().Encounters.mapDifficultyData, [&](const MapDifficultyData& row) {
      return row.MapDifficulty() == difficulty && row.Name() == encounter.ShellToLoad();
    });
    ASSERT_TRUE(map) << encounter << "MapDifficultyData has no row for its shell at encounter level " << level;
    ExpectModules(*map, EncounterSpawnType::Encounter, encounter.Biome(), map->EncounterPopulation());
    ExpectModules(*map, EncounterSpawnType::Landmark, encounter.Biome(), map->LandmarkPopulation());
  }

 private:
  void ExpectModules(const MapDifficultyData& map, EncounterSpawnType type, BiomeType biome,
                     const MinMaxIntList& counts) {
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
    if (encounter->ShellToLoad().empty()) continue;
    for (const int level : EncounterLevels()) {
      if (encounter->MinimumPlayerLevel() <= level && level <= encounter->MaximumPlayerLevel()) {
        ExpectToBeBuilt(*encounter, level);
      }
    }
  }
}

}  // namespace
}  // namespace Game
