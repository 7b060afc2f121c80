#include "names.h"

#include <algorithm>
#include <map>

#include "engine/device/assets.h"
#include "engine/json/json.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/base_defense_data.h"
#include "game/data/records/encounter_data.h"
#include "game/data/records/encounter_spawnable_entity_data.h"
#include "game/data/records/encounter_type_data.h"
#include "game/data/records/faction_data.h"
#include "game/data/records/gacha_data.h"
#include "game/data/records/loot_table_data.h"
#include "game/data/records/map_region_data.h"
#include "game/data/records/perk_data.h"
#include "game/data/records/quest_data.h"
#include "game/data/records/resource_data.h"
#include "game/data/records/task_data.h"
#include "game/data/rows.h"
#include "game/effects/gameplay_tags.h"

namespace Game {

using Data = MetaDataManagerComponent;

bool IsTranslated(const std::string& key) {
  for (const Engine::TextAsset& language : Engine::Assets::All("texts")) {
    static std::map<std::string, Engine::Json> languages;
    auto [texts, isNew] = languages.try_emplace(language.Name);
    if (isNew) texts->second = Engine::ParseJson(language.Text);
    if (!texts->second.contains(key)) return false;
  }
  return true;
}

const Names Items{"item", [](const Data& data, const std::string& id) { return data.GetItemByID(id) != nullptr; }};
const Names Resources{"resource",
                      [](const Data& data, const std::string& id) { return data.GetResource(id) != nullptr; }};
const Names Effects{"gameplay effect",
                    [](const Data& data, const std::string& id) { return data.GetGameplayEffectData(id) != nullptr; }};
const Names Tags{"gameplay tag (see GameplayTags)", [](const Data&, const std::string& name) {
                   using GameplayEffects::GameplayTags;
                   return GameplayTags::Instance().IsRegistered(GameplayTags::RequestTag(name));
                 }};
const Names Loot{"loot (see MetaLootTable and GachaData)", [](const Data& data, const std::string& id) {
                   return data.IsMetaLootTable(id) || data.GetGachaData(id) != nullptr;
                 }};
const Names LootTables{"loot table", [](const Data& data, const std::string& id) {
                         return data.IsMetaLootTable(id) || !data.GetLootTable(id).empty();
                       }};
const Names TranslatedTexts{"text in every language",
                            [](const Data&, const std::string& key) { return IsTranslated(key); }};

template <class T>
static Names RowsOf(std::string_view what, Table<T>* Data::* table) {
  return {what, [=](const Data& data, const std::string& id) { return FindEnabledByID(data.*table, id) != nullptr; }};
}

const Names* FindNamesOfColumn(std::string_view rowClass, std::string_view column) {
  static const Names regions = RowsOf("region", &Data::regionData);
  static const Names encounters = RowsOf("encounter", &Data::encounterData);
  static const Names quests = RowsOf("quest", &Data::questData);
  static const Names perkLists = RowsOf("perk list", &Data::PerksData);
  static const Names factions = RowsOf("faction", &Data::factionData);
  static const Names entities = RowsOf("spawnable entity", &Data::encounterSpawnableEntities);
  static const Names raiders = RowsOf("enemy of base defences", &Data::baseDefenseEnemyData);
  static const Names tasks{"start-up task", [](const Data& data, const std::string& id) {
                             return FindByID(&const_cast<Data&>(data).GetTasksTable(), id) != nullptr;
                           }};
  static const Names dialogues{"dialogue", [](const Data& data, const std::string& id) {
                                 const Table<DialogLineData>* lines = data.GetDialog(id);
                                 return lines && !lines->empty();
                               }};
  static const Names populations{"population", [](const Data& data, const std::string& id) {
                                   const auto rows = data.Database.GetObjectsOfType<LootTableSpawnerData>();
                                   return std::ranges::any_of(rows, [&](const auto* row) { return row->ID() == id; });
                                 }};
  static const Names moduleTags{"tag of a module", [](const Data& data, const std::string& tag) {
                                  return FindRow(data.moduleTypeData, [&](const EncounterTypeData& module) {
                                           return module.Tags().HasKey(tag);
                                         }) != nullptr;
                                }};
  static const std::map<std::string_view, const Names*> columns{
      {"PerksList", &perkLists},
      {"Perks", &Effects},
      {"RecipeResources", &Resources},
      {"OutputResources", &Resources},
      {"LootTable", &Loot},
      {"RewardOnComplete", &Loot},
      {"RewardOverride", &Loot},
      {"LootTableReward", &Loot},
      {"TableID", &LootTables},
      {"GachaData.MetaID", &Loot},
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
      {"Names", &TranslatedTexts},
      {"Title", &TranslatedTexts},
      {"Message", &TranslatedTexts},
      {"QuestData.Description", &TranslatedTexts},
      {"ObjectiveButtonText", &TranslatedTexts},
      {"DefaultText", &TranslatedTexts},
      {"FirstName", &TranslatedTexts},
      {"LastName", &TranslatedTexts},
      {"DialogLineData.Text", &TranslatedTexts},
      {"StringID", &TranslatedTexts},
      {"TabLabelStringID", &TranslatedTexts},
      {"BaseDefenseData.Name", &TranslatedTexts},
  };
  const auto exact = columns.find(std::string(rowClass) + "." + std::string(column));
  if (exact != columns.end()) return exact->second;
  const auto found = columns.find(column);
  return found == columns.end() ? nullptr : found->second;
}

}  // namespace Game
