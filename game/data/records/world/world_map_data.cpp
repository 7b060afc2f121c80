/*
 * Names the fields of the map rows and the travel rows for the engine's reflection. Both classes
 * build directly on OverridableData and don't refer to each other.
 */
#include "game/data/records/world/world_map_data.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<WorldmapData> worldmapData("Game.WorldmapData");
static const Engine::Described<WorldMapTravelData> worldMapTravelData("Game.WorldMapTravelData");

void WorldmapData::Describe(Engine::ClassDescription<WorldmapData>& about) {
  about.Base<OverridableData>().Field<&WorldmapData::prefabID_>("PrefabID").Field<&WorldmapData::position_>("Position");
}

void WorldMapTravelData::Describe(Engine::ClassDescription<WorldMapTravelData>& about) {
  // The numbers start at 0 and the switches at off, so that is what a row has for each value it
  // leaves out. HomebasePosition is a list of numbers, unlike the vector in WorldmapData, and
  // starts empty, so its size has to be checked before a coordinate is read.
  // ResetRandomEncounterInterval is a text with its unit, not a count of seconds like
  // FixedEncounterCooldownSeconds.
  about.Base<OverridableData>()
      .Field<&WorldMapTravelData::costPerDay_>("CostPerDay")
      .Field<&WorldMapTravelData::dayDistanceValue_>("DayDistanceValue")
      .Field<&WorldMapTravelData::secondsPerDay_>("SecondsPerDay")
      .Field<&WorldMapTravelData::visibilityRadius_>("VisibilityRadius")
      .Field<&WorldMapTravelData::travelToBase_>("TravelToBase")
      .Field<&WorldMapTravelData::travelToBaseSpeed_>("TravelToBaseSpeed")
      .Field<&WorldMapTravelData::followPlayerOnReturn_>("FollowPlayerOnReturn")
      .Field<&WorldMapTravelData::encounterCheckPerDay_>("EncounterCheckPerDay")
      .Field<&WorldMapTravelData::minimumDistanceBetweenEncounters_>("MinimumDistanceBetweenEncounters")
      .Field<&WorldMapTravelData::encounterSpawnDistance_>("EncounterSpawnDistance")
      .Field<&WorldMapTravelData::fixedEncounterCooldownSeconds_>("FixedEncounterCooldownSeconds")
      .Field<&WorldMapTravelData::fixedEncounterCheckTime_>("FixedEncounterCheckTime")
      .Field<&WorldMapTravelData::fixedEncounterLevelLead_>("FixedEncounterLevelLead")
      .Field<&WorldMapTravelData::homebasePosition_>("HomebasePosition")
      .Field<&WorldMapTravelData::resetRandomEncounterInterval_>("ResetRandomEncounterInterval");
}

}  // namespace Game
