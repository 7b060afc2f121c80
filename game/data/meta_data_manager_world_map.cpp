/*
 * Answers questions about regions, world maps, travel, fake players and factions. Most lookups
 * skip disabled rows. Travel cost builds on travel time, and both cope with a missing travel row.
 */
#include "engine/base/numbers.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/records/characters/fake_player_data.h"
#include "game/data/records/world/map_region_data.h"
#include "game/data/records/world/world_map_data.h"

namespace Game {

std::vector<MapRegionData*> MetaDataManagerComponent::GetRegions() const {
  return FindRows(regionData, [](const MapRegionData& region) { return region.Enabled(); });
}

MapRegionData* MetaDataManagerComponent::GetRegionData(std::string_view regionID) const {
  return FindEnabledByID(regionData, regionID);
}

const Table<WorldmapData>& MetaDataManagerComponent::GetWorldmaps() const {
  return AllRows(worldmapData);
}

WorldmapData* MetaDataManagerComponent::GetWorldmap(std::string_view id) const {
  return FindByID(worldmapData, id);
}

// To the nearest day, but never less than one.
ResourceList MetaDataManagerComponent::GetTravelCost(float distance) const {
  ResourceList cost;
  // Without a travel row or a water currency the list is empty, so the journey costs nothing.
  if (!WorldMapTravelData || !WaterCurrency) return cost;
  // With 10 as the distance of a day, 26 gives 2.6 and so 3 days, and at 5 water a day the cost is
  // 15. A distance of 3 gives 0.3, which still counts as one day.
  const int days = std::max(1, Engine::ToInteger(GetTravelTimeInDays(distance) + 0.5f));
  cost.SetQuantity(WaterCurrency, Engine::ToInteger(static_cast<double>(WorldMapTravelData->CostPerDay()) * days));
  return cost;
}

// Where the data names no distance for a day, every journey takes one.
float MetaDataManagerComponent::GetTravelTimeInDays(float distance) const {
  // A missing row counts as 0, and the test below keeps 0 from being divided by.
  const float dayDistance = WorldMapTravelData ? WorldMapTravelData->DayDistanceValue() : 0;
  return dayDistance > 0 ? distance / dayDistance : 1;
}

Rows<FakePlayerData> MetaDataManagerComponent::GetFakePlayers() const {
  return EnabledRows(fakePlayerData);
}

FakePlayerData* MetaDataManagerComponent::GetFakePlayer(std::string_view id) const {
  return FindEnabledByID(fakePlayerData, id);
}

// The type is captured by value because the filter is used after this function has returned.
static Rows<FactionData> FactionsOfType(const Table<FactionData>* factions, FactionType type) {
  return {factions, [=](const FactionData& faction) { return faction.Enabled() && faction.FactionType() == type; }};
}

Rows<FactionData> MetaDataManagerComponent::GetFactions() const {
  return FactionsOfType(factionData, FactionType::Game);
}

Rows<FactionData> MetaDataManagerComponent::GetFTUEFactions() const {
  return FactionsOfType(factionData, FactionType::FTUE);
}

// Enabled factions of whatever type, where the two getters above keep to one type each.
Rows<FactionData> MetaDataManagerComponent::GetAllFactions() const {
  return EnabledRows(factionData);
}

FactionData* MetaDataManagerComponent::GetFaction(std::string_view id) const {
  return FindEnabledByID(factionData, id);
}

}  // namespace Game
