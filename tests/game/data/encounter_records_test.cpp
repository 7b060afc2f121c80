/*
 * Covers the data from which encounters are built: the encounters themselves, their modules and
 * populations, spawnable entities, difficulty by level, and the waves of base defences. Some tests
 * read rows and check their converted cells. Others assign tables to metaData_->Encounters and
 * check its lookups, including what they return before a table is there or when no row fits.
 * LogLines objects are created late in a test, so that they count just the messages of the calls
 * after them.
 */
#include <algorithm>

#include "game/data/records/buildings/base_defense_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/world/encounter_data.h"
#include "game/data/records/world/encounter_difficulty_data.h"
#include "game/data/records/world/encounter_spawnable_entity_data.h"
#include "game/data/records/world/encounter_type_data.h"
#include "game/data/records/world/loot_table_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/resource_tables.h"
#include "log_lines.h"
#include "record_columns.h"

namespace Game {
namespace {

class EncounterRecords : public RecordFixture {
 protected:
  // Joins identifiers into one text to compare a whole result with its order. A space follows each
  // of them, hence "Camp Cave " in the tests, and an empty result gives "".
  template <class Rows>
  static std::string IDs(const Rows& rows) {
    std::string ids;
    for (const auto* row : rows) ids += row->ID() + " ";
    return ids;
  }
};

TEST_F(EncounterRecords, HaveTheirColumns) {
  EXPECT_COLUMNS(EncounterData, SpawnPrefab, PanelBannerImage, PanelMiddleImage, PanelEncounterImage, EncounterIcon,
                 LiveEndScore, LeaderboardName, FlashLight, Weight, MinimumPlayerLevel, MaximumPlayerLevel, ShellToLoad,
                 Size, SceneToLoad, RegionID, POI);
  EXPECT_COLUMNS(EncounterTypeData, Name, Template, Size, Weight, HarvestablePopulation, EnemyPopulation,
                 ContainerPopulation, RarityContainerPopulation);
  EXPECT_COLUMNS(EncounterSpawnableEntityData, Level, LootTable);
  EXPECT_COLUMNS(EncounterDeltaLevelConfig, Delta, Color);
  EXPECT_COLUMNS(MapDifficultyData, Name, NbModule);
  EXPECT_COLUMNS(LootTableSpawnerData, MinimumQuantity, MaximumQuantity, Weight, SpawnerID, EncounterSpawnableEntityID,
                 MinPlayerLevel, MaxPlayerLevel, MinEncounterDifficulty, MaxEncounterDifficulty, MinGuaranteed,
                 MaxGuaranteed);
  EXPECT_COLUMNS(MetaLootTableData, MetaID, TableID, Guaranteed);
  EXPECT_COLUMNS(LootTableData, RollID, Guaranteed, GuaranteedReset, RewardOverride);
  EXPECT_COLUMNS(BaseDefenseData, Name, MinRequiredLevel, TotalWaves);
  EXPECT_COLUMNS(BaseDefenseWaveData, WaveNumber, MinDelay, MaxDelay, TimerNextWave);
}

TEST_F(EncounterRecords, EncountersAreReadFromTheirTable) {
  Ship("ResourceData", R"([{"ID": "Wood"}])");
  // The three rows differ in OverrideExploreEntry and FootStepWeathers on purpose: filled in Camp,
  // empty in Free and missing in Plain.
  Ship("EncounterData", R"([
      {"ID": "Camp", "Name": "CAMP", "Names": "A,B,C", "EncounterGeneration": "fixedEncounter", "EncounterType": "boss",
       "Biome": "Swamp", "Tags": "river,urban", "RegionID": "North", "POI": "Gate", "EncounterTimeExpire": "1h",
       "SceneWeathers": "Fog,Rain", "PanelBannerImage": "UI/Camp", "Unique": "True", "PotentialLoots": "Wood:3",
       "OverrideExploreEntry": "Wood:2", "FootStepWeathers": "Mud", "SprintWeathers": "Splashes"},
      {"ID": "Free", "OverrideExploreEntry": "", "FootStepWeathers": ""},
      {"ID": "Plain", "Name": "PLAIN"}])");
  metaData_->Resources.resourceData = Initialized().GetTable<ResourceData>("ResourceData");
  ResourceData* wood = (*metaData_->Resources.resourceData)[0];
  // The amounts in the encounter rows name Wood, so the dictionary has to know it before that
  // table is read.
  metaData_->Resources.resourceDataDictionary.Add("Wood", wood);
  Table<EncounterData>& encounters = *metaData_->Database.GetTable<EncounterData>("EncounterData");

