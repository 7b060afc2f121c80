/*
 * Looks up regions, world maps, factions and fake players, and works out what a journey costs. The
 * cost builds on the travel time in days and is paid in the water currency, which is taken from
 * the resource tables. World maps are found whether enabled or not; the other lookups pass over
 * disabled rows.
 */
#include "game/data/tables/world_map_tables.h"

#include "engine/base/numbers.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/records/characters/fake_player_data.h"
#include "game/data/records/world/map_region_data.h"
#include "game/data/records/world/world_map_data.h"
#include "game/data/tables/resource_tables.h"

namespace Game {

// Gives a list of its own, which the caller may sort or cut without touching the table.
std::vector<MapRegionData*> WorldMapTables::GetRegions() const {
  return FindRows(regionData, [](const MapRegionData& region) { return region.Enabled(); });
}

MapRegionData* WorldMapTables::GetRegionData(std::string_view regionID) const {
  return FindEnabledByID(regionData, regionID);
}

const Table<WorldmapData>& WorldMapTables::GetWorldmaps() const {
  return AllRows(worldmapData);
}

WorldmapData* WorldMapTables::GetWorldmap(std::string_view id) const {
  return FindByID(worldmapData, id);
}

// To the nearest day, but never less than one.
ResourceList WorldMapTables::GetTravelCost(float distance) const {
  ResourceList cost;
  // The currency must be checked first, as SetQuantity throws for a null resource; the journey
  // then costs nothing.
  if (!WorldMapTravelData || !All().Resources.WaterCurrency) return cost;
  // With 10 as the distance of a day, 26 makes 2.6 days, which count as 3; at 5 a day that costs
  // 15. A distance of 0 still counts as one day.
  const int days = std::max(1, Engine::ToInteger(GetTravelTimeInDays(distance) + 0.5f));
  // Multiplied as double, because the product of two large integers could overflow before
  // ToInteger limits it.
  cost.SetQuantity(All().Resources.WaterCurrency,
                   Engine::ToInteger(static_cast<double>(WorldMapTravelData->CostPerDay()) * days));
  return cost;
}

// Where the data names no distance for a day, every journey takes one.
float WorldMapTables::GetTravelTimeInDays(float distance) const {
  const float dayDistance = WorldMapTravelData ? WorldMapTravelData->DayDistanceValue() : 0;
  // May be a fraction, such as 1.5 for 15 at 10 a day; GetTravelCost does the rounding. The test
  // also keeps a distance of 0 out of the division.
  return dayDistance > 0 ? distance / dayDistance : 1;
}

Rows<FakePlayerData> WorldMapTables::GetFakePlayers() const {
  return EnabledRows(fakePlayerData);
}

FakePlayerData* WorldMapTables::GetFakePlayer(std::string_view id) const {
  return FindEnabledByID(fakePlayerData, id);
}

static Rows<FactionData> FactionsOfType(const Table<FactionData>* factions, FactionType type) {
  return {factions, [=](const FactionData& faction) { return faction.Enabled() && faction.FactionType() == type; }};
}

Rows<FactionData> WorldMapTables::GetFactions() const {
  return FactionsOfType(factionData, FactionType::Game);
}

Rows<FactionData> WorldMapTables::GetFTUEFactions() const {
  return FactionsOfType(factionData, FactionType::FTUE);
}

Rows<FactionData> WorldMapTables::GetAllFactions() const {
  return EnabledRows(factionData);
}

// Finds enabled factions of whatever type, unlike GetFactions and GetFTUEFactions.
FactionData* WorldMapTables::GetFaction(std::string_view id) const {
  return FindEnabledByID(factionData, id);
}

}  // namespace Game
