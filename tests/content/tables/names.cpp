/*
 * Decides what the texts in a column of the tables name and how to find out whether such a thing
 * exists. FindNames asks first by the name of the column, where a single class may differ from the
 * rest, and then by its C++ type. The answer is a Names, which joins the words for a failure
 * message with a lookup in the loaded data, or null where nothing is to be checked. These objects
 * are static, so the pointers handed out stay valid while the tests run.
 */
#include "names.h"

#include <algorithm>
#include <map>

#include "engine/assets/catalogue.h"
#include "engine/device/assets.h"
#include "engine/json/json.h"
#include "engine/scene/scene.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/base_defense_data.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/records/items/perk_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/quests/dialog_data.h"
#include "game/data/records/quests/quest_data.h"
#include "game/data/records/quests/task_data.h"
#include "game/data/records/shops/gacha_data.h"
#include "game/data/records/world/encounter_data.h"
#include "game/data/records/world/encounter_spawnable_entity_data.h"
#include "game/data/records/world/encounter_type_data.h"
#include "game/data/records/world/loot_table_data.h"
#include "game/data/records/world/map_region_data.h"
#include "game/data/rows.h"
#include "game/data/tables/draw_tables.h"
#include "game/data/tables/effect_tables.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/presentation_tables.h"
#include "game/data/tables/quest_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/data/values/resource_list.h"
#include "game/data/values/typed_collections.h"
#include "game/effects/gameplay_effect.h"
#include "game/effects/tags/gameplay_tag_requirements.h"
#include "game/effects/tags/gameplay_tags.h"
#include "game/items/loot/loot_tables.h"

