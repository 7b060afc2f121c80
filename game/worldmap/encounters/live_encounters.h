#pragma once

#include "game/core/owned_things.h"
#include "game/profile/map/encounter_instance.h"

namespace Game {

struct LiveEvent;
class WorldMapComponent;

// Keeps the encounters of live events on a world map for as long as their events are open to the player.
class LiveEncounters {
 public:
  explicit LiveEncounters(WorldMapComponent& map) : map_(map) {}

  void LoadEventEncounter();  // whenever the events have been fetched
  static bool MayBeShown(const EncounterInstance& encounter);
  // Random encounters too near to it give way; it gives way to all others.
  void CheckOverlappingEncounter(const Encounter& encounter);

 private:
  void CleanLiveEventsEncounters();
  void GenerateLiveEventsEncounters();
  void Generate(const LiveEvent& event, const std::shared_ptr<EncounterData>& record);
  bool Validate(const Encounter& encounter);  // true when it has come into sight

  WorldMapComponent& map_;
};

}  // namespace Game
