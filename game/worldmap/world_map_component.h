#pragma once

#include "engine/navigation/globe/path_graph.h"
#include "engine/physics/physics.h"
#include "engine/scene/game_object.h"
#include "game/core/events/encounter_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/data/enumerations/quest_enumerations.h"
#include "game/profile/map/map_enumerations.h"
#include "game/worldmap/encounters/encounter_generator.h"
#include "game/worldmap/encounters/live_encounters.h"
#include "game/worldmap/encounters/map_markers.h"
#include "game/worldmap/players/neighbour_bases.h"
#include "game/worldmap/regions/map_region_component.h"
#include "game/worldmap/travel/map_travel.h"

namespace Game {

class FogOfWarObject;
class IViewSwitch;
class MapPlayerComponent;
class WorldCameraComponent;

// The globe on which the player finds encounters and walks to them. It sets the view up, resolves taps and is what the
// screens talk to; travel, markers and generation are the work of its helpers. See docs/worldmap.md.
class WorldMapComponent final : public Engine::Component, public Event::IEncounterEventHandler {
 public:
  // What its template says. The texts are addresses of templates.
  std::string MapPlayerPrefab;
  std::string EncounterPrefab;
  std::string ForestHomebasePrefab;
  std::string TundraHomebasePrefab;
  std::string TravelMarkerPrefab;
  std::string FakePlayerPrefab;
  float NbFakePlayersPerRegion = 3;
  Engine::Ref<Engine::GameObject> navMeshGameObject;  // its mesh collider is where the avatar can walk
  Engine::Ref<Engine::GameObject> clouds;
  Engine::Ref<Engine::GameObject> RegionUnlockEffect;
  float RegionUnlockVFXDuration = 2;
  Engine::Color validPath{1, 1, 1, 1};
  Engine::Color invalidPath{1, 0, 0, 1};

  // News of any map
  static Engine::Event<WorldMapComponent&>& WorldMapChanged();  // it has been set up: screens move their listeners
  static Engine::Event<Encounter>& EncounterFound();            // a marker has got its encounter
  static Engine::Event<Encounter>& EncounterRemoved();  // a marker has gone; one without an encounter tells none

  // News of this one
  Engine::Event<> WorldMapClick;                           // before the tap is resolved
  Engine::Event<Encounter, bool, bool> EncounterSelected;  // whether it is in range, and whether to play the sound
  Engine::Event<EQuestCategory, bool> EncounterFiltered;
  Engine::Event<> LiveEventChanged;
  Engine::Event<std::shared_ptr<MapRegionInstance>> RegionSelected;
  Engine::Event<MapRegionComponent&> RegionUpdated;  // it has come to the middle of the screen
  Engine::Event<MapRegionComponent&, MapStateChangedReason> MapRegionStateChanged;
  Engine::Event<MapRegionComponent*, float> TravelDestinationSelected;  // the region selected last, the path's length
  Engine::Event<ResponseStatus, float> TravelDestinationConfirmed;      // with the seconds that it takes
  Engine::Event<bool> TravelDestinationReached;                         // false when the travel was cancelled
  Engine::Event<> PathReset;                                            // no travel is on offer any more
  Engine::Event<> BaseRefused;  // the base can't be moved to where the player has tapped

  // Set-up
  void Initialize();  // once
  bool IsInitialized() const { return initialized_; }
  void SpawnHomebase();  // or moves it
  Engine::GameObject* Homebase() const { return homebase_.Get(); }
  Engine::GameObject& PlayerObject();  // the avatar, made when it is first asked for
  MapPlayerComponent& MapPlayer();
  WorldCameraComponent* WorldCamera() const { return worldCamera_.Get(); }
  FogOfWarObject* Fog() const;
  void SetPlayerPosition(Engine::Vector3 position);  // and the camera glides there

  // The globe
  Engine::Quaternion GetRotationMapObject(const Engine::GameObject& object) const;  // in which it stands upright
  void RotateMapObject(Engine::GameObject& object) const;
  Engine::Vector3 NearestWalkablePoint(Engine::Vector3 position) const;
  float GetDistanceFromBase(Engine::Vector3 encounterPosition) const;  // along the surface
  template <class T>
  T& CreateVisibilityRadiusComponent(Engine::GameObject& parent) {
    T* known = parent.Get<T>();
    T& component = known ? *known : parent.Add<T>();
    component.SetPlayer(&MapPlayer());
    return component;
  }

  // Regions
  Engine::Ref<MapRegionComponent> CurrentRegion;        // that the camera looks at
  Engine::Ref<MapRegionComponent> RegionNamedUnderTap;  // as with encounters
  const std::vector<Engine::Ref<MapRegionComponent>>& Regions() const { return regions_; }
  MapRegionComponent* FindRegion(const std::string& regionID) const;
  std::vector<PointOfInterest> AvailablePOI() const;  // of all regions, in their order
  std::optional<PointOfInterest> FindPOI(const std::string& key) const;
  void SelectRegion(MapRegionComponent& region);
  MapRegionComponent* LastRegionSelected() const { return lastRegionSelected_.Get(); }
  void TriggerAllRegionsUpdated();
  void CheckForRegionUnlocks();
  void StartRegionUnlockEffect(Engine::GameObject& uiPlacement);

