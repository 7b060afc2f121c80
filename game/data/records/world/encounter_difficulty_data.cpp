/*
 * Describes to reflection the rows of the tables that grade encounters by difficulty, level and
 * distance. The classes work alike: a static object registers the class under its name, and
 * Describe first names the base that the rows share and then pairs each private field with its
 * column name. The rows have getters but no setters, so a new column needs its field, its getter
 * and an entry here.
 */
#include "game/data/records/world/encounter_difficulty_data.h"

#include "engine/reflect/description.h"

namespace Game {

// A further row type needs such an object beside its Describe method, since this is where the
// class gets its registered name.
static const Engine::Described<MapDifficultyData> mapDifficultyData("Game.MapDifficultyData");
static const Engine::Described<NbGeneralDifficulty> nbGeneralDifficulty("Game.NbGeneralDifficulty");
static const Engine::Described<EncounterDeltaLevelConfig> encounterDeltaLevelConfig("Game.EncounterDeltaLevelConfig");
static const Engine::Described<EncounterDifficultyRarity> encounterDifficultyRarity("Game.EncounterDifficultyRarity");
static const Engine::Described<EncounterLevelByDistance> encounterLevelByDistance("Game.EncounterLevelByDistance");
static const Engine::Described<EncounterLevelGeneration> encounterLevelGeneration("Game.EncounterLevelGeneration");

void MapDifficultyData::Describe(Engine::ClassDescription<MapDifficultyData>& about) {
  // Describe is a member of the class, which is why it may take the addresses of private fields.
  about.Base<OverridableData>()
      .Field<&MapDifficultyData::mapDifficulty_>("MapDifficulty")
      .Field<&MapDifficultyData::name_>("Name")
      .Field<&MapDifficultyData::nbModule_>("NbModule")
      .Field<&MapDifficultyData::nbModuleEachType_>("NbModuleEachType")
      .Field<&MapDifficultyData::encounterPopulation_>("EncounterPopulation")
      .Field<&MapDifficultyData::landmarkPopulation_>("LandmarkPopulation");
}

void NbGeneralDifficulty::Describe(Engine::ClassDescription<NbGeneralDifficulty>& about) {
  about.Base<OverridableData>().Field<&NbGeneralDifficulty::nbDifficulty_>("NbDifficulty");
}

void EncounterDeltaLevelConfig::Describe(Engine::ClassDescription<EncounterDeltaLevelConfig>& about) {
  // Delta is a difference, not a level: an encounter of level 12 has a delta of 2 for a player of
  // level 10.
  about.Base<OverridableData>()
      .Field<&EncounterDeltaLevelConfig::delta_>("Delta")
      .Field<&EncounterDeltaLevelConfig::color_>("Color")
      .Field<&EncounterDeltaLevelConfig::difficulty_>("Difficulty");
}

void EncounterDifficultyRarity::Describe(Engine::ClassDescription<EncounterDifficultyRarity>& about) {
  // Cost is the usual price of exploring at this level; an encounter with an OverrideExploreEntry
  // replaces it.
  about.Base<OverridableData>()
      .Field<&EncounterDifficultyRarity::encounterLevel_>("EncounterLevel")
      .Field<&EncounterDifficultyRarity::moduleDifficulty_>("ModuleDifficulty")
      .Field<&EncounterDifficultyRarity::rarity_>("Rarity")
      .Field<&EncounterDifficultyRarity::cost_>("Cost");
}

void EncounterLevelByDistance::Describe(Engine::ClassDescription<EncounterLevelByDistance>& about) {
  // Both deltas count from the player's level: with -1 and 2, a player of level 10 would get
  // encounters of levels 9 to 12.
  about.Base<OverridableData>()
      .Field<&EncounterLevelByDistance::distance_>("Distance")
      .Field<&EncounterLevelByDistance::minLevelDelta_>("MinLevelDelta")
      .Field<&EncounterLevelByDistance::maxLevelDelta_>("MaxLevelDelta");
}

void EncounterLevelGeneration::Describe(Engine::ClassDescription<EncounterLevelGeneration>& about) {
  // MinLevel and MaxLevel are levels themselves, not differences as in EncounterLevelByDistance.
  about.Base<OverridableData>()
      .Field<&EncounterLevelGeneration::playerLevel_>("PlayerLevel")
      .Field<&EncounterLevelGeneration::minLevel_>("MinLevel")
      .Field<&EncounterLevelGeneration::maxLevel_>("MaxLevel");
}

}  // namespace Game