  EncounterData& camp = *encounters[0];
  EXPECT_EQ(camp.EncounterGeneration(), EncounterGenerationType::fixedEncounter);
  EXPECT_EQ(camp.EncounterType(), EncounterType::boss);
  EXPECT_EQ(camp.Biome(), BiomeType::Swamp);
  EXPECT_EQ(camp.Tags(), (std::vector{ShellTag::river, ShellTag::urban}));
  // The position is RegionID and POI joined by a dot.
  EXPECT_EQ(camp.Position(), "North.Gate");
  EXPECT_EQ(camp.EncounterTimeExpire(), TimerDuration(3600));
  EXPECT_EQ(camp.SceneWeathers(), (std::vector<std::string>{"Fog", "Rain"}));
  EXPECT_EQ(camp.PanelBannerImage(), ResourcePath("UI/Camp"));
  EXPECT_TRUE(camp.Unique());
  EXPECT_EQ(camp.PotentialLoots().Quantity(wood), 3);

  // An optional keeps an empty cell apart from a missing one. A plain list would be empty in both
  // cases, and a free encounter could not be told from one with the usual cost.
  EXPECT_EQ(camp.OverrideExploreEntry()->Quantity(wood), 2);
  EXPECT_TRUE(encounters[1]->OverrideExploreEntry()->empty()) << "exploring it is free";
  EXPECT_FALSE(encounters[2]->OverrideExploreEntry()) << "it costs what its level costs";
  EXPECT_TRUE(camp.FootStepWeathers() == "Mud" && camp.SprintWeathers() == "Splashes");
  // The same distinction holds for the weather texts: empty for the second row, no value for the
  // third.
  EXPECT_TRUE(encounters[1]->FootStepWeathers() == "" && !encounters[2]->FootStepWeathers());

  // DrawName changes the record: the drawn name is afterwards the first of Names(), which is why
  // camp is not const. The names may change places but none may get lost, and a record without
  // Names uses its Name.
  const std::string name = camp.DrawName();
  EXPECT_EQ(name, camp.Names()[0]);
  EXPECT_TRUE(std::ranges::is_permutation(camp.Names(), std::vector<std::string>{"A", "B", "C"}));
  EXPECT_EQ(encounters[2]->DrawName(), "PLAIN");
}

TEST_F(EncounterRecords, ModulesNameTheirTagsAndPopulations) {
  Ship("ForestTypeData", R"([
      {"ID": "Hut", "Type": "Landmark", "Difficulty": "very_hard", "Tags": "Wood:2,Camp:1", "EnemyPopulation": "Wolves",
       "CharacterClasses": "Bow,Melee"},
      {"ID": "Glade"}])");
  Ship("MapDifficultyData",
       R"([{"MapDifficulty": "hard", "NbModuleEachType": "Wood:3", "LandmarkPopulation": "Hut:1_4"}])");
  // The name of a table and the class of its rows are independent, so a table called
  // ForestTypeData can be read as EncounterTypeData.
  const Table<EncounterTypeData>& modules = *Initialized().GetTable<EncounterTypeData>("ForestTypeData");
  EXPECT_EQ(modules[0]->Type(), EncounterSpawnType::Landmark);
  EXPECT_EQ(modules[0]->Difficulty(), EncounterDifficulty::very_hard);
  // The keys are joined in the order of the cell, without their numbers and without a separator:
  // "Wood:2,Camp:1" gives "WoodCamp".
  EXPECT_EQ(modules[0]->TagsString(), "WoodCamp");
  EXPECT_EQ(modules[0]->EnemyPopulation(), "Wolves");
  EXPECT_EQ(modules[0]->CharacterClasses(), (std::vector{EClass::Bow, EClass::Melee}));
  EXPECT_EQ(modules[1]->TagsString(), "");