namespace Game {

using Data = MetaDataManagerComponent;

// The data is unused, but the parameter gives this function the form that a Names expects.
bool IsTranslated(const Data&, const std::string& key) {
  // The language files are parsed at the first call and kept, since this is asked for many cells.
  // The assets must be available by then.
  static const std::vector<Engine::Json> languages = [] {
    std::vector<Engine::Json> texts;
    for (const Engine::TextAsset& language : Engine::Assets::All("texts")) {
      texts.push_back(Engine::ParseJson(language.Text));
    }
    return texts;
  }();
  // A key that a single language lacks counts as untranslated. If there were no languages at all,
  // all_of would be true for any key.
  return std::ranges::all_of(languages, [&](const Engine::Json& texts) { return texts.contains(key); });
}

static bool IsTag(const Data&, const std::string& name) {
  using GameplayEffects::GameplayTags;
  // The name is first made into a tag, and then the tag is looked up among the registered ones.
  return GameplayTags::IsRegistered(GameplayTags::RequestTag(name));
}

static const Names texts{"text in every language", IsTranslated};
// A blank tells a note from a key: "Slows the target" passes as a note, while a word without
// blanks must have its text.
static const Names textsOrNotes{"text in every language, nor a note for designers",
                                [](const Data& data, const std::string& text) {
                                  return IsTranslated(data, text) || text.find(' ') != std::string::npos;
                                }};
// Categories are judged by their text alone: the name in the cell has to be a key in the language
// files.
static const Names categories{"category with a text in every language", IsTranslated};
static const Names tags{"gameplay tag (see GameplayTags)", IsTag};
// The lookups here return pointers, and null counts as no such thing.
static const Names items{"item", [](const Data& data, const std::string& id) { return data.GetItemByID(id); }};
static const Names resources{"resource",
                             [](const Data& data, const std::string& id) { return data.Resources.GetResource(id); }};
static const Names effects{
    "gameplay effect", [](const Data& data, const std::string& id) { return data.Effects.GetGameplayEffectData(id); }};
// The catalogue is asked, not the tables, and the template is found without being instantiated.
static const Names templates{"template", [](const Data&, const std::string& address) {
                               return Engine::Catalogue::Find<Engine::Template>(address) != nullptr;
                             }};

static const Names* FindNamesOfType(const std::type_info& type) {
  // Lists map to the same Names as single values, because the caller splits a cell before it asks.
  // Types are matched exactly: a new list or pointer type needs an entry of its own, or its
  // columns go unchecked.
  static const std::map<std::type_index, const Names*> types{
      {typeid(CategoryData*), &categories},
      {typeid(ListCategory), &categories},
      {typeid(CategoryList), &categories},
      {typeid(ResourceList), &resources},
      {typeid(ResourceData*), &resources},
      {typeid(ILootableItem*), &items},
      {typeid(GameplayEffects::GameplayEffectList), &effects},
      {typeid(GameplayEffects::GameplayTag), &tags},
      {typeid(std::vector<GameplayEffects::GameplayTag>), &tags},
      {typeid(GameplayEffects::GameplayTagCollection), &tags},
      {typeid(GameplayEffects::GameplayTagRequirements), &tags},
  };
  const auto found = types.find(type);
  return found == types.end() ? nullptr : found->second;
}

// The table is fetched from the data at each lookup, not when the Names is made. The Names are
// static and made once, while the data comes with the call. The capture copies tableOf, so that it
// outlives this function.
template <class TableOf>
static Names RowsOf(std::string_view what, TableOf tableOf) {
  return {what, [=](const Data& data, const std::string& id) { return FindEnabledByID(tableOf(data), id); }};
}

// A column is called alike wherever it means the same, so that a class only marks exceptions. None where the texts of a
// column name nothing, or what another test looks for.
static std::optional<const Names*> FindNamesOfColumn(std::string_view rowClass, std::string_view column) {
  static const Names regions = RowsOf("region", [](const Data& data) { return data.WorldMap.regionData; });
  static const Names encounters = RowsOf("encounter", [](const Data& data) { return data.Encounters.encounterData; });
  static const Names quests = RowsOf("quest", [](const Data& data) { return data.Quests.questData; });
  static const Names perkLists = RowsOf("perk list", [](const Data& data) { return data.Items.PerksData; });
  static const Names factions = RowsOf("faction", [](const Data& data) { return data.WorldMap.factionData; });
  static const Names entities =
      RowsOf("spawnable entity", [](const Data& data) { return data.Encounters.encounterSpawnableEntities; });
  static const Names raiders =
      RowsOf("enemy of base defences", [](const Data& data) { return data.Encounters.baseDefenseEnemyData; });
  // Such a column may hold either kind of identifier, so both places are searched before a name is
  // refused.
  static const Names loot{"loot (see MetaLootTable and GachaData)", [](const Data& data, const std::string& id) {
                            return data.Loot.IsMetaLootTable(id) || data.Draws.GetGachaData(id);
                          }};
  // An unknown table comes back as an empty list, not as null, hence the test for emptiness.
  static const Names lootTables{"loot table", [](const Data& data, const std::string& id) {
                                  return data.Loot.IsMetaLootTable(id) || !data.Loot.GetLootTable(id).empty();
                                }};
  // GetTasksTable isn't callable on constant data, as this table is loaded when first asked for;
  // hence the cast.
  static const Names tasks{"start-up task", [](const Data& data, const std::string& id) {
                             return FindByID(&const_cast<Data&>(data).Presentation.GetTasksTable(), id) != nullptr;
                           }};
  static const Names dialogues{
      "dialogue", [](const Data& data, const std::string& id) { return data.Quests.GetDialog(id) != nullptr; }};
  // Populations have no table of their own: one exists if a spawner row in any table bears its
  // identifier, and several rows may share it.
  static const Names populations{"population", [](const Data& data, const std::string& id) {
                                   const auto rows = data.Database.GetObjectsOfType<LootTableSpawnerData>();
                                   return std::ranges::any_of(rows, [&](const auto* row) { return row->ID() == id; });
                                 }};
  // A tag has no row either; it exists as soon as one module carries it.
  static const Names moduleTags{"tag of a module", [](const Data& data, const std::string& tag) {
                                  return FindRow(data.Encounters.moduleTypeData, [&](const EncounterTypeData& module) {
                                           return module.Tags().HasKey(tag);
                                         }) != nullptr;
                                }};
  static const Names screenSounds{
      "sound of the screens (see SoundUIData)",
      [](const Data& data, const std::string& id) { return !data.Presentation.GetSoundUIData(id).empty(); }};
  // A key is a column, or a class and a column joined by a dot. Null says that a column is known
  // and must be left alone, which differs from having no entry: without one,
  // UpgradeData.SubCategory would be judged by its type. Note that PerksList names perk lists, but
  // Perks names gameplay effects.
  static const std::map<std::string_view, const Names*> columns{
      {"SpawnPrefab", &templates},
      {"CollectiblePrefab", &templates},
      {"Prefab", &templates},
      {"Template", &templates},
      {"Templates", &templates},
      {"HomebaseArtzone", &templates},
      {"BaseDefenceArtzone", &templates},
      {"SFX_Collect", &screenSounds},
      {"EquipSFX", &screenSounds},
      {"PerksList", &perkLists},
      {"Perks", &effects},
      {"RecipeResources", &resources},
      {"OutputResources", &resources},
      {"LootTable", &loot},
      {"RewardOnComplete", &loot},
      {"RewardOverride", &loot},
      {"LootTableReward", &loot},
      {"TableID", &lootTables},
      {"GachaData.MetaID", &loot},
      {"QuestID", &quests},
      {"RegionID", &regions},
      {"EncounterID", &encounters},
      {"StartupEncounter", &encounters},
      {"HarvestablePopulation", &populations},
      {"EnemyPopulation", &populations},
      {"ContainerPopulation", &populations},
      {"RarityContainerPopulation", &populations},
      {"EncounterSpawnableEntityID", &entities},
      {"Faction", &factions},
      {"Enemies", &raiders},
      {"DependsOn", &tasks},
      {"DialogDisplayedToClaim", &dialogues},
      {"DialogsTables.ID", &dialogues},
      {"NbModuleEachType", &moduleTags},
      {"Name", &texts},
      {"Names", &texts},
      {"Description", &texts},
      {"Overview", &texts},
      {"Location", &texts},
      {"Text", &texts},
      {"Title", &texts},
      {"Message", &texts},
      {"ObjectiveButtonText", &texts},
      {"DefaultText", &texts},
      {"FirstName", &texts},
      {"LastName", &texts},
      {"StringID", &texts},
      {"TabLabelStringID", &texts},
      {"FakePlayerData.SpawnPrefab", nullptr},
      {"EncounterTypeData.Name", nullptr},
      {"MapDifficultyData.Name", nullptr},
      {"GameplayEffectData.Description", &textsOrNotes},
      {"RequirementTypeData.Text", nullptr},
      {"UpgradeRecipeSubCategory", nullptr},
      {"RepairRecipeSubCategory", nullptr},
      {"RecycleRecipeSubCategory", nullptr},
      {"UpgradeData.SubCategory", nullptr},
      {"RepairData.SubCategory", nullptr},
      {"RecycleData.SubCategory", nullptr},
  };
  // The longer name comes first, so that an exception beats the general rule: Description in
  // GameplayEffectData may be a note, elsewhere it must be a text. SpawnPrefab names a template,
  // but in FakePlayerData it finds the null and isn't checked.
  for (const std::string& name : {Engine::Format("{0}.{1}", rowClass, column), std::string(column)}) {
    if (const auto found = columns.find(name); found != columns.end()) return found->second;
  }
  // No entry at all, which leaves the decision to the type of the column.
  return std::nullopt;
}

const Names* FindNames(const Engine::Class& rowClass, const Engine::Member& column) {
  const auto names = FindNamesOfColumn(rowClass.ShortName(), column.name);
  // The condition asks whether there was an entry, not whether its pointer is set. An entry of
  // null is therefore returned as it is, and the type isn't consulted.
  return names ? *names : FindNamesOfType(column.type().Info());
}

}  // namespace Game
