#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/base/vectors.h"
#include "engine/scene/component.h"
#include "game/core/sequences/sequence.h"
#include "game/data/database.h"
#include "game/data/enumerations/emoji_type.h"
#include "game/data/enumerations/encounter_enumerations.h"
#include "game/data/enumerations/quest_enumerations.h"
#include "game/data/enumerations/target_class.h"
#include "game/data/level_scaling.h"
#include "game/data/meta_tables.h"
#include "game/data/records/buildings/base_defense_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/quests/dialog_data.h"
#include "game/data/records/world/loot_table_data.h"
#include "game/data/row_groups.h"
#include "game/data/rows.h"
#include "game/data/values/loot_list.h"
#include "game/effects/tags/gameplay_tag.h"

namespace Engine {
class Value;
}

namespace Game {

class BuildingItemData;
struct EntityLoot;
class GearDataControl;
class IEncounterSpawnableEntityInfo;
class IOwnedBuilding;
class LootTable;
class LootTableGroup;
class LootTableSpawner;
class LootTableSpawnerData;
class NewsEvent;
struct OfferingObjective;
struct OverrideInfo;
class ResourceList;
class TaskData;
class UsableItemInstance;
class WeaponItemData;
class WeaponDataControl;
struct BuildingLimits;
struct ResearchItemData;

// Loads the static data over the first frames, and answers every question that is asked about it. Before IsInitialized
// only the tables that have been read can be asked for.
//
// Look-ups match identifiers exactly, visit rows in table order, and answer none on a miss unless they say otherwise.
// Each says by its result how long the answer holds, and is written with the helper of rows.h that gives this result:
//
//   HomebaseItemData*                 one row                           FindRow(buildingData, test)
//   std::vector<HomebaseItemData*>    the rows that fit now             FindRows(buildingData, test)
//   Rows<HomebaseItemData>            the rows that fit at each walk    {buildingData, test}
//   const Table<HomebaseItemData>&    the table itself, to be read      AllRows(buildingData)
//   Sequence<BuildingItemData>        worked out anew at each walk      see Game::Sequence
//
// The test is a lambda that takes a row. It asks for Enabled itself where disabled rows don't count.
class MetaDataManagerComponent : public Engine::Component, public MetaTables {
 public:
  bool IsInitialized = false;
  Engine::Event<> onReady;                 // once, when the load is complete
  std::vector<std::string> MissingTables;  // the load took them for empty
  bool _debugDataLogs = false;
  Game::Database Database;

  bool IsCategoryLoaded() const { return true; }  // categories are made as they are named, from the start on
  bool IsResourceLoaded() const { return resourceData != nullptr; }
  static void KeepDeviceAwake();

  // The one category of that identifier, made when it is first asked for. None for an empty identifier.
  CategoryData* GetCategory(std::string_view id);
  CategoryData* GetExistingCategory(std::string_view id) const;

  // Of the items of a category and subcategory, the first one when it is a T; and the first T of a level and rarity.
  template <class T>
  T* GetAnyObject(CategoryData* category, CategoryData* subCategory) const {
    const std::vector<BaseItemData*>* items = Database.GetBaseItemData(category, subCategory);
    return items ? dynamic_cast<T*>(items->front()) : nullptr;
  }
  template <class T, class Test = bool (*)(const T&)>
  T* GetObjectAtLevel(
      CategoryData* category, CategoryData* subCategory, int level, Rarity rarity,
      Test isWanted = [](const T&) { return true; }) const {
    const std::vector<BaseItemData*>* items = Database.GetBaseItemData(category, subCategory);
    if (!items) return nullptr;
    for (BaseItemData* item : *items) {
      T* object = dynamic_cast<T*>(item);
      if (object && object->Level() == level && object->Rarity() == rarity && isWanted(*object)) return object;
    }
    return nullptr;
  }