  const MapDifficultyData& hard = *(*metaData_->Database.GetTable<MapDifficultyData>("MapDifficultyData"))[0];
  EXPECT_EQ(hard.MapDifficulty(), EncounterDifficulty::hard);
  // The second argument is what a missing key would give, so it differs from the expected 3.
  EXPECT_EQ(hard.NbModuleEachType().ValueOr("Wood", 0), 3);
  // The underscore separates both ends of a range, so "1_4" is 1 to 4.
  EXPECT_EQ(hard.LandmarkPopulation().ValueOr("Hut", {}), (MinMaxIntData{{1, 4}}));
}

TEST_F(EncounterRecords, PopulatingCellsCollectRangesUnderTheirKeys) {
  // Commas separate the entries, "=" ends a key, "||" separates ranges and ":" ends the name of a
  // range. Forest comes twice, and Deer is added to its Wolf and Bear. "Bear : 1" loses its spaces
  // and gets 1 for both ends, "odd" has no range and is dropped, and Empty stays as a key without
  // ranges.
  const EncounterPopulatingList populations("Forest=Wolf:2_5||Bear : 1,Cave=Bat:3||odd,Forest=Deer:4,Empty");
  // Keys keep the order in which they first appear, so the second Forest adds no further entry.
  ASSERT_EQ(populations.List(), (std::vector<std::string>{"Forest", "Cave", "Empty"}));
  const MinMaxIntList& forest = *populations.Find("Forest");
  EXPECT_EQ(forest.List(), (std::vector<std::string>{"Wolf", "Bear", "Deer"}));
  EXPECT_EQ(forest.ValueOr("Wolf", {}), (MinMaxIntData{{2, 5}}));
  EXPECT_EQ(forest.ValueOr("Bear", {}), (MinMaxIntData{{1, 1}}));
  EXPECT_EQ(populations.Find("Cave")->size(), 1u);
  EXPECT_TRUE(populations.Find("Empty")->empty());
}

TEST_F(EncounterRecords, SpawnableEntitiesFitTheirBiomeOrAny) {
  // All four rows share one identifier, so the biome, the rarity and being enabled have to decide
  // between them.
  Ship("EncounterSpawnableEntities", R"([
      {"ID": "Wolf", "Rarity": "Rare", "Biome": "Forest", "Templates": "Wolves/Grey"},
      {"ID": "Wolf", "Rarity": "Rare"},
      {"ID": "Wolf", "Rarity": "Common", "Biome": "Forest"},
      {"ID": "Wolf", "Rarity": "Rare", "Biome": "Tundra", "Enabled": "False"}])");
  metaData_->Encounters.encounterSpawnableEntities =
      Initialized().GetTable<EncounterSpawnableEntityData>("EncounterSpawnableEntities");
  const Table<EncounterSpawnableEntityData>& rows = *metaData_->Encounters.encounterSpawnableEntities;
  using Found = std::vector<EncounterSpawnableEntityData*>;
  // The row without a biome fits Forest too, and the third row fails by its rarity.
  EXPECT_EQ(metaData_->Encounters.GetEncountersType("Wolf", BiomeType::Forest, Rarity::Rare),
            (Found{rows[0], rows[1]}));
  // The Tundra row is disabled, which leaves the one that fits everywhere.
  EXPECT_EQ(metaData_->Encounters.GetEncountersType("Wolf", BiomeType::Tundra, Rarity::Rare), (Found{rows[1]}));
  // Asking for Any puts no limit on the biome, so the Forest row is found as well.
  EXPECT_EQ(metaData_->Encounters.GetEncountersType("Wolf", BiomeType::Any, Rarity::Rare), (Found{rows[0], rows[1]}));
  EXPECT_EQ(metaData_->Encounters.GetEncountersType("Bear", BiomeType::Any, Rarity::Rare), Found{});

  LogLines log;
  // There is one template to choose from, which makes the random choice predictable.
  EXPECT_EQ(rows[0]->GetRandomTemplate(), ResourcePath("Wolves/Grey"));
  EXPECT_TRUE(log.lines.empty());
  EXPECT_EQ(rows[1]->GetRandomTemplate(), ResourcePath()) << "it has none";
  EXPECT_EQ(log.lines.size(), 1u);
}

