/*
 * Holds the pointers to the world's tables and the questions that game code asks of them. The
 * pointers start as null.
 */
#pragma once

#include "game/data/rows.h"
#include "game/data/tables/data_part.h"

namespace Game {

class FactionData;
class FakePlayerConfigData;
class FakePlayerData;
class MapRegionData;
// GetTravelCost returns it by value, so code that calls it must include the full class.
class ResourceList;
class WorldMapTravelData;
class WorldmapData;

// The world map, and those who live there.
class WorldMapTables : public DataPart {
 public:
  using DataPart::DataPart;

  Table<MapRegionData>* regionData = nullptr;
  Table<WorldmapData>* worldmapData = nullptr;
  // One record for all journeys, not a table. The member hides the class of the same name, hence
  // the qualified type.
  Game::WorldMapTravelData* WorldMapTravelData = nullptr;
  Table<FactionData>* factionData = nullptr;
  Table<FakePlayerData>* fakePlayerData = nullptr;
  Table<FakePlayerConfigData>* FakePlayerConfigData = nullptr;

  std::vector<MapRegionData*> GetRegions() const;
  MapRegionData* GetRegionData(std::string_view regionID) const;
  const Table<WorldmapData>& GetWorldmaps() const;
  WorldmapData* GetWorldmap(std::string_view id) const;
  // Empty when there is no travel data or no water currency.
  ResourceList GetTravelCost(float distance) const;
  float GetTravelTimeInDays(float distance) const;
  Rows<FakePlayerData> GetFakePlayers() const;
  FakePlayerData* GetFakePlayer(std::string_view id) const;
  Rows<FactionData> GetFactions() const;  // that players choose from
  Rows<FactionData> GetFTUEFactions() const;
  Rows<FactionData> GetAllFactions() const;
  FactionData* GetFaction(std::string_view id) const;
};

}  // namespace Game
