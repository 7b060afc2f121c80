// The map's life: its start, its frame, and how it follows the views.
#include "game/worldmap/world_map_component.h"

#include "engine/base/game_static.h"
#include "engine/scene/scene.h"
#include "game/data/records/characters/faction_data.h"
#include "game/input/input_manager_component.h"
#include "game/network/live/net_live_content.h"
#include "game/network/live/net_world_status.h"
#include "game/network/live/remote_data_component.h"
#include "game/network/net_manager.h"
#include "game/network/players/player_manager.h"
#include "game/presentation/quality/quality_manager.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/worldmap/camera/world_camera_component.h"
#include "game/worldmap/encounters/encounter_component.h"
#include "game/worldmap/fog/fog_of_war_object.h"
#include "game/worldmap/view_switch.h"

namespace Game {

// One event serves every map, so listeners can subscribe before a map exists and needn't do so
// again for the next one.
Engine::Event<WorldMapComponent&>& WorldMapComponent::WorldMapChanged() {
  static Engine::GameStatic<Engine::Event<WorldMapComponent&>> changed;
  return *changed;
}

Engine::Event<Encounter>& WorldMapComponent::EncounterFound() {
  static Engine::GameStatic<Engine::Event<Encounter>> found;
  return *found;
}

Engine::Event<Encounter>& WorldMapComponent::EncounterRemoved() {
  static Engine::GameStatic<Engine::Event<Encounter>> removed;
  return *removed;
}

void WorldMapComponent::OnCreated() {
  const QualityManager* quality = FindQuality();
  // Without a quality manager the clouds are allowed; otherwise the quality must be above LOW.
  canAffordClouds_ = !quality || quality->Quality() > QualityLevel::LOW;
  // Has its counterpart in OnDestroyed, and the two must stay paired.
  Event::EncounterEventDispatcher::Register(*this);
  if (auto* remoteData = FindRemoteData()) {
    remoteData->RemoteDataChanged.Subscribe<&WorldMapComponent::RemoteData_RemoteDataChanged>(*this);
  }
  if (NetManager* net = FindNet()) {
    net->LiveContent.OnEventsFetched.Subscribe(*this, [this] { live_.LoadEventEncounter(); });
    net->WorldStatus.OnBaseListFetched.Subscribe(
        *this, [this](const std::string& list) { neighbours_.FetchSomeOfBaseList(list); });
  }
  if (PlayerManager* players = FindPlayerDirectory()) {
    players->OnPlayerFetched.Subscribe(*this, [this](auto) { neighbours_.ShowThoseOfPlayersMet(); });
  }
  if (InputManagerComponent* input = FindWorldInput()) {
    input->OnColliderClick.Subscribe<&WorldMapComponent::InputManager_OnColliderClick>(*this);
  }
  // The view switch may be absent, so it is checked before each use that doesn't itself come from
  // its event.
  worldManager_ = Engine::Scenes::FindFirst<IViewSwitch>();
  if (worldManager_) {
    worldManager_->CameraViewChanged.Subscribe<&WorldMapComponent::WorldManager_CameraViewChanged>(*this);
  }
  FindWorldCamera();
}

void WorldMapComponent::FindWorldCamera() {
  // This is called again from Initialize and on each change to the world map view, in case the
  // camera turned up later. Returning early once it is known keeps OnBirdViewActive from being
  // subscribed twice.
  if (worldCamera_) return;
  worldCamera_ = Engine::Scenes::FindFirst<WorldCameraComponent>(Engine::GameObject::Which::All);
  if (worldCamera_) worldCamera_->OnBirdViewActive.Subscribe<&WorldMapComponent::OnBirdViewActive>(*this);
}

void WorldMapComponent::OnEnabled() {
  // The clouds are only turned off here. OnBirdViewActive leaves them alone under the same
  // condition, or it would bring them back on leaving the bird view.
  if (clouds && !canAffordClouds_) clouds->SetActive(false);
  if (NetManager* net = FindNet()) {
    net->LiveContent.FetchEventsAnew();
    net->WorldStatus.RequestBaseLocationList();
  }
}

void WorldMapComponent::OnDestroyed() {
  initialized_ = false;
  Event::EncounterEventDispatcher::Unregister(*this);
  // The list of graphs is shared and outlives this map, so its graph has to be taken out by hand.
  std::erase(Engine::PathGraph::All(), navMeshGraph_);
}

FogOfWarObject* WorldMapComponent::Fog() const {
  return Object().Get<FogOfWarObject>();
}

void WorldMapComponent::Initialize() {
  // Runs once. Until it is through, the frame and most event handlers return at once, because the
  // regions, the avatar and the travel may not exist yet.
  if (initialized_) return;
  FindWorldCamera();
  PrepareRegions();
  BuildPathGraph();
  SpawnHomebase();
  RestorePlayerPosition();

  markers_.UpdateQuestEncounter();
  using enum EncounterGenerationType;
  for (const auto type : {fixedEncounter, eventEncounter, randomEncounter}) generator_.GenerateEncounters(type);
  generator_.GenerateEncountersInLockedRegion();
  // Set before the event below, so a listener that calls back into the map finds it working.
  initialized_ = true;
  ShowOtherPlayers();
  WorldMapChanged().Raise(*this);
}

void WorldMapComponent::ShowOtherPlayers() {
  neighbours_.ShowThoseOfPlayersMet();
  GenerateFakePlayers(/*force=*/true);
}

bool WorldMapComponent::HidesMarkers() const {
  return isBirdView_ || caravanMode_ || !generator_.EnableNewEncounter;
}

void WorldMapComponent::OnFrame() {
  if (!initialized_) return;
  generator_.CheckEncounterReset();
  generator_.CheckForExpireEncounters();
  generator_.CheckForSoughtEncounters();
  CheckRadar();
  // travel_ is used unchecked, since a map that is initialized has its avatar and with it the
  // travel.
  travel_->HandlePlayerTravel();
  UpdateNetworkMapPos();
  RaycastToRegion();
  AdvanceUnlockEffect();
}

void WorldMapComponent::OnLateFrame() {
  if (EncounterNamedUnderTap || RegionNamedUnderTap) InputManager_OnColliderClick({});  // a name over the sky
}

void WorldMapComponent::UpdateNetworkMapPos() {
  constexpr float interval = 60;
  updateNetworkMapElapsed_ += Engine::Time::Delta();
  // The time has to exceed the interval: with frames of half a second the fetch comes at 60.5
  // seconds. The count then starts from 0 and the surplus is dropped.
  if (updateNetworkMapElapsed_ <= interval) return;
  updateNetworkMapElapsed_ = 0;
  if (NetManager* net = FindNet()) net->LiveContent.FetchEvents();
}

void WorldMapComponent::RemoteData_RemoteDataChanged() {
  // Nothing is lost by ignoring an early change, as Initialize generates the same kinds of
  // encounters itself.
  if (!initialized_) return;
  using enum EncounterGenerationType;
  for (const auto type : {fixedEncounter, randomEncounter, eventEncounter}) generator_.GenerateEncounters(type);
  ShowOtherPlayers();
}

void WorldMapComponent::EncounterEventHandler_OnSpawnEncounter(std::string encounterID, Quest quest) {
  if (quest && initialized_) markers_.EnableQuestEncounter(encounterID);
}

void WorldMapComponent::WorldManager_CameraViewChanged(CameraViewMode view) {
  if (!initialized_) return;
  if (view == CameraViewMode::worldMap) {
    checkForRadarTimer_ = true;
    ShowOtherPlayers();
    FindWorldCamera();
    if (worldCamera_) worldCamera_->SetTarget(Object());
    GlideTo(PlayerObject().Transform.Position());
  } else if (view == CameraViewMode::homebase) {
    ShowOtherPlayers();
    // The view is recorded as soon as the avatar sets out, and once more when the base comes into sight.
    if (worldManager_->IsHomebase()) {
      travel_->ResetPositionToHomeBase();
    } else {
      travel_->BeginTravelToBase();
    }
  }
}

void WorldMapComponent::OnBirdViewActive(bool active) {
  if (!initialized_) return;
  isBirdView_ = active;
  const auto hide = [active](Engine::GameObject* detail) {
    if (detail) detail->SetActive(!active);
  };
  // The regions are hidden through the parent they share, judged by the first one. If that parent
  // is the map itself it is left alone, since turning it off would take this component with it.
  if (!regions_.empty() && regions_.front()->Object().Parent() != &Object()) hide(regions_.front()->Object().Parent());
  for (const Encounter& encounter : EncountersWhere(MarkerOf)) hide(encounter->UIPlacement.Get());
  hide(Homebase());
  if (FogOfWarObject* fog = Fog()) {
    fog->SetBirdsEyeView(active);
    hide(fog->FogOfWar.Get());
  }
  if (canAffordClouds_) hide(clouds.Get());
  // Bird view and caravan mode each hide the avatar, so leaving one of them must not show it while
  // the other lasts.
  PlayerObject().SetActive(!active && !caravanMode_);
  // The loop above has just turned the markers on again if the bird view ended, but caravan mode
  // still wants them hidden.
  if (caravanMode_) markers_.SetEncountersVisibility(false);
  if (!active) worldCamera_->SetPositionToFace(PlayerObject().Transform.Position());
  ResetPath();
}

void WorldMapComponent::GlideTo(Engine::Vector3 point) {
  if (worldCamera_) worldCamera_->MoveToPositionToLookAt(point);
}

void WorldMapComponent::ResetPath() {
  // The travel is added only once there is an avatar, so this may be called before it exists.
  if (travel_) travel_->ResetPath();
}

void WorldMapComponent::SetCaravanMode(bool caravanMode) {
  // An offer made in one mode must not be confirmed in the other, where it would mean a different
  // thing: the avatar walking or the base moving.
  ResetPath();
  caravanMode_ = caravanMode;
  PlayerObject().SetActive(!caravanMode);
  markers_.SetEncountersVisibility(!caravanMode);
}

void WorldMapComponent::ConfirmCaravanTravel() {
  if (!travel_->HasOffer()) return;
  // The marker has to be read first, because ResetPositionToHomeBase withdraws the offer and sends
  // it to the origin.
  Profile().Map.BasePosition = travel_->TravelEndPointObject().Transform.LocalPosition();
  if (FactionData* faction = Profile().Identity.Faction()) faction->SetHomebasePosition(Profile().Map.BasePosition);
  // The base must stand at its new place before the avatar is sent home, as the travel takes home
  // from the base object's position.
  SpawnHomebase();
  travel_->ResetPositionToHomeBase();
  // Shows the avatar and the encounter markers again.
  SetCaravanMode(false);
  GlideTo(Homebase()->Transform.Position());
  Profile().MarkProfileAsChanged();
}

}  // namespace Game
