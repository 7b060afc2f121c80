/*
 * Turns the encounter that a live event's document describes into the records that the rest of the
 * game works with. Reflection learns the members from the Describe methods; on the filled struct,
 * ConvertToData builds the record of the encounter and ModuleInfo::ConvertToData that of a single
 * module. Spawn limits and loot overrides have no place in those records, so they are asked for
 * here. They are kept as compact text and parsed anew on each call, which leaves the struct itself
 * unchanged.
 */
#include "game/data/records/world/custom_live_encounter_data.h"

#include <algorithm>

#include "engine/base/find.h"
#include "engine/reflect/description.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/encounter_tables.h"

namespace Game {

using Live = CustomLiveEncounterData;

// These objects are built during static initialisation. The names are plain strings, so renaming a
// type in C++ doesn't change the name that reflection gets.
static const Engine::Described<Live::ChestLootOverride> chest("Game.CustomLiveEncounterData.ChestLootOverride");
static const Engine::Described<Live::ModuleInfo> module("Game.CustomLiveEncounterData.ModuleInfo");
static const Engine::Described<Live::MiscObject> object("Game.CustomLiveEncounterData.MiscObject");
static const Engine::Described<Live> encounter("Game.CustomLiveEncounterData");

void Live::ChestLootOverride::Describe(Engine::ClassDescription<ChestLootOverride>& about) {
  // Outer ties the nested struct to the encounter, in keeping with the dotted name under which it
  // is registered.
  about.Outer<Live>().Field<&ChestLootOverride::Name>("Name").Field<&ChestLootOverride::LootTable>("LootTable");
}

void Live::ModuleInfo::Describe(Engine::ClassDescription<ModuleInfo>& about) {
  about.Outer<Live>()
      .Field<&ModuleInfo::ID>("ID")
      .Field<&ModuleInfo::Template>("Template")
      .Field<&ModuleInfo::EncounterPopulation>("EncounterPopulation")
      .Field<&ModuleInfo::ContainerPopulation>("ContainerPopulation")
      .Field<&ModuleInfo::RarityContainerPopulation>("RarityContainerPopulation")
      .Field<&ModuleInfo::HarvestablePopulation>("HarvestablePopulation")
      .Field<&ModuleInfo::SpawnerLootOverrides>("SpawnerLootOverrides")
      .Field<&ModuleInfo::Position>("Position")
      .Field<&ModuleInfo::LootOverrides>("LootOverrides");
}

void Live::MiscObject::Describe(Engine::ClassDescription<MiscObject>& about) {
  about.Outer<Live>()
      .Field<&MiscObject::Name>("Name")
      .Field<&MiscObject::Template>("Template")
      .Field<&MiscObject::Position>("Position")
      .Field<&MiscObject::LootOverrides>("LootOverrides");
}

void Live::Describe(Engine::ClassDescription<Live>& about) {
  about.Field<&Live::SceneToLoad>("SceneToLoad")
      .Field<&Live::ShellToLoad>("ShellToLoad")
      .Field<&Live::Size>("Size")
      .Field<&Live::RegionID>("RegionID")
      .Field<&Live::POI>("POI")
      .Field<&Live::Name>("Name")
      .Field<&Live::Description>("Description")
      .Field<&Live::EncounterType>("EncounterType")
      .Field<&Live::PanelBannerImage>("PanelBannerImage")
      .Field<&Live::PanelEncounterImage>("PanelEncounterImage")
      .Field<&Live::EncounterIcon>("EncounterIcon")
      .Field<&Live::SceneWeathers>("SceneWeathers")
      .Field<&Live::FootStepWeathers>("FootStepWeathers")
      .Field<&Live::SpawnPrefab>("SpawnPrefab")
      .Field<&Live::Difficulty>("Difficulty")
      .Field<&Live::SpawnLimits>("SpawnLimits")
      .Field<&Live::Modules>("Modules")
      .Field<&Live::MiscObjects>("MiscObjects");
}

// The document doesn't name it, and neither does the region's row: its other places do.
static BiomeType BiomeOfRegion(const std::string& regionID) {
  // Without the tables there is nothing to search. Tundra is also what EncounterFields starts
  // with.
  if (!FindMetaData()) return BiomeType::Tundra;
  // Kept in a local, so that the iterator found and the end it is compared with belong to the same
  // sequence.
  const auto places = MetaData().Encounters.GetEncounters();
  // The elements are pointers, and the projection calls RegionID through them. The first encounter
  // of the region decides, even if later ones have another biome.
  const auto place = std::ranges::find(places, regionID, &EncounterData::RegionID);
  return place == places.end() ? BiomeType::Tundra : (*place)->Biome();
}

std::unique_ptr<EncounterData> Live::ConvertToData() const {
  // What isn't set below keeps the default of EncounterFields, for example a Weight of 0 and
  // Unique as false.
  EncounterFields fields;
  fields.EncounterGeneration = EncounterGenerationType::eventEncounter;
  fields.OnlineEncounter = true;
  fields.FromServer = true;
  fields.SceneToLoad = SceneToLoad;
  fields.ShellToLoad = ShellToLoad;
  fields.Size = Size;
  fields.RegionID = RegionID;
  fields.POI = POI;
  fields.SpawnPrefab = SpawnPrefab;
  fields.PanelBannerImage = PanelBannerImage;
  fields.PanelEncounterImage = PanelEncounterImage;
  fields.Biome = BiomeOfRegion(RegionID);
  // The fields are moved away here and must not be read afterwards. Name and description aren't
  // among them, so they are set on the finished record.
  auto data = std::make_unique<EncounterData>(std::move(fields));
  data->SetName(Name);
  data->SetDescription(Description);
  return data;
}

const Live::ModuleInfo* Live::GetModule(std::string_view id) const {
  // The result points into Modules instead of to a copy, so it holds only while that vector stays
  // alive and unchanged.
  return Engine::FirstOrNone(Modules, id, &ModuleInfo::ID);
}

// An identifier may contain "_" itself: the last one stands before the number.
std::vector<Live::SpawnLimit> Live::GetGlobalSpawnLimits() const {
  std::vector<SpawnLimit> limits;
  for (const std::string_view entry : Engine::Split(SpawnLimits, ',')) {
    // In "Zombie_Runner_5" the last "_" is at 13, which gives "Zombie_Runner" and 5. Searching
    // from the front would cut at 6 and leave "Runner_5", which is no number.
    const size_t separator = entry.rfind('_');
    if (separator == std::string_view::npos) continue;
    CategoryData* subCategory = FindMetaData()->GetCategory(entry.substr(0, separator));
    const std::optional<int> count = Engine::Parse<int>(entry.substr(separator + 1));
    // An unknown subcategory or an unreadable number drops just this entry. Entries that repeat a
    // subcategory are not merged: each gets its own limit, in the order of the text.
    if (subCategory && count) limits.push_back({subCategory, *count});
  }
  return limits;
}

std::unique_ptr<EncounterTypeData> Live::ModuleInfo::ConvertToData() const {
  auto data = std::make_unique<EncounterTypeData>();
  // The record gets the module's own identifier, so GetModule can lead from it back to the
  // ModuleInfo, which still holds the position and the loot overrides.
  data->SetID(ID);
  data->SetTemplate(Template);
  data->SetEnemyPopulation(EncounterPopulation);
  data->SetContainerPopulation(ContainerPopulation);
  data->SetRarityContainerPopulation(RarityContainerPopulation);
  data->SetHarvestablePopulation(HarvestablePopulation);
  return data;
}

std::string Live::ModuleInfo::GetEncounterLootOverride(std::string_view encounterSpawnerID) const {
  for (const std::string_view entry : Engine::Split(SpawnerLootOverrides, ',')) {
    // With "GateSpawner=BanditLoot,CaveSpawner=WolfLoot" and "CaveSpawner", the first entry
    // doesn't match and the second returns "WolfLoot". An entry without "=" has one part and is
    // passed over before parts[1] is read; of several matches the first wins.
    const std::vector<std::string_view> parts = Engine::Split(entry, '=');
    if (parts.size() > 1 && parts[0] == encounterSpawnerID) return std::string(parts[1]);
  }
  return {};
}

}  // namespace Game