  // Items by identifier, the enabled ones only
  UsableItemData* GetItemByID(const std::string& id) const;
  UsableItemData* GetItemData(const std::string& itemID) const;  // the same
  WeaponData* GetWeapon(const std::string& id) const;
  GearData* GetGear(const std::string& id) const;
  UsableItemData* GetBundleItemData(const std::string& itemID, int level) const;  // of that level, else without one
  Game::GachaData* GetGachaData(
      std::string_view gachaID) const;  // its own identifier or its loot's, a disabled one too
  std::string GetItemIDAndLevelString(const std::string& itemId, int level) const;
  // The same item at another level; the item itself when there is none, and for what has no levels.
  UsableItemData* ConverteItemIdAtLevel(UsableItemData* item, int level) const;

  // Weapons, tools and consumables. Rarity::None is any rarity.
  WeaponData* GetWeaponBySubCategory(CategoryData* subCategory, int level, Rarity rarity, bool logError) const;
  WeaponData* GetWeaponBySubCategory(std::string_view subCategoryID, int level, Rarity rarity) const;
  WeaponData* GetWeaponByCategory(CategoryData* category, int level) const;
  std::vector<WeaponData*> GetWeaponDataByCategory(CategoryData* category) const;
  const Table<WeaponData>& GetWeaponsData() const;

  // Gear. Rarity::None is that rarity, no text is any. No category is any.
  GearData* GetGearBySubCategory(CategoryData* subCategory, int level, Rarity rarity) const;
  GearData* GetGearBySubCategory(std::string_view subCategoryID, int level, std::string_view rarity) const;
  std::vector<GearData*> GetGearsBySubCategory(CategoryData* subCategory) const;
  Rows<GearData> GetGearsByCategory(CategoryData* category) const;
  const Table<GearData>& GetGearsData() const;
  GearVariantData* GetGearVariant(const GameplayEffects::GameplayTag& variantTag) const;  // throws when there is none

  // Weapons first, then gear
  UsableItemData* GetItem(CategoryData* subCategory, int level, Rarity rarity) const;
  UsableItemData* GetEquipement(int level, CategoryData* category, CategoryData* subCategory) const;  // of any level

  // Resources, the enabled ones only
  ResourceData* GetResource(const std::string& id) const;
  ResourceData* GetResourceByIDOrLocName(std::string_view idOrLocName) const;  // the name that the player reads
  Rows<ResourceData> GetResources() const;
  Rows<ResourceData> GetResourcesByCategory(CategoryData* category) const;
  Rows<ResourceData> GetResourcesByCategory(std::string_view categoryID) const;
  Rows<ResourceData> GetResourcesBySubCategory(CategoryData* subCategory) const;
  Rows<ResourceData> GetResourcesBySubCategory(std::string_view subCategoryID) const;
  ResourceData* GetFirstResourceByCategory(std::string_view categoryID) const;

  // Buildings, the enabled ones only. A category's text is its identifier or the name that the player reads.
  Rows<HomebaseItemData> GetBuildings() const;
  std::vector<HomebaseItemData*> GetBuildingDataBySubCategory(CategoryData* subCategory) const;  // disabled ones too
  HomebaseItemData* GetBuildingBySubCategory(CategoryData* subCategory, int level) const;
  HomebaseItemData* GetBuildingBySubCategory(std::string_view subCategory, int level) const;
  HomebaseItemData* GetBuildingByCategory(CategoryData* category, int level) const;
  HomebaseItemData* GetBuildingByCategory(std::string_view category, int level) const;
  BuildingLimits GetBuildingLimits(CategoryData* subCategory) const;
  int GetBuildingLimit(CategoryData* subCategory, int HQLevel) const;  // 0 when no row has exactly that level

  // What the player may build, research and buy next. The menus show it in this order.
  Sequence<BuildingItemData> GetAvailableRecipes() const;
  Sequence<ResearchItemData> GetAvailableResearch() const;
  Sequence<WeaponItemData> GetAvailableWeapons() const;
  Sequence<WeaponItemData> GetAvailableTools() const;  // and consumables
  std::vector<StoreInfoData*> GetAvailableStores() const;

  // Recipes, disabled ones too
  ResearchData* GetResearchData(std::string_view id) const;
  ResearchData* GetResearchByCategory(CategoryData* subCategory, int level) const;             // an enabled one
  Rows<Game::TransformationData> GetTransformationData(const IOwnedBuilding* building) const;  // without one, all
  RepairData* GetRepairData(const UsableItemInstance& item) const;
  RecycleData* GetRecycleData(const UsableItemInstance& item) const;
  Game::UpgradeData* GetUpgradeItemData(const UsableItemInstance& item) const;  // to the next level

