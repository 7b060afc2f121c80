/*
 * Holds the tables on encounters, module types and base defences, and declares the look-ups in
 * them. The table pointers are public, so that the load can set them from outside, and start as
 * null. Results that are Rows follow later changes to the rows, while GetEncountersType returns a
 * list that is fixed at the call.
 */
#pragma once

#include "engine/base/ordered_map.h"
#include "game/data/enumerations/biome_type.h"
#include "game/data/enumerations/encounter_enumerations.h"
#include "game/data/enumerations/rarity.h"
#include "game/data/rows.h"
#include "game/data/tables/data_part.h"

namespace Game {

// Declarations are enough here, as the header uses these classes only through pointers, references
// and template arguments; the source file includes the records whose members it reads.
class BaseDefenseData;
class BaseDefenseEnemyData;
class BaseDefenseWaveData;
class EncounterData;
class EncounterDeltaLevelConfig;
class EncounterDifficultyRarity;
class EncounterSpawnableEntityData;
class EncounterTypeData;
class LootChestDefaultSlot;
class MapDifficultyData;
class NbGeneralDifficulty;
class ResourceList;

// Encounters and what they are made of, raids on the base among them.
class EncounterTables : public DataPart {
 public:
  using DataPart::DataPart;

  Table<EncounterData>* encounterData = nullptr;
  // One ID may have several rows, which GetEncountersType tells apart by rarity and biome.
  Table<EncounterSpawnableEntityData>* encounterSpawnableEntities = nullptr;
  Table<EncounterTypeData>* moduleTypeData = nullptr;  // of all biomes
  Table<MapDifficultyData>* mapDifficultyData = nullptr;
  Table<NbGeneralDifficulty>* mapNbDifficultyData = nullptr;
  // Rarity, module difficulty and explore cost are all read from the enabled row of an encounter
  // level.
  Table<EncounterDifficultyRarity>* encounterDifficultyRaritiesData = nullptr;
  // GetEncounterDeltaLevelConfig falls back on the first and last rows as the extremes, so it
  // depends on this order.
  Table<EncounterDeltaLevelConfig>* encounterDeltaLevelConfigs = nullptr;  // the smallest delta first
  Table<LootChestDefaultSlot>* LootChestDefaultSlot = nullptr;
  Table<BaseDefenseData>* baseDefenseListData = nullptr;
  Table<BaseDefenseEnemyData>* baseDefenseEnemyData = nullptr;
  Engine::OrderedMap<std::string, Table<BaseDefenseWaveData>*> allWaves;  // by base defence, without empty tables

  int GetLootChestDefaultSlotCapacity() const;

  EncounterData* GetEncounter(std::string_view id) const;       // a disabled one too
  Rows<EncounterData> GetEncounters(bool force = false) const;  // with the disabled ones, if forced
  Rows<EncounterData> GetEncountersForLevel(int level) const;
  Rows<EncounterData> GetEncountersForRegion(const std::string& regionID, int level) const;
  Rows<EncounterSpawnableEntityData> GetEncountersSpawnableEntitiesData() const;
  std::vector<EncounterSpawnableEntityData*> GetEncountersType(std::string_view id, BiomeType biome,
                                                               Rarity rarity) const;
  bool HasEncounterType(std::string_view id) const;
  EncounterTypeData* GetModuleType(std::string_view id) const;
  bool HasModuleType(std::string_view id) const;
  Rows<EncounterTypeData> GetModulesTypeData() const;
  Rows<MapDifficultyData> GetEncounterDifficultyData() const;
  Rows<NbGeneralDifficulty> GetEncounterNbDifficultyData() const;
  // A level without an enabled row gives Rarity::None and an error in the log.
  Rarity GetEncounterRarityByEncounterLevel(int encounterLevel) const;
  EncounterDifficulty GetModuleDifficultyByEncounterLevel(int encounterLevel) const;
  const ResourceList& GetExploreCost(int encounterLevel) const;
  // With an empty table the result is a default-constructed config, so there is always something
  // to refer to.
  const EncounterDeltaLevelConfig& GetEncounterDeltaLevelConfig(int delta) const;
  const Table<BaseDefenseData>& GetBaseDefenseListData() const;
  // Null for an identifier that has no entry in allWaves.
  const Table<BaseDefenseWaveData>* GetBaseDefenseWaves(const std::string& baseDefenseID) const;
  std::string GetBaseDefenseEnemyPrefab(const std::string& id) const;
};

}  // namespace Game
