// The map's life: its set-up, its frame, and how it follows the views.
#include "game/worldmap/world_map_component.h"

#include "engine/assets/catalogue.h"
#include "engine/base/game_static.h"
#include "engine/scene/scene.h"
#include "game/core/global_components_accessor.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/records/world/world_map_data.h"
#include "game/input/input_manager_component.h"
#include "game/network/live/remote_data_component.h"
#include "game/network/net_manager.h"
#include "game/network/players/player_manager.h"
#include "game/presentation/quality/quality_manager.h"
#include "game/profile/player_profile_component.h"
#include "game/worldmap/camera/world_camera_component.h"
#include "game/worldmap/encounters/encounter_component.h"
#include "game/worldmap/fog/fog_of_war_object.h"
#include "game/worldmap/globe_math.h"
#include "game/worldmap/travel/map_player_component.h"
#include "game/worldmap/view_switch.h"

namespace Game {

Engine::Event<WorldMapComponent&>& WorldMapComponent::WorldMapChanged() {
  static Engine::GameStatic<Engine::Event<WorldMapComponent&>> changed;
  return *changed;
}

Engine::Event<WorldMapComponent::Encounter>& WorldMapComponent::EncounterFound() {
  static Engine::GameStatic<Engine::Event<Encounter>> found;
  return *found;
}

Engine::Event<WorldMapComponent::Encounter>& WorldMapComponent::EncounterRemoved() {
  static Engine::GameStatic<Engine::Event<Encounter>> removed;
  return *removed;
}

void WorldMapComponent::OnCreated() {
  const QualityManager* quality = QualityManager::Instance();
  canAffordClouds_ = !quality || quality->Quality() > QualityLevel::LOW;
  Event::EncounterEventDispatcher::Register(*this);
  if (auto* remoteData = GlobalComponentsAccessor::GetGlobalComponent<RemoteDataComponent>()) {
    remoteData->RemoteDataChanged.Subscribe<&WorldMapComponent::RemoteData_RemoteDataChanged>(*this);
  }
  if (NetManager* net = NetManager::Instance()) {
    net->OnEventsFetched.Subscribe(*this, [this] { live_.LoadEventEncounter(); });
    net->OnBaseListFetched.Subscribe(*this, [this](const std::string& list) { neighbours_.FetchSomeOfBaseList(list); });
  }
  if (PlayerManager* players = PlayerManager::Instance())
    players->OnPlayerFetched.Subscribe(*this, [this](auto) { neighbours_.ShowThoseOfPlayersMet(); });
  if (InputManagerComponent* input = InputManagerComponent::Instance()) {
    input->OnColliderClick.Subscribe<&WorldMapComponent::InputManager_OnColliderClick>(*this);
  }
  worldManager_ = Engine::Scenes::FindFirst<IViewSwitch>();
  if (worldManager_)
    worldManager_->CameraViewChanged.Subscribe<&WorldMapComponent::WorldManager_CameraViewChanged>(*this);
  FindWorldCamera();
}

void WorldMapComponent::FindWorldCamera() {
  if (worldCamera_) return;
  worldCamera_ = Engine::Scenes::FindFirst<WorldCameraComponent>(Engine::GameObject::Which::All);
  if (worldCamera_) worldCamera_->OnBirdViewActive.Subscribe<&WorldMapComponent::OnBirdViewActive>(*this);
}

void WorldMapComponent::OnEnabled() {
  if (clouds && !canAffordClouds_) clouds->SetActive(false);
  if (NetManager* net = NetManager::Instance()) {
    net->FetchEventsLocally();
    net->FetchEvents();
    net->RequestBaseLocationList();
  }
}

void WorldMapComponent::OnDestroyed() {
  initialized_ = false;
  Event::EncounterEventDispatcher::Unregister(*this);
  std::erase(Engine::PathGraph::All(), navMeshGraph_);
}

FogOfWarObject* WorldMapComponent::Fog() const {
  return Object().Get<FogOfWarObject>();
}

void WorldMapComponent::Initialize() {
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

void WorldMapComponent::BuildPathGraph() {
  navMeshGraph_ = std::make_shared<Engine::PathGraph>();
  Engine::PathGraph::All().insert(Engine::PathGraph::All().begin(), navMeshGraph_);
  try {
    navMeshGraph_->Mesh = Engine::Ref(navMeshGameObject->Get<Engine::MeshCollider>())->Mesh();
    navMeshGraph_->Offset = navMeshGameObject->Transform.Position();
    navMeshGraph_->Rotation = Engine::ToAngles(navMeshGameObject->Transform.Rotation());
    navMeshGraph_->Scan();
  } catch (const std::exception& error) {
    Engine::Log::Error("WorldMapComponent.Initialize(): Error with astar: {0}", error.what());
  }
}

static Engine::GameObject& InstantiateOnMap(const std::string& address, Engine::GameObject& globe) {
  const auto prefab = Engine::Catalogue::Find<Engine::Template>(address);
  if (!prefab) throw std::invalid_argument("The world map names a template that is missing: " + address);
  return Engine::Instantiate(*prefab, &globe);
}

static Engine::Vector3 FirstPlaceOfBase() {
  if (const FactionData* faction = Profile().Faction()) return faction->HomebasePosition();
  const std::vector<float>& place = MetaData().WorldMapTravelData->HomebasePosition();
  return place.size() == 3 ? Engine::Vector3(place[0], place[1], place[2]) : Profile().BasePosition;
}

void WorldMapComponent::SpawnHomebase() {
  PlayerProfileComponent& profile = Profile();
  if (IsNowhere(profile.BasePosition) || profile.FactionID == "ftue") profile.BasePosition = FirstPlaceOfBase();
  if (!homebase_) {
    homebase_ = InstantiateOnMap(profile.FactionID == "tundra" ? TundraHomebasePrefab : ForestHomebasePrefab, Object());
  }
  homebase_->Transform.SetLocalPosition(profile.BasePosition);
  RotateMapObject(*homebase_);
}

void WorldMapComponent::RestorePlayerPosition() {
  // Who has left the game on the way home, or was brought back from a level, is there.
  if (Profile().CurrentViewMode == CameraViewMode::homebase)
    Profile().WorldMapPosition = homebase_->Transform.Position();
  CreatePlayer();
  CreateVisibilityRadiusComponent<MapHomebaseComponent>(*homebase_);
  mapPlayer_->VisibilityRadius = MetaData().WorldMapTravelData->VisibilityRadius();
  travel_ = Object().Add<MapTravel>();
}

void WorldMapComponent::CreatePlayer() {
  if (!mapPlayer_) {
    mapPlayer_ = InstantiateOnMap(MapPlayerPrefab, Object()).Get<MapPlayerComponent>();
    mapPlayer_->Object().Name = "PlayerPosition";
    mapPlayer_->WorldMap = Object();
  }
  const PlayerProfileComponent& profile = Profile();
  Engine::Vector3 position = profile.WorldMapPosition;
  if (IsNowhere(position)) {
    const EncounterData* last = profile.LastEncounter ? profile.LastEncounter->Data() : nullptr;
    const auto point = last ? FindPOI(last->Position()) : std::nullopt;
    position = point ? point->Position() : Object().Transform.Position() + profile.BasePosition;
  }
  mapPlayer_->Object().Transform.SetPosition(position);
  RotateMapObject(mapPlayer_->Object());
}

MapPlayerComponent& WorldMapComponent::MapPlayer() {
  if (!mapPlayer_) CreatePlayer();
  return *mapPlayer_;
}

Engine::GameObject& WorldMapComponent::PlayerObject() {
  return MapPlayer().Object();
}

void WorldMapComponent::SetPlayerPosition(Engine::Vector3 position) {
  PlayerObject().Transform.SetPosition(position);
  RotateMapObject(PlayerObject());
  if (travel_) travel_->TravelStartPointObject().Transform.SetPosition(position);
  ResetPath();
  GlideTo(position);
}

void WorldMapComponent::OnFrame() {
  if (!initialized_) return;
  generator_.CheckEncounterReset();
  generator_.CheckForExpireEncounters();
  CheckRadar();
  travel_->HandlePlayerTravel();
  UpdateNetworkMapPos();
  RaycastToRegion();
  AdvanceUnlockEffect();
}

void WorldMapComponent::UpdateNetworkMapPos() {
  constexpr float interval = 60;
  updateNetworkMapElapsed_ += Engine::Time::Delta();
  if (updateNetworkMapElapsed_ <= interval) return;
  updateNetworkMapElapsed_ = 0;
  if (NetManager* net = NetManager::Instance()) net->FetchEvents();
}

void WorldMapComponent::RemoteData_RemoteDataChanged() {
  if (!initialized_) return;
  using enum EncounterGenerationType;
  for (const auto type : {fixedEncounter, randomEncounter, eventEncounter}) generator_.GenerateEncounters(type);
  ShowOtherPlayers();
}

void WorldMapComponent::EncounterEventHandler_OnSpawnEncounter(std::string encounterID,
                                                               std::shared_ptr<QuestInstance> quest) {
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
  if (!regions_.empty() && regions_.front()->Object().Parent() != &Object()) hide(regions_.front()->Object().Parent());
  for (const Encounter& encounter : EncountersWhere(MarkerOf)) hide(encounter->UIPlacement.Get());
  hide(Homebase());
  if (FogOfWarObject* fog = Fog()) {
    fog->SetBirdsEyeView(active);
    hide(fog->FogOfWar.Get());
  }
  if (canAffordClouds_) hide(clouds.Get());
  PlayerObject().SetActive(!active && !caravanMode_);
  if (caravanMode_) markers_.SetEncountersVisibility(false);
  if (!active) worldCamera_->SetPositionToFace(PlayerObject().Transform.Position());
  ResetPath();
}

void WorldMapComponent::GlideTo(Engine::Vector3 point) {
  if (worldCamera_) worldCamera_->MoveToPositionToLookAt(point);
}

void WorldMapComponent::ResetPath() {
  if (travel_) travel_->ResetPath();
}

void WorldMapComponent::SetCaravanMode(bool caravanMode) {
  ResetPath();
  caravanMode_ = caravanMode;
  PlayerObject().SetActive(!caravanMode);
  markers_.SetEncountersVisibility(!caravanMode);
}

void WorldMapComponent::ConfirmCaravanTravel() {
  if (!travel_->HasOffer()) return;
  Profile().BasePosition = travel_->TravelEndPointObject().Transform.LocalPosition();
  if (FactionData* faction = Profile().Faction()) faction->SetHomebasePosition(Profile().BasePosition);
  SpawnHomebase();
  travel_->ResetPositionToHomeBase();
  SetCaravanMode(false);
  GlideTo(Homebase()->Transform.Position());
  Profile().MarkProfileAsChanged();
}

Engine::Quaternion WorldMapComponent::GetRotationMapObject(const Engine::GameObject& object) const {
  const Engine::Transform& transform = object.Transform;
  return glm::normalize(ShortestTurn(transform.Up(), transform.Position() - Object().Transform.Position()) *
                        transform.Rotation());
}

void WorldMapComponent::RotateMapObject(Engine::GameObject& object) const {
  object.Transform.SetRotation(GetRotationMapObject(object));
}

Engine::Vector3 WorldMapComponent::NearestWalkablePoint(Engine::Vector3 position) const {
  return navMeshGraph_ ? navMeshGraph_->NearestPoint(position).value_or(position) : position;
}

float WorldMapComponent::GetDistanceFromBase(Engine::Vector3 encounterPosition) const {
  const Engine::Vector3 home = homebase_->Transform.Position();
  const float radius = glm::distance(Object().Transform.Position(), home);
  return 2 * radius * std::asin(std::min(1.f, glm::distance(home, encounterPosition) / 2 / radius));
}

}  // namespace Game
