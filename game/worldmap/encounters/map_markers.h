#pragma once

#include "game/core/owned_things.h"
#include "game/profile/map/encounter_instance.h"
#include "game/worldmap/regions/map_region_component.h"

namespace Game {

class EncounterComponent;

// Those of the profile that pass a test, in a list of their own: they may be removed while it is walked.
std::vector<Encounter> EncountersWhere(const std::function<bool(EncounterInstance&)>& test);
EncounterComponent* MarkerOf(const EncounterInstance& encounter);  // may be none

// Puts the markers of the profile's encounters on a world map, and takes them off.
class MapMarkers {
 public:
  explicit MapMarkers(WorldMapComponent& map) : map_(map) {}

  // The one that it has, or a new one. None where its place is missing or taken, and for live events.
  EncounterComponent* Create(const Encounter& encounter);
  void RestorePOI();  // for all that wait
  void RemoveEncounter(Encounter encounter);
  void RemoveEncounter(const std::string& id);  // all of that row

  // The two steps to a marker. The encounter may be made between them, with the object as its placement.
  Engine::GameObject& Place(const std::string& name, Engine::GameObject& parent, Engine::Vector3 position);
  EncounterComponent* Bind(Engine::GameObject& marker, const Encounter& encounter);
  Engine::GameObject& RandomEncountersParent();

  void UpdateQuestEncounter();
  void EnableQuestEncounter(const Encounter& encounter);
  void EnableQuestEncounter(const std::string& id);

  void HideAllEncounterVFX();
  void SetEncountersVisibility(bool visible);  // but for outposts
  void AnnounceAll();                          // EncounterFound once more, for screens that came later

 private:
  Engine::GameObject* FindParent(EncounterInstance& encounter);
  std::optional<PointOfInterest> ClearNamedPoint(const std::string& key);
  std::optional<PointOfInterest> ChooseFreePoint(EncounterType type);
  static void TakeOff(EncounterInstance& encounter);

  WorldMapComponent& map_;
  Engine::Ref<Engine::GameObject> randomEncounters_;
};

}  // namespace Game
