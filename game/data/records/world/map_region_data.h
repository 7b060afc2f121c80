#pragma once

#include "game/data/enumerations/world_map_enumerations.h"
#include "game/data/records/items/item_data.h"

namespace Game {

// A region of the world map, which the player unlocks and in which encounters appear.
class MapRegionData : public MenuItemData {
 public:
  const ResourceList& Cost() const { return cost_; }  // of unlocking it
  const ResourceList& PotentialLoots() const { return potentialLoots_; }
  int RadarLevel() const { return radarLevel_; }                            // from which on the region can be bought
  int MaximumEncounters() const { return maximumEncounters_; }              // random ones, at once
  int RevealedEncounters() const { return revealedEncounters_; }            // while it is locked
  float EncounterChancePercent() const { return encounterChancePercent_; }  // of a new one at each check
  // Counts in place of it unless it is below 0. Quests set it.
  float EncounterChancePercentOverride() const { return encounterChancePercentOverride_; }
  void SetEncounterChancePercentOverride(float percent) { encounterChancePercentOverride_ = percent; }
  RegionState InitialState() const { return initialState_; }
  bool CanSpawnEncounters() const { return canSpawnEncounters_; }
  void SetCanSpawnEncounters(bool can) { canSpawnEncounters_ = can; }
  int MinEncounterLevel() const { return minEncounterLevel_; }
  int MaxEncounterLevel() const { return maxEncounterLevel_; }

  static void Describe(Engine::ClassDescription<MapRegionData>& about);

 private:
  ResourceList cost_;
  ResourceList potentialLoots_;
  int radarLevel_ = 0;
  int maximumEncounters_ = 0;
  int revealedEncounters_ = 0;
  float encounterChancePercent_ = 0;
  RegionState initialState_ = RegionState::unavailable;
  bool canSpawnEncounters_ = false;
  int minEncounterLevel_ = 0;
  int maxEncounterLevel_ = 0;
  float encounterChancePercentOverride_ = -1;
};

}  // namespace Game
