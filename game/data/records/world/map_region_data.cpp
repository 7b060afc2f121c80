/*
 * Names the fields of a map region for the engine's reflection, on top of those that MenuItemData
 * describes.
 */
#include "game/data/records/world/map_region_data.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<MapRegionData> mapRegionDataClass("Game.MapRegionData");

void MapRegionData::Describe(Engine::ClassDescription<MapRegionData>& about) {
  // CanSpawnEncounters and EncounterChancePercentOverride are described like the rest, although
  // setters can change them later. The override starts at -1, which means none, whereas 0 is a
  // real override with no chance at all.
  about.Base<MenuItemData>()
      .Field<&MapRegionData::cost_>("Cost")
      .Field<&MapRegionData::potentialLoots_>("PotentialLoots")
      .Field<&MapRegionData::radarLevel_>("RadarLevel")
      .Field<&MapRegionData::maximumEncounters_>("MaximumEncounters")
      .Field<&MapRegionData::revealedEncounters_>("RevealedEncounters")
      .Field<&MapRegionData::encounterChancePercent_>("EncounterChancePercent")
      .Field<&MapRegionData::initialState_>("InitialState")
      .Field<&MapRegionData::canSpawnEncounters_>("CanSpawnEncounters")
      .Field<&MapRegionData::minEncounterLevel_>("MinEncounterLevel")
      .Field<&MapRegionData::maxEncounterLevel_>("MaxEncounterLevel")
      .Field<&MapRegionData::encounterChancePercentOverride_>("EncounterChancePercentOverride");
}

}  // namespace Game
