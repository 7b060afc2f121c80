#pragma once

#include "game/data/records/world/map_region_data.h"
#include "game/profile/remote_data_instance.h"

namespace Engine {
class GameObject;
}

namespace Game {

class MapRegionComponent;

// Whether the player can buy a region of the world map, or has bought it.
class MapRegionInstance : public RemoteDataInstance<MapRegionData> {
 public:
  MapRegionInstance() = default;  // for one that is read from a document
  explicit MapRegionInstance(MapRegionData& regionData);

  RegionState State() const { return state_; }
  void SetState(RegionState state);
  RegionState PreviousState = RegionState::unavailable;  // not saved
  Engine::Event<MapRegionInstance&> StateChanged;
  void CheckForUnlock(int radarLevel);  // it can be bought once the radar reaches it
  void Unlock() { SetState(RegionState::unlocked); }

  // What its row says
  const std::string& ID() const { return DataID(); }
  ResourceList Cost() const { return FromData(&MapRegionData::Cost); }
  ResourceList PotentialLoots() const { return FromData(&MapRegionData::PotentialLoots); }
  int MaxEncounterLevel() const { return FromData(&MapRegionData::MaxEncounterLevel); }
  int RadarLevel() const { return FromData(&MapRegionData::RadarLevel); }
  std::string Name() const { return FromData(&MapRegionData::Name); }
  std::string Description() const { return FromData(&MapRegionData::Description); }
  std::string PanelImage() const { return FromData(&MapRegionData::Image).stringValue; }

  // In the scene
  Engine::Ref<MapRegionComponent> RegionObject;
  Engine::Ref<Engine::GameObject> UIPlacement;

  static void Describe(Engine::ClassDescription<MapRegionInstance>& about);

 private:
  OverridableData* GetData(const MetaDataManagerComponent& metaData) const override;

  RegionState state_ = RegionState::unavailable;
};

}  // namespace Game
