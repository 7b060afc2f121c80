#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/base/vectors.h"
#include "engine/scene/component.h"
#include "game/data/database.h"
#include "game/data/enumerations/biome_type.h"
#include "game/data/enumerations/emoji_type.h"
#include "game/data/enumerations/encounter_enumerations.h"
#include "game/data/enumerations/quest_enumerations.h"
#include "game/data/enumerations/target_class.h"
#include "game/data/meta_tables.h"
#include "game/data/rows.h"
#include "game/effects/tags/gameplay_tag.h"

namespace Engine {
class Value;
}

namespace Game {

class IOwnedBuilding;
class LootTables;
class ResourceList;
class TaskData;
class UsableItemInstance;
struct BuildingLimits;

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
//
// The test is a lambda that takes a row. It asks for Enabled itself where disabled rows don't count.
class MetaDataManagerComponent : public Engine::Component, public MetaTables {
  std::unique_ptr<LootTables> loot_;

 public:
  MetaDataManagerComponent();
  ~MetaDataManagerComponent() override;

  LootTables& Loot;  // game/items/loot/loot_tables.h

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

  // Level differences. Waiting: for programmers.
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

  TableBase* FindTableInLibrary(const std::string& tableName) const { return Database.FindCachedTable(tableName); }

 private:
  void OnCreated() override;
  void OnStarted() override;
  Engine::Task<> LoadDatabaseAsync();

  std::unordered_map<std::string, std::unique_ptr<CategoryData>> categoryDataDictionary_;
};

// The data component of the game; none before there is one.
MetaDataManagerComponent* FindMetaData();
const MetaDataManagerComponent& MetaData();                          // for code that only runs once there is one
MetaDataManagerComponent* MetaDataIn(const Engine::Value& context);  // that a document is read with; may be none

}  // namespace Game
