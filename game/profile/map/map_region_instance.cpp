/*
 * Keeps how far the player has come with a region: it starts in the state its row gives and goes
 * on by radar level or purchase.
 */
#include "game/profile/map/map_region_instance.h"

#include "engine/reflect/description.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/world_map_tables.h"

namespace Game {

static const Engine::Described<MapRegionInstance> mapRegionInstanceClass("Game.MapRegionInstance");

void MapRegionInstance::Describe(Engine::ClassDescription<MapRegionInstance>& about) {
  about.Base<RemoteDataInstanceBase>().Field<&MapRegionInstance::state_>("state").Saved();
}

MapRegionInstance::MapRegionInstance(MapRegionData& regionData) : state_(regionData.InitialState()) {
  AssignData(&regionData);
}

OverridableData* MapRegionInstance::GetData(const MetaDataManagerComponent& metaData) const {
  return metaData.WorldMap.GetRegionData(DataID());
}

void MapRegionInstance::SetState(RegionState state) {
  if (state == state_) return;
  // Both states are in place before the event, so that a subscriber can compare them.
  PreviousState = std::exchange(state_, state);
  StateChanged.Raise(*this);
}

void MapRegionInstance::CheckForUnlock(int radarLevel) {
  // Only an unavailable region moves, so an unlocked one is never locked again. With a RadarLevel
  // of 3, radar 3 is enough and 2 is not.
  if (Data() && state_ == RegionState::unavailable && radarLevel >= RadarLevel()) SetState(RegionState::locked);
}

}  // namespace Game
