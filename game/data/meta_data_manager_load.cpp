// The start-up load: every table, in groups, one group a frame. Between the groups the game runs on, and may already
// ask for what has been read.

#include "engine/base/log.h"
#include "engine/device/screen.h"
#include "engine/scene/frame_loop.h"
#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/core/services.h"
#include "game/data/level_scaling.h"
#include "game/data/meta_data_content.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/base_defense_data.h"
#include "game/data/records/buildings/building_limit.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/buildings/research_data.h"
#include "game/data/records/buildings/storage_data.h"
#include "game/data/records/characters/appearance_data.h"
#include "game/data/records/characters/character_data.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/records/characters/fake_player_data.h"
#include "game/data/records/characters/level_difference_modifier_data.h"
#include "game/data/records/characters/speech_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/gear_data.h"
#include "game/data/records/items/gear_data_control.h"
#include "game/data/records/items/gear_variant_data.h"
#include "game/data/records/items/perk_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/items/startup_list_data.h"
#include "game/data/records/key_value_data.h"
#include "game/data/records/quests/dialog_data.h"
#include "game/data/records/quests/quest_data.h"
#include "game/data/records/settings_data.h"
#include "game/data/records/shops/gacha_data.h"
#include "game/data/records/shops/price_data.h"
#include "game/data/records/shops/store_info_data.h"
#include "game/data/records/weapons/weapon_class_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/records/weapons/weapon_data_control.h"
#include "game/data/records/world/encounter_data.h"
#include "game/data/records/world/encounter_difficulty_data.h"
#include "game/data/records/world/encounter_spawnable_entity_data.h"
#include "game/data/records/world/encounter_type_data.h"
#include "game/data/records/world/loot_chest_default_slot.h"
#include "game/data/records/world/loot_table_data.h"
#include "game/data/records/world/map_region_data.h"
#include "game/data/records/world/world_map_data.h"
#include "game/data/tables/building_tables.h"
#include "game/data/tables/character_tables.h"
#include "game/data/tables/draw_tables.h"
#include "game/data/tables/effect_tables.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/presentation_tables.h"
#include "game/data/tables/price_tables.h"
#include "game/data/tables/quest_tables.h"
#include "game/data/tables/recipe_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/effects/events/gameplay_event_data.h"
#include "game/effects/gameplay_damage_data.h"
#include "game/effects/gameplay_effect_data.h"
#include "game/effects/tags/gameplay_tag_data.h"
#include "game/effects/tags/gameplay_tags.h"
#include "game/items/loot/loot_tables.h"

