#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/scene/component.h"
#include "game/data/database.h"
#include "game/data/records/category_data.h"

namespace Game {

class BackPackData;
class BaseDefenseData;
class BaseDefenseEnemyData;
class BaseDefenseWaveData;
class BuildingLimit;
class CategoryDefinitionData;
class CharacterData;
class DialogLineData;
class DialogsTables;
class EmojiData;
class EncounterData;
class EncounterDeltaLevelConfig;
class EncounterDifficultyRarity;
class EncounterSpawnableEntityData;
class EncounterTypeData;
class FactionData;
class FakePlayerConfigData;
class FakePlayerData;
class GachaData;
class GachaItemLevelData;
class GameplayDamageData;
class GameplayEffectData;
class GameplayEventData;
class GearData;
class GearVariantData;
class HomebaseItemData;
class InitialSceneData;
class LevelDifferenceModifierData;
class LootChestDefaultSlot;
class LootTableData;
class MapDifficultyData;
class MapRegionData;
class MetaLootTableData;
class MinimapData;
class NbGeneralDifficulty;
class OutlineData;
class PerkData;
class PlayerData;
class QuestData;
class RarityConstantData;
class RarityData;
class RecycleData;
class RepairData;
class RequirementData;
class RequirementTypeData;
class ResearchData;
class ResourceCost;
class ResourceData;
class SFXUIData;
class SpeechCueData;
class StorageData;
class StoreInfoData;
class SystemQuestData;
class TaskData;
class TextfieldLimit;
class TimeHCCost;
class TransformationData;
class UpgradeData;
class WeaponClassData;
class WeaponData;
class WorldMapTravelData;
class WorldmapData;

// All static data of the game, and every question that is asked about it. It loads its tables over the first frames;
// before IsInitialized only the tables that have been read can be asked for. A member that isn't filled yet is null.
//
// Look-ups match identifiers exactly, visit rows in table order, and answer none on a miss unless they say otherwise.
class MetaDataManagerComponent : public Engine::Component {
 public:
  bool IsInitialized = false;
  Engine::Event<> onReady;  // once, when the load is complete
  bool _debugDataLogs = false;

  bool IsResourceLoaded() const { return resourceData != nullptr; }

  // The one category of that identifier, made when it is first asked for. None for an empty identifier.
  CategoryData* GetCategory(std::string_view id);
  CategoryData* GetExistingCategory(std::string_view id) const;

  ResourceData* GetResource(std::string_view id) const;

  Game::Database Database;
  CategoryDefinitionData* CategoryDefinitions = nullptr;
  Table<ResourceData>* resourceData = nullptr;
  Engine::OrderedMap<std::string, ResourceData*> resourceDataDictionary;
  Table<CategoryData> categoryData;  // in the order in which they were made

 private:
  std::unordered_map<std::string, std::unique_ptr<CategoryData>> categoryDataDictionary_;
};

}  // namespace Game