  // Prices in hard currency
  int SkipTimerHCCost(int timeSec) const;  // to end a timer that has so long to go
  int GetMissingResourcesCost(const ResourceList& resources) const;

  // Level differences
  const Table<RarityConstantData>& GetRarityConstants() const;
  const Table<LevelDifferenceModifierData>& GetLevelDifferenceModifers() const;  // the largest difference first

  // Characters, and the levels of the player, who is one too
  CharacterData* GetCharacter(std::string_view id) const;  // in any letter case
  CharacterData* GetCharacterByCategory(CategoryData* subCategory, int level, bool includePlayer) const;
  PlayerData* GetPlayerLevelData(int level) const;
  const Table<PlayerData>& GetAllPlayerLevels() const;

  // Quests
  QuestData* GetQuestData(std::string_view id) const;
  Rows<QuestData> GetGrimoire() const;
  // Whose requirements give a hint at that level of the headquarters; once for each that does.
  std::vector<QuestData*> GetGrimoireQuestData(int currentHQLevel) const;
  RequirementTypeData* GetRequirementType(EObjectiveType requirementType) const;
  int GetNbrOfDailyPool() const;
  int GetNbrOfDailyRepeatable() const;
  int GetNbrOfWeeklPool() const;

  // Dialogue and speech
  const Table<DialogLineData>* GetDialog(std::string_view id) const;
  Rows<SpeechCueData> FindSpeechData(const GameplayEffects::GameplayTag& tag) const;

  // Effects and fighting
  GameplayEffectData* GetGameplayEffectData(const std::string& id) const;
  // The row of exactly that tag, else the first one of a tag above it.
  GameplayEventData* FindGameplayEvent(const GameplayEffects::GameplayTag& tag) const;
  // The last row of that tag; of it or a tag above it, unless the match must be exact.
  GameplayDamageData* GetGameplayDamageDataByTag(const GameplayEffects::GameplayTag& tag, bool exactMatch) const;

  // Settings
  const Table<TaskData>& GetTasksTable();  // not part of the load: read when first asked for
  InitialSceneData* GetSceneToLoad() const;
  int GetCharacterNameLimit() const;
  int GetChatInputLimit() const;
  int GetSearchPlayerIdInputLimit() const;
  int GetLootChestDefaultSlotCapacity() const;

  // Presentation. What has no row of its own looks like "Neutral" targets.
  Engine::Color GetTargetColor(std::string_view targetTypeID) const;
  float GetTargetWidth(std::string_view targetTypeID) const;
  std::string GetEmojiImage(EmojiType type) const;
  std::string GetSoundUIData(std::string_view id) const;
  MinimapData* GetMinimapData(TargetClass target) const;  // exactly these flags
  MenuItemData* GetUnlockableFeature(std::string_view id) const;

  // Encounters and what they are made of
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
  Rarity GetEncounterRarityByEncounterLevel(int encounterLevel) const;
  EncounterDifficulty GetModuleDifficultyByEncounterLevel(int encounterLevel) const;
  const ResourceList& GetExploreCost(int encounterLevel) const;
  const EncounterDeltaLevelConfig& GetEncounterDeltaLevelConfig(int delta) const;
  RarityData* GetRarityData(Rarity rarity) const;
  const Table<BaseDefenseData>& GetBaseDefenseListData() const;
  const Table<BaseDefenseWaveData>* GetBaseDefenseWaves(const std::string& baseDefenseID) const;
  std::string GetBaseDefenseEnemyPrefab(const std::string& id) const;

