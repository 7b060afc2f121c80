#pragma once

#include "game/profile/map/encounter_instance.h"
#include "game/worldmap/regions/map_region_component.h"

namespace Game {

class PlayerHomebase;

// Decides which encounters a world map has: fixed ones by the tables and the clock, random ones as the avatar walks.
class EncounterGenerator {
 public:
  explicit EncounterGenerator(WorldMapComponent& map) : map_(map) {}

  bool EnableNewEncounter = true;  // random ones

  // Brings those of one generation in line with their rows, the regions and the clock.
  void GenerateEncounters(EncounterGenerationType type, MapRegionComponent* fromRegion = nullptr,
                          MapStateChangedReason reason = MapStateChangedReason::undefined);
  void CreateEncounter(EncounterData& record, Engine::GameObject& parent);
  void CheckForExpireEncounters();  // of quests
  void CheckForSoughtEncounters();  // a fixed one doesn't rest while a quest sends the player there
  void CheckEncounterReset();       // all random ones go from time to time

  // For a walking avatar: true when it has revealed an encounter nearby, or found a new one ahead.
  bool CheckForNewEncounter(Engine::Vector3 position);
  void ForgetHintsOfThisTrip() { previousFoundPOI_.clear(); }               // each gets one chance a trip
  void GenerateEncountersInLockedRegion();                                  // as a foretaste
  void GenerateRandomEncountersInRegion(const MapRegionComponent& region);  // one at most
  static bool IsFull(const MapRegionComponent& region);                     // it gets no new random ones
  static int GetRandomEncounterLevel(const PlayerHomebase& homebase, const MapRegionData* region);

  // For testers
  static void ClearRandomEncounters();    // from the profile; their markers stay
  static void GenerateDebugEncounters();  // one of every row, without a marker

 private:
  using Regions = std::vector<Engine::Ref<MapRegionComponent>>;

  void CreateNewRecords(EncounterGenerationType type, Regions& changed);
  bool RevealSurroundings();
  EncounterHintComponent* FindHintAhead(const MapRegionComponent& region, Engine::Vector3 position) const;
  bool DrawEncounterAt(const EncounterHintComponent& hint, const MapRegionComponent& region);
  EncounterData* DrawRecord(const EncounterHintComponent& hint) const;
  bool HasRoomAt(Engine::Vector3 position) const;

  WorldMapComponent& map_;
  std::vector<Engine::Ref<EncounterHintComponent>> previousFoundPOI_;
};

}  // namespace Game
