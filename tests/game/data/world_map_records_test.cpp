/*
 * Checks the records behind the world map: regions, travel, simulated players and factions. Each
 * test ships a few rows, loads them and places the table or row in the WorldMap member by hand,
 * because the getters under test read from there. Disabled rows must vanish from lookups and
 * lists, and travel costs must follow the rounding of days.
 */
#include "game/data/records/characters/faction_data.h"
#include "game/data/records/characters/fake_player_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/world/map_region_data.h"
#include "game/data/records/world/world_map_data.h"
#include "game/data/tables/resource_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "record_columns.h"

namespace Game {
namespace {

class WorldMapRecords : public RecordFixture {};

TEST_F(WorldMapRecords, HaveTheirColumns) {
  EXPECT_COLUMNS(MapRegionData, RadarLevel, MaximumEncounters, RevealedEncounters, EncounterChancePercent,
                 MinEncounterLevel, MaxEncounterLevel, EncounterChancePercentOverride);
  EXPECT_COLUMNS(WorldMapTravelData, CostPerDay, DayDistanceValue, SecondsPerDay, VisibilityRadius, TravelToBaseSpeed,
                 EncounterCheckPerDay, MinimumDistanceBetweenEncounters, EncounterSpawnDistance,
                 FixedEncounterCooldownSeconds, FixedEncounterCheckTime, ResetRandomEncounterInterval);
  EXPECT_COLUMNS(WorldmapData, PrefabID);
  EXPECT_COLUMNS(FakePlayerData, Level, Faction, WeaponImage, WeaponLevel, Gender, AIProfile, GuildName,
                 PlayerImageOnMap, Template, BackendID, SpawnPrefab);
  EXPECT_COLUMNS(FactionData, SeasonSelectImage, SeasonTabWitchImage, SeasonMainWitchImage, SeasonEndWinningImage,
                 SelectedBg, StartupEncounter, Color);
}

TEST_F(WorldMapRecords, RegionsKeepTheirOwnChanceUntilAQuestOverridesIt) {
  Ship("RegionData", R"([
      {"ID": "North", "EncounterChancePercent": "12.5", "InitialState": "locked", "CanSpawnEncounters": "True"},
      {"ID": "Closed", "Enabled": "False"}])");
  metaData_->WorldMap.regionData = Initialized().GetTable<MapRegionData>("RegionData");
  const MapRegionData* north = metaData_->WorldMap.GetRegionData("North");
  EXPECT_EQ(north->EncounterChancePercent(), 12.5f);
  // Nothing has set an override, which reads as -1; the region's own 12.5 stands beside it
  // untouched.
  EXPECT_EQ(north->EncounterChancePercentOverride(), -1);
  EXPECT_EQ(north->InitialState(), RegionState::locked);
  // A disabled region is treated as unknown, by its name as well as in the list.
  EXPECT_EQ(metaData_->WorldMap.GetRegionData("Closed"), nullptr);
  EXPECT_EQ(metaData_->WorldMap.GetRegions().size(), 1u);
}

TEST_F(WorldMapRecords, TravelCostsWaterForEachDay) {
  // Asked before any table is loaded: the cost must come back empty rather than fail on the absent
  // travel row.
  EXPECT_TRUE(metaData_->WorldMap.GetTravelCost(100).empty()) << "without a map nobody travels";
  Ship("ResourceData", R"([{"ID": "Water"}])");
  Ship("WorldMapTravelData",
       R"([{"ID": "1", "CostPerDay": "3", "DayDistanceValue": "100"}, {"ID": "2", "CostPerDay": 2}])");
  // The cost is counted in this resource, so it has to be set before the costs below are asked
  // for.
  metaData_->Resources.WaterCurrency = (*Initialized().GetTable<ResourceData>("ResourceData"))[0];
  const Table<WorldMapTravelData>& travels = *metaData_->Database.GetTable<WorldMapTravelData>("WorldMapTravelData");
  metaData_->WorldMap.WorldMapTravelData = travels[0];
  // A day covers 100 and costs 3. Distance 0 still takes one day, 149 is 1.49 days and rounds to
  // 1, 150 is 1.5 and rounds to 2, so 2 * 3 = 6, and 1000 makes 10 days, thus 30.
  const std::pair<float, int> cases[] = {{0, 3}, {149, 3}, {150, 6}, {1000, 30}};
  for (const auto& [distance, water] : cases) {
    EXPECT_EQ(metaData_->WorldMap.GetTravelCost(distance).Quantity(metaData_->Resources.WaterCurrency), water)
        << distance;
  }
  // The time keeps its fraction, unlike the cost, which is charged for 2 whole days here.
  EXPECT_EQ(metaData_->WorldMap.GetTravelTimeInDays(150), 1.5f);

  // This row has no DayDistanceValue, so there is nothing to divide the 500 by. The cost falls
  // back to a single day, 2.
  metaData_->WorldMap.WorldMapTravelData = travels[1];
  EXPECT_EQ(metaData_->WorldMap.GetTravelCost(500).Quantity(metaData_->Resources.WaterCurrency), 2)
      << "no distance makes a day";
}

TEST_F(WorldMapRecords, SimulatedPlayersFindTheirTimingByItsName) {
  Ship("FakePlayersConfigData", R"([{"Option": "OnlineTimeInSeconds", "Minimum": "10", "Maximum": "20.5"}])");
  Ship("FakePlayerData", R"([{"ID": "Mira", "Weapon": "Axe", "Level": "7", "Template": "People/Mira"}])");
  // The result is dropped: the call is there to load the table, so that its rows can be found by
  // name below. These rows have an Option in place of an ID, and it serves as the key.
  Initialized().GetTable<FakePlayerConfigData>("FakePlayersConfigData");
  const auto* online = metaData_->Database.GetObjectAs<FakePlayerConfigData>("OnlineTimeInSeconds");
  // Stops the test here, since the pointer is used on the next line.
  ASSERT_NE(online, nullptr);
  EXPECT_EQ(online->Maximum(), 20.5f);

  metaData_->WorldMap.fakePlayerData = metaData_->Database.GetTable<FakePlayerData>("FakePlayerData");
  // The cell holds a name, but the record gives the category that belongs to it.
  EXPECT_EQ(metaData_->WorldMap.GetFakePlayer("Mira")->Weapon(), metaData_->GetCategory("Axe"));
}

TEST_F(WorldMapRecords, PlayersChooseAmongTheFactionsOfTheGame) {
  // Novices has no FactionType and is found among the FTUE factions, while Ravens is of type Game
  // and can be chosen. Wolves would be of that type too, but is disabled, so it is missing from
  // the lookup and from the count of 2.
  Ship("FactionData", R"([
      {"ID": "Novices"},
      {"ID": "Ravens", "FactionType": "Game", "HomebasePosition": "1,2,-3", "LightSettings": "Dusk,Dawn"},
      {"ID": "Wolves", "FactionType": "Game", "Enabled": "False"}])");
  metaData_->WorldMap.factionData = Initialized().GetTable<FactionData>("FactionData");
  const Table<FactionData>& factions = *metaData_->WorldMap.factionData;
  EXPECT_EQ(metaData_->WorldMap.GetFactions().FirstOrNone(), factions[1]);
  EXPECT_EQ(metaData_->WorldMap.GetFTUEFactions().FirstOrNone(), factions[0]);
  EXPECT_EQ(std::ranges::distance(metaData_->WorldMap.GetAllFactions()), 2);
  EXPECT_EQ(metaData_->WorldMap.GetFaction("Wolves"), nullptr);
  EXPECT_EQ(factions[1]->HomebasePosition(), (Engine::Vector3{1, 2, -3}));
}

}  // namespace
}  // namespace Game