namespace Game {

using Data = MetaDataManagerComponent;

// A table that isn't in the library doesn't stop the load; only its name is kept. Nothing checks
// for repeats, so a name that is loaded twice would be listed twice.
static void NoteIfMissing(Data& data, const std::string& name) {
  if (!data.FindTableInLibrary(name)) data.MissingTables.push_back(name);
}

// The game can do without this table. Those that rows of others name may come later than these rows.
template <class T>
static Table<T>* LoadOptional(Data& data, const std::string& name) {
  if (data._debugDataLogs) Engine::Log::Information("LoadTable: {0}", name);
  Table<T>* table = data.Database.GetTable<T>(name);
  // Null means that the name already belongs to a table of another row type, not that the data is
  // absent. Because of this throw the result is never null, and the groups below use it unchecked.
  // The error ends the current attempt in LoadDatabaseAsync.
  if (!table) throw DataError(Engine::Format("Table \"{0}\" is named as a table of something else, too", name));
  // This is compiled for every T, whether the logs are on or not, so each row type that is loaded
  // here needs an ID().
  if (data._debugDataLogs) {
    for (const T* row : *table) Engine::Log::Information("{0}", row->ID());
  }
  return table;
}

// Differs from LoadOptional only in the entry in MissingTables. Use it for tables whose absence
// someone should be able to see.
template <class T>
static Table<T>* Load(Data& data, const std::string& name) {
  Table<T>* table = LoadOptional<T>(data, name);
  NoteIfMissing(data, name);
  return table;
}

// The key is whatever keyOf returns for a row: the ID for the effects, the gameplay tag for the
// gear variants. Absence is noted as in Load.
template <class T, class KeyOf>
static auto LoadDictionary(Data& data, const std::string& name, KeyOf keyOf) {
  if (data._debugDataLogs) Engine::Log::Information("LoadDictionary: {0}", name);
  auto rows = data.Database.GetDictionary<T>(name, keyOf);
  NoteIfMissing(data, name);
  return rows;
}

// Runs as the first group, so the tags are registered before the effect, event and damage tables
// that are looked up by tag are read.
static void LoadTags(Data& data) {
  for (const GameplayTagData* tag : *Load<GameplayTagData>(data, "GameplayTags")) {
    GameplayEffects::GameplayTags::RegisterTag(tag->ID());
  }
}

static void LoadSettings(Data& data) {
  // The roles are a single row, and further rows are ignored. An empty table gives null, which
  // PickCurrencies checks before it uses them.
  data.CategoryDefinitions = Load<CategoryDefinitionData>(data, "CategoryDefinitionData")->FirstOrNone();
  data.Presentation.initialSceneData = Load<InitialSceneData>(data, "InitialSceneData");
  data.Presentation.TextFieldLimit = Load<TextfieldLimit>(data, "TextfieldLimit");
  data.Encounters.LootChestDefaultSlot = Load<LootChestDefaultSlot>(data, "LootChestDefaultSlot");
}

// The table keeps all rows, while the dictionary behind GetResource gets the enabled ones only.
// PickCurrencies searches the table, not the dictionary. Both are filled in the same call, so no
// frame sees one without the other.
static void LoadResources(Data& data) {
  data.Resources.resourceData = Load<ResourceData>(data, "ResourceData");
  for (ResourceData* resource : *data.Resources.resourceData) {
    if (resource->Enabled())
      AddUnderKey(data.Resources.resourceDataDictionary, resource->ID(), resource, "ResourceData");
  }
}

// A group is what is read in one frame, not what belongs to one part: this one fills Presentation,
// Recipes, Buildings, Draws and Effects.
static void LoadBuildings(Data& data) {
  data.Presentation.unlockableFeatureData = Load<MenuItemData>(data, "UnlockableFeature");
  data.Recipes.researchData = Load<ResearchData>(data, "ResearchData");
  data.Buildings.buildingData = Load<HomebaseItemData>(data, "BuildingData");
  data.Buildings.StorageData = Load<StorageData>(data, "StorageData");
  data.Recipes.TransformationData = Load<TransformationData>(data, "TransformationData");
  data.Draws.GachaData = Load<GachaData>(data, "GachaData");
  data.Effects.rarityData = Load<RarityData>(data, "RarityData");
}

static void LoadEffects(Data& data) {
  data.Effects.gameplayEffectData =
      LoadDictionary<GameplayEffectData>(data, "GameplayEffects", &GameplayEffectData::ID);
}

// The first resource in the role of each currency; a resource without subcategory fits a role that the data leaves out.
static void PickCurrencies(Data& data) {
  // Gives null when no resource fits the role. For the water currency, GetTravelCost then returns
  // an empty list.
  const auto pick = [&](CategoryData* role) {
    return FindRow(data.Resources.resourceData,
                   [&](const ResourceData& row) { return SameRecord(row.SubCategory(), role); });
  };
  // Data without resources loads even if the roles are missing, and the currencies stay unset. As
  // soon as there is one resource the row of roles is required, since the lines below read from
  // it.
  if (data.Resources.resourceData->empty()) return;
  if (!data.CategoryDefinitions) throw DataError("Table \"CategoryDefinitionData\" has no row");
  data.Resources.HardCurrency = pick(data.CategoryDefinitions->HardCurrency());
  data.Resources.FoodCurrency = pick(data.CategoryDefinitions->FoodCurrency());
  data.Resources.WaterCurrency = pick(data.CategoryDefinitions->WaterCurrency());
}

// Weapons aren't read as finished rows but generated from the scaling table and the control rows.
// The scaling is needed only during this call. This has to come before AppendCharacterWeapons,
// which adds to the table that is made here.
static void GenerateWeapons(Data& data) {
  const ScalingTable scaling = LoadScalingTable(data.Database, "WeaponScaling");
  data.Items.weaponData =
      GenerateWeaponData(data.Database, scaling, *Load<WeaponDataControl>(data, "WeaponDataControl"));
}

static void LoadRarityConstants(Data& data) {
  data.Effects.rarityConstantData = Load<RarityConstantData>(data, "RarityConstants");
}

static void LoadLevelDifferences(Data& data) {
  data.Effects.levelDifferenceModifierData = Load<LevelDifferenceModifierData>(data, "LevelDifferenceModifiers");
  // Puts the highest difference first, so rows with 2, -1 and 5 end up as 5, 2, -1. The sort isn't
  // stable: rows with the same difference may change places.
  std::ranges::sort(data.Effects.levelDifferenceModifierData->Rows(), std::ranges::greater(),
                    &LevelDifferenceModifierData::LevelDifference);
}

// These weapons are read ready-made and join the generated ones, so 30 generated and 4 read here
// make 34 in weaponData. It has to happen before LoadCharacters, which copies that list into the
// equipment.
static void AppendCharacterWeapons(Data& data) {
  for (WeaponData* weapon : *Load<WeaponData>(data, "CharacterWeaponData")) data.Items.weaponData->Append(weapon);
}

// Optional, so its absence leaves no entry in MissingTables.
static void LoadBackpacks(Data& data) {
  data.Items.backpackData = LoadOptional<BackPackData>(data, "BackPackData");
}

static void LoadGearVariants(Data& data) {
  data.Items.gearVariantData = LoadDictionary<GearVariantData>(data, "GearVariantData", &GearVariantData::GameplayTag);
}

// Works as GenerateWeapons does, with tables of its own. LoadCharacters walks the result, so it
// must come later.
static void GenerateGear(Data& data) {
  const ScalingTable scaling = LoadScalingTable(data.Database, "GearScaling");
  data.Items.gearData = GenerateGearData(data.Database, scaling, *Load<GearDataControl>(data, "GearDataControl"));
}

static void LoadCharacters(Data& data) {
  // One list of all equipment, weapons first and then gear: 34 weapons and 20 pieces of gear give
  // 54 entries. It is filled once, so a weapon or piece of gear that a later group added to its
  // own table would not appear here.
  data.Items.EquipementData = data.Database.MakeTable<UsableItemData>();
  for (WeaponData* weapon : *data.Items.weaponData) data.Items.EquipementData->Append(weapon);
  for (GearData* gear : *data.Items.gearData) data.Items.EquipementData->Append(gear);
  data.Characters.characterData = Load<CharacterData>(data, "CharacterData");
}

static void LoadLootTables(Data& data) {
  data.Draws.MetaLootTableDatas = Load<MetaLootTableData>(data, "MetaLootTable");
  data.Draws.LootTableDatas = Load<LootTableData>(data, "LootTable");
  // Has the same row type as LootTable but stays a table of its own, so the two can't be mixed up
  // in a lookup.
  data.Draws.OfferingLootTableDatas = Load<LootTableData>(data, "RequirementsTable");
}

static void LoadGachaLevels(Data& data) {
  data.Draws.GachaItemLevelDatas = Load<GachaItemLevelData>(data, "GachaItemLevel");
}

static void LoadEncounterParts(Data& data) {
  data.Encounters.encounterSpawnableEntities = Load<EncounterSpawnableEntityData>(data, "EncounterSpawnableEntities");
  data.Encounters.moduleTypeData = data.Database.MakeTable<EncounterTypeData>();
  // The four tables become one list in this order. A biome whose table is missing is noted and
  // adds no rows, so 3, 2, 0 and 4 rows give 9. A further biome needs its table name here.
  for (const char* biome : {"ForestTypeData", "TundraTypeData", "SwampTypeData", "DesertTypeData"}) {
    for (EncounterTypeData* module : *Load<EncounterTypeData>(data, biome))
      data.Encounters.moduleTypeData->Append(module);
  }
  data.Encounters.mapDifficultyData = Load<MapDifficultyData>(data, "MapDifficultyData");
  data.Encounters.mapNbDifficultyData = Load<NbGeneralDifficulty>(data, "NbGeneralDifficulty");
  data.Encounters.encounterDeltaLevelConfigs = Load<EncounterDeltaLevelConfig>(data, "EncounterDeltaLevelConfig");
  data.Encounters.encounterDifficultyRaritiesData = Load<EncounterDifficultyRarity>(data, "EncounterDifficultyRarity");
  // This adds to a list instead of setting it. A second attempt starts from the new Resources part
  // that Forget puts in place, so what a failed attempt added isn't counted again.
  for (const StartupListData* start : *Load<StartupListData>(data, "StartupResourcesData")) {
    data.Resources.StartupResources.AddItem(start->Resource(), start->Quantity());
  }
}

static void LoadFakePlayers(Data& data) {
  data.WorldMap.fakePlayerData = Load<FakePlayerData>(data, "FakePlayerData");
  data.WorldMap.FakePlayerConfigData = Load<FakePlayerConfigData>(data, "FakePlayersConfigData");
}

static void LoadPricesAndLimits(Data& data) {
  data.Presentation.targetOutlineData = Load<OutlineData>(data, "TargetOutline");
  data.Buildings.buildingLimitData = Load<BuildingLimit>(data, "BuildingLimit");
  data.Prices.timeHCCostData = Load<TimeHCCost>(data, "TimeHCCost");
  data.Characters.playerData = Load<PlayerData>(data, "PlayerData");
  data.Prices.ressourceCostData = Load<ResourceCost>(data, "ResourceHCCost");
  data.WorldMap.factionData = Load<FactionData>(data, "FactionData");
}

static void LoadWorld(Data& data) {
  data.WorldMap.regionData = Load<MapRegionData>(data, "RegionData");
  data.Encounters.encounterData = Load<EncounterData>(data, "EncounterData");
  // Only the first row counts. With an empty table this is null, and then a journey takes one day
  // and its cost list is empty.
  data.WorldMap.WorldMapTravelData = Load<WorldMapTravelData>(data, "WorldMapTravelData")->FirstOrNone();
}

// Quests and their requirements are only read here. LinkQuestsAndLoadDialogues joins them two
// groups later, so in the frames between a quest has not been given its requirements.
static void LoadQuests(Data& data) {
  data.Quests.systemQuestData = Load<SystemQuestData>(data, "SystemQuestData");
  data.Quests.questData = Load<QuestData>(data, "MetaQuestData");
  data.Quests.requirementData = Load<RequirementData>(data, "MetaRequirements");
  data.Quests.requirementTypeData = Load<RequirementTypeData>(data, "RequirementTypeData");
}

static void LoadWorldMaps(Data& data) {
  data.WorldMap.worldmapData = Load<WorldmapData>(data, "WorldmapData");
  data.Recipes.repairData = Load<RepairData>(data, "RepairData");
  data.Recipes.recycleData = Load<RecycleData>(data, "RecycleData");
}

static void LinkQuestsAndLoadDialogues(Data& data) {
  // Each quest gets the requirements that name it: with rows for q1, q2 and q1, quest q1 gets the
  // first and the third. A quest that no row names gets an empty list. Every quest walks the whole
  // requirement table, so 100 quests and 300 requirements make 30000 comparisons in this frame.
  for (QuestData* quest : *data.Quests.questData) {
    quest->SetRequirementData(FindRows(data.Quests.requirementData, [&](const RequirementData& requirement) {
      return requirement.QuestID() == quest->ID();
    }));
  }
  data.Quests.dialogsTables = Load<DialogsTables>(data, "DialogsTables");
  // The ID of a row serves twice: as the name of the table that holds the lines, and as the key
  // that GetDialog looks for. A table without lines is still entered under its key.
  for (const DialogsTables* dialogue : *data.Quests.dialogsTables) {
    AddUnderKey(data.Quests.Dialogs, dialogue->ID(), LoadOptional<DialogLineData>(data, dialogue->ID()),
                "DialogsTables");
  }
}

static void LoadBaseDefences(Data& data) {
  data.Presentation.emojiData = Load<EmojiData>(data, "EmojiData");
  data.Encounters.baseDefenseListData = Load<BaseDefenseData>(data, "BaseDefenseData");
  data.Encounters.baseDefenseEnemyData = Load<BaseDefenseEnemyData>(data, "BaseDefenseEnemyData");
  // Here too the ID of a row is the name of another table, the one with the waves. Unlike the
  // dialogues, a defence without waves gets no entry in allWaves, so finding a key there means
  // that there is at least one wave.
  for (const BaseDefenseData* defence : *data.Encounters.baseDefenseListData) {
    Table<BaseDefenseWaveData>* waves = LoadOptional<BaseDefenseWaveData>(data, defence->ID());
    if (!waves->empty()) AddUnderKey(data.Encounters.allWaves, defence->ID(), waves, "BaseDefenseData");
  }
}

static void LoadMarkersAndSounds(Data& data) {
  data.Presentation.minimapData = Load<MinimapData>(data, "MinimapData");
  data.Presentation.SFXUIData = Load<SFXUIData>(data, "SoundUIData");
}

static void LoadStoresAndPerks(Data& data) {
  data.Prices.stores = Load<StoreInfoData>(data, "StoresData");
  // As with the travel data, the first row is the only one used, and it is null for an empty
  // table.
  data.Prices.MarketData = Load<MarketData>(data, "MarketData")->FirstOrNone();
  data.Items.PerksData = Load<PerkData>(data, "PerkLists");
  data.Recipes.UpgradeData = Load<UpgradeData>(data, "UpgradeData");
  data.Items.WeaponClassData = LoadOptional<WeaponClassData>(data, "WeaponClassData");
}

// The last group, so speech cues, gameplay events and damage rows can't be found until nearly the
// end of the load.
static void LoadSpeechAndEvents(Data& data) {
  data.Characters.speechCueData = Load<SpeechCueData>(data, "SpeechCues");
  data.Effects.gameplayEventData = Load<GameplayEventData>(data, "GameplayEvents");
  data.Effects.gameplayDamageData = Load<GameplayDamageData>(data, "GameplayDamageData");
}

// Later groups read cells that name records of earlier ones, so the order matters.
static constexpr void (*groups[])(Data&) = {
    LoadTags,
    LoadSettings,
    LoadResources,
    LoadBuildings,
    LoadEffects,
    PickCurrencies,
    GenerateWeapons,
    LoadRarityConstants,
    LoadLevelDifferences,
    AppendCharacterWeapons,
    LoadBackpacks,
    LoadGearVariants,
    GenerateGear,
    LoadCharacters,
    LoadLootTables,
    LoadGachaLevels,
    LoadEncounterParts,
    LoadFakePlayers,
    LoadPricesAndLimits,
    LoadWorld,
    LoadQuests,
    LoadWorldMaps,
    LinkQuestsAndLoadDialogues,
    LoadBaseDefences,
    LoadMarkersAndSounds,
    LoadStoresAndPerks,
    LoadSpeechAndEvents,
};

void MetaDataManagerComponent::OnCreated() {
  KeepDeviceAwake();
  LocalizationManager::SetLanguageFromEnvironnement();
}

void MetaDataManagerComponent::KeepDeviceAwake() {
  Engine::Screen::KeepAwake();
}

void MetaDataManagerComponent::OnStarted() {
  // Nobody waits for this task, so LoadDatabaseAsync has to report its own outcome: onReady when
  // it succeeds, FrameLoop::Fail when the tables can't be loaded.
  MoreAsync::FireAndForgetTask(LoadDatabaseAsync());
}

// What was published may be wrong, or for a newer game: then this one starts with its own tables. Called where the
// error is being caught.
bool MetaDataManagerComponent::DropDownloads() {
  auto* content = GlobalComponentsAccessor::GetGlobalComponent<IMetaDataContent>();
  // A further attempt makes sense only if tables were really dropped. Without that the same tables
  // would fail again and the loop in LoadDatabaseAsync would not end, so false makes the caller
  // give up.
  if (!content || !content->DropTables()) return false;
  Engine::Log::Error("The downloaded tables can't be used. {0}", Engine::CaughtErrorText());
  // The groups append to lists and add keys, so the parts must be new before they run again.
  Forget();
  return true;
}

Engine::Task<> MetaDataManagerComponent::LoadDatabaseAsync() {
  co_await Engine::NextFrame();
  // Comes before the tables are read and outside the loop, so it is done once, however many
  // attempts follow.
  if (auto* content = GlobalComponentsAccessor::GetGlobalComponent<IMetaDataContent>()) content->ProcessMetaData();
  co_await Engine::NextFrame();
  // Each round is one whole attempt. If GenerateWeapons, the seventh group, throws and
  // DropDownloads returns true, the next round starts again with Initialize and LoadTags, not with
  // the seventh group.
  while (!IsInitialized) {
    try {
      Database.Initialize();
      co_await Engine::NextFrame();
      for (const auto loadGroup : groups) {
        loadGroup(*this);
        // Also waits after the last group, so a round with 27 groups gives up the frame 28 times,
        // counting the wait after Initialize.
        co_await Engine::NextFrame();
      }
      // Runs after all groups but before the flag is set, so whoever sees IsInitialized finds the
      // loot ready as well. An error in here still counts as a failed attempt.
      Loot.LoadLootTableSpawner();
      IsInitialized = true;
    } catch (...) {
      // A handler can't contain co_await, so the retry consists of leaving it and letting the loop
      // go round. When giving up, IsInitialized stays false and onReady is not raised.
      if (!DropDownloads()) co_return Engine::FrameLoop::Fail(std::current_exception());
    }
  }
  // Stands outside the try, so an error from a listener isn't taken for bad tables. IsInitialized
  // is already true when the listeners run.
  onReady.Raise();
}

}  // namespace Game