  // The world map, and those who live there
  std::vector<MapRegionData*> GetRegions() const;
  MapRegionData* GetRegionData(std::string_view regionID) const;
  const Table<WorldmapData>& GetWorldmaps() const;
  WorldmapData* GetWorldmap(std::string_view id) const;
  ResourceList GetTravelCost(float distance) const;
  float GetTravelTimeInDays(float distance) const;
  Rows<FakePlayerData> GetFakePlayers() const;
  FakePlayerData* GetFakePlayer(std::string_view id) const;
  Rows<FactionData> GetFactions() const;  // that players choose from
  Rows<FactionData> GetFTUEFactions() const;
  Rows<FactionData> GetAllFactions() const;
  FactionData* GetFaction(std::string_view id) const;

  // Loot. An identifier stands for loot tables, from which the loot is then drawn. What depends on levels takes those
  // of the player and of the encounter that is being played, unless it is given others.
  std::shared_ptr<LootTableGroup> LoadTable(std::string_view id, int playerLevel = -1, int encounterLevel = -1) const;
  std::shared_ptr<LootTableGroup> LoadLootTable(std::string_view metaID, int playerLevel = -1,
                                                int encounterLevel = -1) const;  // for identifiers that are no gacha's
  LootList DrawFromLootTables(const LootTableGroup& group, int playerLevel = -1, int encounterLevel = -1) const;
  LootList DrawFromLootTable(const LootTable& lootTable, int playerLevel, int encounterLevel) const;
  // The same, drawn by the backend. See Gacha for how such draws end.
  Engine::Task<LootList> DrawFromLootTablesAsync(Engine::CancellationToken token, std::string tableId) const;
  Engine::Task<LootList> DrawFromGachaAsync(Engine::CancellationToken token, std::string tableId) const;
  EntityLoot GetLoot(const EncounterSpawnableEntityData& entity) const;
  EntityLoot GetLoot(const IEncounterSpawnableEntityInfo& entity) const;
  std::optional<OfferingObjective> DrawOfferingObjective(std::string_view tableName, int playerLevel = -1) const;
  bool IsMetaLootTable(std::string_view id) const;
  const std::vector<MetaLootTableData*>& GetMetaLootTables(std::string_view metaID) const;
  MetaLootTableData* GetMetaLootTable(std::string_view id) const;  // its row's, its loot table's or its own identifier
  LootTable GenerateLootTable(const MetaLootTableData& metaTable) const;
  const std::vector<LootTableData*>& GetLootTable(std::string_view tableID) const;
  int GetLootTableDrawCount(std::string_view tableName) const;
  void LoadLootTableSpawner();
  std::map<EncounterSpawnType, std::vector<LootTableSpawnerData*>> AllLootTablesSpawnersData;
  const LootTableSpawner* GetLootTableSpawner(const std::string& id, const std::string& spawnID) const;

  // The load makes the rows of each level with these.
  ScalingTable LoadScalingTable(const std::string& tableName);
  void GenerateWeaponData(const ScalingTable& weaponScaling, const Table<WeaponDataControl>& weaponDataControl);
  void GenerateGearData(const ScalingTable& gearScaling, const Table<GearDataControl>& gearDataControl);

  // Changes a row to what a live event makes of it, or back. False when the row didn't change. What has no such row
  // gets one for as long as the event lasts. Throws for a value that its member can't have.
  bool OverwriteDataFields(const std::shared_ptr<NewsEvent>& liveEvent, OverrideInfo& dataInfo, bool restore);
  TableBase* FindTableInLibrary(const std::string& tableName) const { return Database.FindCachedTable(tableName); }

 private:
  void OnCreated() override;
  void OnStarted() override;
  Engine::Task<> LoadDatabaseAsync();

  std::unordered_map<std::string, std::unique_ptr<CategoryData>> categoryDataDictionary_;
  mutable RowGroups<MetaLootTableData> metaLootTables_{&MetaLootTableData::MetaID};
  mutable RowGroups<LootTableData> lootTables_{&LootTableData::ID};
  std::map<std::pair<std::string, std::string>, std::shared_ptr<LootTableSpawner>> lootTablesSpawners_;  // see above
};

// The data component of the game; none before there is one.
MetaDataManagerComponent* FindMetaData();
const MetaDataManagerComponent& MetaData();                          // for code that only runs once there is one
MetaDataManagerComponent* MetaDataIn(const Engine::Value& context);  // that a document is read with; may be none

}  // namespace Game
