/*
 * Answers questions about encounters, module types and base defences from the loaded tables.
 * Look-ups that return Rows keep their test and apply it at each walk, so their lambdas must own
 * what they capture; FindRow and FindRows run the test at once. The three questions about an
 * encounter level share FindLevel, which logs a miss, and then fall back to a neutral value.
 * Enemies of base defences are fetched through the manager's database instead of a table held
 * here.
 */
#include "game/data/tables/encounter_tables.h"

#include "engine/base/log.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/base_defense_data.h"
#include "game/data/records/characters/appearance_data.h"
#include "game/data/records/world/encounter_data.h"
#include "game/data/records/world/encounter_difficulty_data.h"
#include "game/data/records/world/encounter_spawnable_entity_data.h"
#include "game/data/records/world/encounter_type_data.h"
#include "game/data/records/world/loot_chest_default_slot.h"

namespace Game {

EncounterData* EncounterTables::GetEncounter(std::string_view id) const {
  return FindByID(encounterData, id);
}

Rows<EncounterData> EncounterTables::GetEncounters(bool force) const {
  return {encounterData, [=](const EncounterData& encounter) { return force || encounter.Enabled(); }};
}

static bool IsForLevel(const EncounterData& encounter, int level) {
  // Both ends count: a range of 5 to 10 takes in levels 5 and 10, but not 11.
  return encounter.Enabled() && encounter.MinimumPlayerLevel() <= level && level <= encounter.MaximumPlayerLevel();
}

Rows<EncounterData> EncounterTables::GetEncountersForLevel(int level) const {
  return {encounterData, [=](const EncounterData& encounter) { return IsForLevel(encounter, level); }};
}

Rows<EncounterData> EncounterTables::GetEncountersForRegion(const std::string& regionID, int level) const {
  // Capturing by copy gives the lambda a string of its own, since the caller's regionID may be
  // gone by the time the Rows are walked.
  return {encounterData, [=](const EncounterData& encounter) {
            return IsForLevel(encounter, level) && encounter.RegionID() == regionID;
          }};
}

Rows<EncounterSpawnableEntityData> EncounterTables::GetEncountersSpawnableEntitiesData() const {
  return EnabledRows(encounterSpawnableEntities);
}

std::vector<EncounterSpawnableEntityData*> EncounterTables::GetEncountersType(std::string_view id, BiomeType biome,
                                                                              Rarity rarity) const {
  // The test has run before this returns, so holding id as a mere view is enough. A biome matches
  // from both sides: a request for Any takes rows of every biome, and a row of Any fits every
  // request.
  return FindRows(encounterSpawnableEntities, [=](const EncounterSpawnableEntityData& entity) {
    return entity.Enabled() && entity.ID() == id && entity.Rarity() == rarity &&
           (biome == BiomeType::Any || entity.Biome() == biome || entity.Biome() == BiomeType::Any);
  });
}

bool EncounterTables::HasEncounterType(std::string_view id) const {
  return FindEnabledByID(encounterSpawnableEntities, id) != nullptr;
}

EncounterTypeData* EncounterTables::GetModuleType(std::string_view id) const {
  return FindEnabledByID(moduleTypeData, id);
}

bool EncounterTables::HasModuleType(std::string_view id) const {
  return GetModuleType(id) != nullptr;
}

Rows<EncounterTypeData> EncounterTables::GetModulesTypeData() const {
  return EnabledRows(moduleTypeData);
}

Rows<MapDifficultyData> EncounterTables::GetEncounterDifficultyData() const {
  return EnabledRows(mapDifficultyData);
}

Rows<NbGeneralDifficulty> EncounterTables::GetEncounterNbDifficultyData() const {
  return EnabledRows(mapNbDifficultyData);
}

static const EncounterDifficultyRarity* FindLevel(const Table<EncounterDifficultyRarity>* levels, int encounterLevel,
                                                  std::string_view messageOfMiss) {
  const EncounterDifficultyRarity* level = FindRow(levels, [=](const EncounterDifficultyRarity& row) {
    return row.Enabled() && row.EncounterLevel() == encounterLevel;
  });
  // The level fills the {0} of the caller's message, so each message needs that placeholder.
  if (!level) Engine::Log::Error(messageOfMiss, encounterLevel);
  return level;
}

Rarity EncounterTables::GetEncounterRarityByEncounterLevel(int encounterLevel) const {
  const auto* level =
      FindLevel(encounterDifficultyRaritiesData, encounterLevel, "Rarity not found for encounter level {0}");
  return level ? level->Rarity() : Rarity::None;
}

EncounterDifficulty EncounterTables::GetModuleDifficultyByEncounterLevel(int encounterLevel) const {
  const auto* level =
      FindLevel(encounterDifficultyRaritiesData, encounterLevel, "ModuleDifficulty not found for encounter level {0}");
  return level ? level->ModuleDifficulty() : EncounterDifficulty::none;
}

const ResourceList& EncounterTables::GetExploreCost(int encounterLevel) const {
  // Static, because a reference to it is returned; a local list would be gone by then.
  static const ResourceList free;
  const auto* level = FindLevel(encounterDifficultyRaritiesData, encounterLevel,
                                "Cannot find encounter difficulty rarity data for encounter level:[{0}]");
  return level ? level->Cost() : free;
}

// A difference without a row of its own counts as the smallest one, unless it is above all.
const EncounterDeltaLevelConfig& EncounterTables::GetEncounterDeltaLevelConfig(int delta) const {
  static const EncounterDeltaLevelConfig unset;
  const Table<EncounterDeltaLevelConfig>& configs = AllRows(encounterDeltaLevelConfigs);
  // The fallbacks below index the first and the last row, which an empty table doesn't have.
  if (configs.empty()) return unset;
  // Holds until a row with a larger delta turns up. With rows of -2, 0 and 3, asking for 5 finds
  // none larger and gives the row of 3, while 1 meets the 3 and gives the row of -2, as -7 does.
  bool isAboveAll = true;
  for (const EncounterDeltaLevelConfig* config : configs) {
    if (config->Delta() == delta) return *config;
    if (config->Delta() > delta) isAboveAll = false;
  }
  return isAboveAll ? *configs[configs.size() - 1] : *configs[0];
}

const Table<BaseDefenseData>& EncounterTables::GetBaseDefenseListData() const {
  return AllRows(baseDefenseListData);
}

const Table<BaseDefenseWaveData>* EncounterTables::GetBaseDefenseWaves(const std::string& baseDefenseID) const {
  return allWaves.ValueOr(baseDefenseID, nullptr);
}

std::string EncounterTables::GetBaseDefenseEnemyPrefab(const std::string& id) const {
  // An unknown id is logged and gives an empty text.
  const auto* enemy = All().Database.GetObjectAs<BaseDefenseEnemyData>(id);
  if (!enemy) Engine::Log::Error("There is no enemy called {0} for base defences", id);
  return enemy ? enemy->Prefab() : std::string();
}

int EncounterTables::GetLootChestDefaultSlotCapacity() const {
  // The member of the same name hides the class here, so the type needs Game:: in front; 6 is the
  // fallback.
  return SettingOr(LootChestDefaultSlot, &Game::LootChestDefaultSlot::Capacity, 6);
}

}  // namespace Game