TEST_F(EncounterRecords, EncountersAreFoundForALevelAndARegion) {
  // The ranges of Camp and Cave touch at level 5. Old would fit every level asked for below, and
  // so shows that disabled rows are left out.
  Ship("EncounterData", R"([
      {"ID": "Camp", "MinimumPlayerLevel": "5", "MaximumPlayerLevel": "10", "RegionID": "North"},
      {"ID": "Cave", "MinimumPlayerLevel": "1", "MaximumPlayerLevel": "5", "RegionID": "South"},
      {"ID": "Old", "MinimumPlayerLevel": "1", "MaximumPlayerLevel": "50", "Enabled": "False"}])");
  EXPECT_EQ(IDs(metaData_->Encounters.GetEncounters()), "") << "before the load";
  metaData_->Encounters.encounterData = Initialized().GetTable<EncounterData>("EncounterData");
  EXPECT_EQ(IDs(metaData_->Encounters.GetEncounters()), "Camp Cave ");
  // With true the disabled rows are included.
  EXPECT_EQ(IDs(metaData_->Encounters.GetEncounters(true)), "Camp Cave Old ");
  EXPECT_EQ(metaData_->Encounters.GetEncounter("Old")->ID(), "Old") << "saved encounters need theirs, disabled or not";
  // Unlike the lookup of characters, this one heeds upper and lower case.
  EXPECT_EQ(metaData_->Encounters.GetEncounter("old"), nullptr);
  EXPECT_EQ(IDs(metaData_->Encounters.GetEncountersForLevel(4)), "Cave ");
  // Both ends of a range belong to it: Cave ends at 5 and Camp begins there.
  EXPECT_EQ(IDs(metaData_->Encounters.GetEncountersForLevel(5)), "Camp Cave ");
  EXPECT_EQ(IDs(metaData_->Encounters.GetEncountersForLevel(10)), "Camp ");
  EXPECT_EQ(IDs(metaData_->Encounters.GetEncountersForLevel(11)), "");
  // Region and level must both fit. Camp allows level 5 too but lies in the North.
  EXPECT_EQ(IDs(metaData_->Encounters.GetEncountersForRegion("South", 5)), "Cave ");
}

TEST_F(EncounterRecords, TheLevelOfAnEncounterGradesIt) {
  Ship("ResourceData", R"([{"ID": "Water"}])");
  // The row for level 4 is disabled, so asking for that level has to end like asking for one
  // without a row.
  Ship("EncounterDifficultyRarity", R"([
      {"ID": "1", "EncounterLevel": "3", "ModuleDifficulty": "difficulty2", "Rarity": "Rare", "Cost": "Water:4"},
      {"ID": "2", "EncounterLevel": "4", "Rarity": "Epic", "Enabled": "False"}])");
  metaData_->Resources.resourceData = Initialized().GetTable<ResourceData>("ResourceData");
  metaData_->Resources.resourceDataDictionary.Add("Water", (*metaData_->Resources.resourceData)[0]);
  metaData_->Encounters.encounterDifficultyRaritiesData =
      metaData_->Database.GetTable<EncounterDifficultyRarity>("EncounterDifficultyRarity");
  EXPECT_EQ(metaData_->Encounters.GetEncounterRarityByEncounterLevel(3), Rarity::Rare);
  EXPECT_EQ(metaData_->Encounters.GetModuleDifficultyByEncounterLevel(3), EncounterDifficulty::difficulty2);
  // Addresses are compared because the cost is returned as a reference into the row and not as a
  // copy.
  EXPECT_EQ(&metaData_->Encounters.GetExploreCost(3),
            &(*metaData_->Encounters.encounterDifficultyRaritiesData)[0]->Cost());

  LogLines log;
  EXPECT_EQ(metaData_->Encounters.GetEncounterRarityByEncounterLevel(4), Rarity::None);
  EXPECT_EQ(metaData_->Encounters.GetModuleDifficultyByEncounterLevel(4), EncounterDifficulty::none);
  EXPECT_TRUE(metaData_->Encounters.GetExploreCost(4).empty());
  // Each of the three lookups logs a message of its own, in the order of the calls above, and
  // still returns a value its caller can use: None, none or an empty cost.
  EXPECT_EQ(log.lines, (std::vector<std::string>{
                           "Rarity not found for encounter level 4", "ModuleDifficulty not found for encounter level 4",
                           "Cannot find encounter difficulty rarity data for encounter level:[4]"}));
}

