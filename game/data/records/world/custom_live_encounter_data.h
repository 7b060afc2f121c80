#pragma once

#include <memory>

#include "engine/base/vectors.h"
#include "game/data/enumerations/encounter_enumerations.h"
#include "game/data/records/world/encounter_data.h"
#include "game/data/records/world/encounter_type_data.h"

namespace Game {

// An encounter that a live event brings along: the events document describes the scene and what is to be placed in it.
// Converted into records, it is played like any other.
struct CustomLiveEncounterData {
  // A chest that gives loot from another table than its own.
  struct ChestLootOverride {
    std::string Name;  // of the chest's object, anywhere below the placed one
    std::string LootTable;

    static void Describe(Engine::ClassDescription<ChestLootOverride>& about);
  };

  struct ModuleInfo {
    std::string ID;
    std::string Template;
    std::string EncounterPopulation;  // of enemies
    std::string ContainerPopulation;
    std::string RarityContainerPopulation;
    std::string HarvestablePopulation;
    std::string SpawnerLootOverrides;  // "GateSpawner=BanditLoot,CaveSpawner=WolfLoot"
    Engine::Vector3 Position{0, 0, 0};
    std::vector<ChestLootOverride> LootOverrides;

    std::unique_ptr<EncounterTypeData> ConvertToData() const;
    // The loot table for what that spawner places; empty when it keeps its own.
    std::string GetEncounterLootOverride(std::string_view encounterSpawnerID) const;

    static void Describe(Engine::ClassDescription<ModuleInfo>& about);
  };

  // Something that is placed beside the modules. It can be a chest itself.
  struct MiscObject {
    std::string Name;
    std::string Template;
    Engine::Vector3 Position{0, 0, 0};
    std::vector<ChestLootOverride> LootOverrides;

    static void Describe(Engine::ClassDescription<MiscObject>& about);
  };

  // How many enemies of a subcategory may appear in one run of the level.
  struct SpawnLimit {
    CategoryData* SubCategoryType;
    int MaxCount;
  };

  std::string SceneToLoad;
  std::string ShellToLoad;
  std::string Size;
  std::string RegionID;
  std::string POI;
  std::string Name;         // a localisation key
  std::string Description;  // a localisation key
  std::string EncounterType;
  std::string PanelBannerImage;  // the event's panel downloads both pictures
  std::string PanelEncounterImage;
  std::string EncounterIcon;
  std::vector<std::string> SceneWeathers;
  std::string FootStepWeathers;
  std::string SpawnPrefab;
  EncounterDifficulty Difficulty = EncounterDifficulty::none;
  std::string SpawnLimits;  // "Zombie_Runner_5,Witch_1"
  std::vector<ModuleInfo> Modules;
  std::vector<MiscObject> MiscObjects;

  // The caller names the record after the event.
  std::unique_ptr<EncounterData> ConvertToData() const;
  const ModuleInfo* GetModule(std::string_view id) const;
  std::vector<SpawnLimit> GetGlobalSpawnLimits() const;

  static void Describe(Engine::ClassDescription<CustomLiveEncounterData>& about);
};

}  // namespace Game
