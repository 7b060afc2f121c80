/*
 * Gathers the static data of the game in one plain struct that other code reads by member. Most
 * members are pointers to tables of rows and start as null. The lists and maps held by value start
 * empty instead, so a reader tests those for a missing entry and not for null. The struct has no
 * destructor of its own, so destroying it deletes none of the tables it points to. Some tables are
 * kept in a fixed order, and code that searches them may depend on it.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/base/ordered_map.h"
#include "game/data/table.h"
#include "game/data/values/loot_list.h"
#include "game/effects/tags/gameplay_tag.h"

namespace Game {

// Declarations are enough here because the struct holds these classes only through pointers. A
// file that reads the rows must include the header of the row class itself. LootList is held by
// value and GameplayTag is the key of a map, so their headers are included above.
class BackPackData;
class BaseDefenseData;
class BaseDefenseEnemyData;
class BaseDefenseWaveData;
class BuildingLimit;
class CategoryData;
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
class MarketData;
class MenuItemData;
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
class TextfieldLimit;
class TimeHCCost;
class TransformationData;
class UpgradeData;
class UsableItemData;
class WeaponClassData;
class WeaponData;
class WorldMapTravelData;
class WorldmapData;

// The static data of the game, as the load has filled it in. A member that isn't filled yet is null.
struct MetaTables {
  // IPlayerFacts::GetStorageCapacity tests this for null and then takes the hard and the faction
  // currency from it. Before it is filled, every capacity given there is 0.
  CategoryDefinitionData* CategoryDefinitions = nullptr;  // the roles of categories, see IsCategory
  std::vector<CategoryData*> categoryData;                // in the order in which they were made

  // Items
  Table<ResourceData>* resourceData = nullptr;
  // A lookup here can miss a resource that resourceData has, because disabled ones are left out.
  Engine::OrderedMap<std::string, ResourceData*> resourceDataDictionary;  // the enabled ones
  // The three currencies are single resources and not tables. Each stays null until the load has
  // set it.
  ResourceData* HardCurrency = nullptr;
  ResourceData* FoodCurrency = nullptr;
  ResourceData* WaterCurrency = nullptr;
  LootList StartupResources;  // what a new player begins with
  Table<MenuItemData>* unlockableFeatureData = nullptr;
  Table<WeaponData>* weaponData = nullptr;  // generated ones first, then those of characters
  Table<GearData>* gearData = nullptr;
  Engine::OrderedMap<GameplayEffects::GameplayTag, GearVariantData*> gearVariantData;
  // This is a list of its own beside weaponData and gearData. A row that joins one of those two
  // later doesn't appear here by itself.
  Table<UsableItemData>* EquipementData = nullptr;  // weapons, then gear, as they were when the load had both
  Table<BackPackData>* backpackData = nullptr;
  Table<PerkData>* PerksData = nullptr;
  Table<WeaponClassData>* WeaponClassData = nullptr;

  // Crafting and prices
  Table<ResearchData>* researchData = nullptr;
  Table<RepairData>* repairData = nullptr;
  Table<RecycleData>* recycleData = nullptr;
  Table<UpgradeData>* UpgradeData = nullptr;
  Table<TransformationData>* TransformationData = nullptr;
  // The order lets a search from the front stop at the first time that isn't below the wanted one.
  // With rows for 60 and 300, a search for 100 passes 60 and stops at 300.
  Table<TimeHCCost>* timeHCCostData = nullptr;  // the shortest time first
  Table<ResourceCost>* ressourceCostData = nullptr;
  Table<StoreInfoData>* stores = nullptr;
  // The member is called like its class, so the type is written with its namespace. Inside the
  // struct the plain name means the member from here on.
  Game::MarketData* MarketData = nullptr;

  // Buildings
  Table<HomebaseItemData>* buildingData = nullptr;
  // The generated identifier of a row joins the subcategory and the headquarters level, as in
  // "Wall3", so each level has a row of its own.
  Table<BuildingLimit>* buildingLimitData = nullptr;
  Table<StorageData>* StorageData = nullptr;

  // Loot
  Table<MetaLootTableData>* MetaLootTableDatas = nullptr;
  Table<LootTableData>* LootTableDatas = nullptr;
  Table<LootTableData>* OfferingLootTableDatas = nullptr;
  Table<GachaData>* GachaData = nullptr;
  Table<GachaItemLevelData>* GachaItemLevelDatas = nullptr;
  Table<LootChestDefaultSlot>* LootChestDefaultSlot = nullptr;

  // Effects and fighting
  Engine::OrderedMap<std::string, GameplayEffectData*> gameplayEffectData;  // all rows
  Table<GameplayDamageData>* gameplayDamageData = nullptr;
  Table<GameplayEventData>* gameplayEventData = nullptr;
  Table<RarityData>* rarityData = nullptr;
  Table<RarityConstantData>* rarityConstantData = nullptr;
  // The order lets a search from the front stop at the first difference that isn't above the
  // actual one. With rows for 10, 5 and 0, an actual difference of 7 stops at 5.
  Table<LevelDifferenceModifierData>* levelDifferenceModifierData = nullptr;  // the largest difference first

  // The world
  Table<EncounterData>* encounterData = nullptr;
  Table<EncounterSpawnableEntityData>* encounterSpawnableEntities = nullptr;
  Table<EncounterTypeData>* moduleTypeData = nullptr;  // of all biomes
  Table<MapDifficultyData>* mapDifficultyData = nullptr;
  Table<NbGeneralDifficulty>* mapNbDifficultyData = nullptr;
  Table<EncounterDifficultyRarity>* encounterDifficultyRaritiesData = nullptr;
  // This runs the other way round from levelDifferenceModifierData, so a search written for one of
  // the two doesn't fit the other.
  Table<EncounterDeltaLevelConfig>* encounterDeltaLevelConfigs = nullptr;  // the smallest delta first
  Table<MapRegionData>* regionData = nullptr;
  Table<WorldmapData>* worldmapData = nullptr;
  Game::WorldMapTravelData* WorldMapTravelData = nullptr;
  Table<FactionData>* factionData = nullptr;
  Table<FakePlayerData>* fakePlayerData = nullptr;
  Table<FakePlayerConfigData>* FakePlayerConfigData = nullptr;
  Table<BaseDefenseData>* baseDefenseListData = nullptr;
  Table<BaseDefenseEnemyData>* baseDefenseEnemyData = nullptr;
  // The key is the identifier that BaseDefenseData shares with its encounter. A base defence
  // without waves has no entry at all, so a lookup must cope with finding nothing.
  Engine::OrderedMap<std::string, Table<BaseDefenseWaveData>*> allWaves;  // by base defence, without empty tables

  // People, quests and talk
  Table<CharacterData>* characterData = nullptr;
  Table<PlayerData>* playerData = nullptr;  // one row a level
  Table<QuestData>* questData = nullptr;
  Table<SystemQuestData>* systemQuestData = nullptr;
  Table<RequirementData>* requirementData = nullptr;
  Table<RequirementTypeData>* requirementTypeData = nullptr;
  Table<DialogsTables>* dialogsTables = nullptr;
  Engine::OrderedMap<std::string, Table<DialogLineData>*> Dialogs;  // by dialogue
  Table<SpeechCueData>* speechCueData = nullptr;
  Table<EmojiData>* emojiData = nullptr;

  // Presentation
  Table<OutlineData>* targetOutlineData = nullptr;
  Table<MinimapData>* minimapData = nullptr;
  Table<SFXUIData>* SFXUIData = nullptr;
  Table<InitialSceneData>* initialSceneData = nullptr;
  Table<TextfieldLimit>* TextFieldLimit = nullptr;
};

}  // namespace Game