  // Encounters
  Engine::Ref<EncounterComponent> ClickedEncounter;  // that the path leads to
  Engine::Ref<EncounterComponent> SelectedEncounter;
  Engine::Ref<EncounterComponent> EncounterNamedUnderTap;  // a screen says so before the tap is resolved
  MapMarkers& Markers() { return markers_; }
  EncounterGenerator& Generator() { return generator_; }
  void ChooseEncounter(EncounterComponent& encounter);  // as a tap does: selects it, and offers the way
  LiveEncounters& Live() { return live_; }
  bool HidesMarkers() const;  // in the bird's-eye view, while the base is moved, or for the tutorial
  void SelectEncounter(EncounterComponent& encounter, bool playSFX);
  void SetActiveEncounters(bool active, bool exceptHomebase);  // while they are hidden no new ones appear
  void FilterQuestEncounters(EQuestCategory category, bool active);
  std::optional<EQuestCategory> QuestFilter() const { return questFilter_; }  // for markers that come later
  EncounterComponent* CreateEncounterComponent(const Encounter& encounter) { return markers_.Create(encounter); }
  void HideAllEncounterVFX() { markers_.HideAllEncounterVFX(); }
  void RemoveEncounter(Encounter encounter) { markers_.RemoveEncounter(std::move(encounter)); }
  void RemoveEncounter(const std::string& id) { markers_.RemoveEncounter(id); }
  static Encounter GetEncounter(const std::string& id);
  static std::vector<Encounter> GetEncounters(EncounterType type);

  // Other players
  NeighbourBases& Neighbours() { return neighbours_; }
  void GenerateFakePlayers(bool force);  // forced, also before it is set up
  void AdjustFakePlayerState();          // brings figures online, until there are enough for the encounters

  // Travel, once the map is set up
  MapTravel& Travel() const { return *travel_; }
  float TravelDistance() const { return travel_->TravelDistance(); }
  bool ReturningToBase() const { return travel_ && travel_->ReturningToBase(); }
  void PlanTravelTo(Engine::Vector3 destination) { travel_->PlanTravelTo(destination); }
  void ConfirmPlayerTravel() { travel_->ConfirmPlayerTravel(); }
  void BeginTravelToBase() { travel_->BeginTravelToBase(); }
  void ResetPath();
  bool CaravanMode() const { return caravanMode_; }  // the next travel moves the base
  void SetCaravanMode(bool caravanMode);
  void ConfirmCaravanTravel();  // which ends that mode

 private:
  friend class MapTravel;
  struct TapTargets;

  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;
  void OnLateFrame() override;
  void OnDestroyed() override;
  void EncounterEventHandler_OnSpawnEncounter(std::string encounterID, Quest quest) override;

  void FindWorldCamera();
  void BuildPathGraph();
  void CreatePlayer();
  void RestorePlayerPosition();
  void UpdateNetworkMapPos();
  void RemoteData_RemoteDataChanged();
  void WorldManager_CameraViewChanged(CameraViewMode view);
  void OnBirdViewActive(bool active);
  void GlideTo(Engine::Vector3 point);

  void ShowOtherPlayers();
  void CreateFigure(std::shared_ptr<PublicPlayerData> player, Engine::Vector3 position);

  void PrepareRegions();
  void Region_StateChanged(MapRegionComponent& region);
  void CheckRadar();
  void RaycastToRegion();
  void AdvanceUnlockEffect();

  void InputManager_OnColliderClick(const std::vector<Engine::RayHit>& hits);
  void NoteTarget(const Engine::RayHit& hit, TapTargets& targets) const;
  void Resolve(const TapTargets& targets);

  MapMarkers markers_{*this};
  EncounterGenerator generator_{*this};
  LiveEncounters live_{*this};
  NeighbourBases neighbours_{*this};
  Engine::Ref<MapTravel> travel_;

  Engine::Ref<IViewSwitch> worldManager_;
  Engine::Ref<WorldCameraComponent> worldCamera_;
  Engine::Ref<Engine::GameObject> homebase_;
  Engine::Ref<MapPlayerComponent> mapPlayer_;
  std::vector<Engine::Ref<MapRegionComponent>> regions_;
  Engine::Ref<MapRegionComponent> lastRegionSelected_;
  std::shared_ptr<Engine::PathGraph> navMeshGraph_;
  std::optional<EQuestCategory> questFilter_;
  bool initialized_ = false;
  bool caravanMode_ = false;
  bool isBirdView_ = false;
  bool canAffordClouds_ = true;
  bool checkForRadarTimer_ = false;
  float updateNetworkMapElapsed_ = 0;
  std::optional<float> unlockEffectSeconds_;  // for which it has been running
};

}  // namespace Game
