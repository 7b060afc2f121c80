#pragma once

#include "game/data/enumerations/encounter_enumerations.h"
#include "game/data/enumerations/rarity.h"
#include "game/data/records/overridable_data.h"
#include "game/data/values/resource_list.h"
#include "game/data/values/typed_collections.h"

namespace Game {

// The tables that grade encounters: what a level holds at a difficulty, and how an encounter's level compares with the
// player's.

class MapDifficultyData : public OverridableData {
 public:
  EncounterDifficulty MapDifficulty() const { return mapDifficulty_; }
  const std::string& Name() const { return name_; }  // tells rows of one difficulty apart
  int NbModule() const { return nbModule_; }
  const NamedQuantityList& NbModuleEachType() const { return nbModuleEachType_; }  // how many modules of each tag
  // How many of each prop
  const MinMaxIntList& EncounterPopulation() const { return encounterPopulation_; }
  const MinMaxIntList& LandmarkPopulation() const { return landmarkPopulation_; }

  static void Describe(Engine::ClassDescription<MapDifficultyData>& about);

 private:
  EncounterDifficulty mapDifficulty_ = EncounterDifficulty::none;
  std::string name_;
  int nbModule_ = 0;
  NamedQuantityList nbModuleEachType_;
  MinMaxIntList encounterPopulation_;
  MinMaxIntList landmarkPopulation_;
};

// The number of general difficulties, in the first row of its table.
class NbGeneralDifficulty : public OverridableData {
 public:
  int NbDifficulty() const { return nbDifficulty_; }

  static void Describe(Engine::ClassDescription<NbGeneralDifficulty>& about);

 private:
  int nbDifficulty_ = 0;
};

// How an encounter shows by how many levels it lies above the player.
class EncounterDeltaLevelConfig : public OverridableData {
 public:
  int Delta() const { return delta_; }
  const std::string& Color() const { return color_; }
  EncounterDifficulty Difficulty() const { return difficulty_; }

  static void Describe(Engine::ClassDescription<EncounterDeltaLevelConfig>& about);

 private:
  int delta_ = 0;
  std::string color_;
  EncounterDifficulty difficulty_ = EncounterDifficulty::none;
};

// What follows from the level of an encounter.
class EncounterDifficultyRarity : public OverridableData {
 public:
  int EncounterLevel() const { return encounterLevel_; }
  EncounterDifficulty ModuleDifficulty() const { return moduleDifficulty_; }
  Game::Rarity Rarity() const { return rarity_; }
  const ResourceList& Cost() const { return cost_; }  // of exploring it

  static void Describe(Engine::ClassDescription<EncounterDifficultyRarity>& about);

 private:
  int encounterLevel_ = 0;
  EncounterDifficulty moduleDifficulty_ = EncounterDifficulty::none;
  Game::Rarity rarity_ = Game::Rarity::None;
  ResourceList cost_;
};

// How an encounter's level may differ from the player's at a distance from the base.
// Waiting: for designers.
class EncounterLevelByDistance : public OverridableData {
 public:
  float Distance() const { return distance_; }
  int MinLevelDelta() const { return minLevelDelta_; }
  int MaxLevelDelta() const { return maxLevelDelta_; }

  static void Describe(Engine::ClassDescription<EncounterLevelByDistance>& about);

 private:
  float distance_ = 0;
  int minLevelDelta_ = 0;
  int maxLevelDelta_ = 0;
};

// The levels of the encounters that a player of some level meets.
// Waiting: for designers.
class EncounterLevelGeneration : public OverridableData {
 public:
  int PlayerLevel() const { return playerLevel_; }
  int MinLevel() const { return minLevel_; }
  int MaxLevel() const { return maxLevel_; }

  static void Describe(Engine::ClassDescription<EncounterLevelGeneration>& about);

 private:
  int playerLevel_ = 0;
  int minLevel_ = 0;
  int maxLevel_ = 0;
};

}  // namespace Game