TEST_F(EncounterRecords, TheDifferenceOfLevelsHasAConfiguration) {
  EXPECT_EQ(metaData_->Encounters.GetEncounterDeltaLevelConfig(1).Difficulty(), EncounterDifficulty::none)
      << "without a table";
  Ship("EncounterDeltaLevelConfig", R"([{"Delta": "-2"}, {"Delta": "0"}, {"Delta": "2"}])");
  metaData_->Encounters.encounterDeltaLevelConfigs =
      Initialized().GetTable<EncounterDeltaLevelConfig>("EncounterDeltaLevelConfig");
  // A row with the exact difference wins. Above the largest one that row is used, so 5 gives 2.
  // Other differences without a row get -2, even 1, which lies between 0 and 2.
  const std::pair<int, int> cases[] = {{-2, -2}, {0, 0}, {2, 2}, {5, 2}, {-5, -2}, {1, -2}};
  for (const auto& [delta, expected] : cases) {
    EXPECT_EQ(metaData_->Encounters.GetEncounterDeltaLevelConfig(delta).Delta(), expected) << delta;
  }
}

TEST_F(EncounterRecords, BaseDefencesHaveWavesOfEnemies) {
  Ship("BaseDefenseEnemyData", R"([{"ID": "Ghoul", "Prefab": "Enemies/Ghoul"}])");
  Ship("Siege", R"([{"ID": "1", "Enemies": "Ghoul,Witch", "EnemyCount": "5,1", "TimerNextWave": "30"}])");
  Database& database = Initialized();
  // The result is not needed. Reading the table puts Ghoul into the index by identifier, where the
  // prefab is found later.
  database.GetTable<BaseDefenseEnemyData>("BaseDefenseEnemyData");
  // The waves of a defence are a table of their own, kept under its name. A name that was not
  // added gives null.
  metaData_->Encounters.allWaves.Add("Siege", database.GetTable<BaseDefenseWaveData>("Siege"));
  const BaseDefenseWaveData& wave = *(*metaData_->Encounters.GetBaseDefenseWaves("Siege"))[0];
  EXPECT_EQ(wave.Enemies(), (std::vector<std::string>{"Ghoul", "Witch"}));
  // Enemies and EnemyCount run in parallel: five of Ghoul and one of Witch.
  EXPECT_EQ(wave.EnemyCount(), (std::vector{5, 1}));
  EXPECT_EQ(metaData_->Encounters.GetBaseDefenseWaves("Quiet"), nullptr);
  EXPECT_EQ(metaData_->Encounters.GetBaseDefenseEnemyPrefab("Ghoul"), "Enemies/Ghoul");
  LogLines log;
  // Witch is named by the wave but has no row among the enemies, so the prefab is empty and the
  // log gets one line.
  EXPECT_EQ(metaData_->Encounters.GetBaseDefenseEnemyPrefab("Witch"), "");
  EXPECT_EQ(log.lines.size(), 1u);
}

}  // namespace
}  // namespace Game
