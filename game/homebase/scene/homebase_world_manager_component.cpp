// The start of the base scene, and what the UI hub asks of it. The switches stand in homebase_view_switch.cpp.
#include "game/homebase/scene/homebase_world_manager_component.h"

#include "engine/base/log.h"
#include "game/core/async/more_async.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/world/world_map_data.h"
#include "game/data/tables/world_map_tables.h"
#include "game/homebase/camera/homebase_camera_component.h"
#include "game/homebase/placement/base_building_placement.h"
#include "game/homebase/scene/homebase_component.h"
#include "game/items/usable_item_instance.h"
#include "game/loading/asset_loader.h"
#include "game/network/rooms/room_network_async.h"
#include "game/presentation/fade_out_screen_component.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_places.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/player_profile_component.h"
#include "game/worldmap/camera/world_camera_component.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

// Of runs that were left without their report, as when the game was closed in one.
static void FlushEncounterReports(const PlayerProfileComponent& profile) {
  constexpr uint32_t fullFrameRate = 60;
  const auto weapons = profile.Equipment.GetEquippedWeapons();
  for (const auto& encounter : profile.Places.Encounters) {
    // A run that neither spent nor received anything has nothing to report.
    if (encounter->productsSpent.empty() && encounter->productsReceived.empty()) continue;
    // The first equipped weapon stands for them all, and an empty name for none.
    encounter->TrackRun(encounter->StartedOn, weapons.empty() ? "" : weapons.front()->Name());
    // The lowest frame rate starts again from the top, so that the low of a reported run does not
    // count for the next.
    encounter->ResetMinFps(fullFrameRate);
  }
}

void HomebaseWorldManagerComponent::OnCreated() {
  basePlacement_ = HomeRoot ? HomeRoot->GetBelow<BaseBuildingPlacement>() : nullptr;
  // A scene without a placement is allowed; the three events are then not passed on.
  if (!basePlacement_) return;
  basePlacement_->ReturnedToBase.Subscribe<&HomebaseWorldManagerComponent::TellReturn>(*this);
  // Passed on as an event of this component, so that listeners need not know the placement.
  basePlacement_->NoCellAvailable.Subscribe(*this, [this] { NoCellAvailable.Raise(); });
  basePlacement_->WallRefused.Subscribe(*this, [this] { WallRefused.Raise(); });
}

// It is known early in the load, before the hub listens and while the loading screen would hide its toast.
void HomebaseWorldManagerComponent::TellReturn(Encounter encounter) {
  SceneChanger().OnSceneLoadedEvent.Subscribe(*this, [this, encounter] { ReturnedToBase.Raise(encounter); });
}

// The order matters. The map must exist before the first view can show it, the placement tells
// whether this is a visit, and the fade screen is needed to open on the map. Until fadeOutScreen_
// is set, SwitchToWorld only notes the wanted view in the profile, which ShowFirstView then reads.
Engine::Task<> HomebaseWorldManagerComponent::Init() {
  playerProfile_ = Profile();
  co_await BuildWorldMap();
  buildingPlacement_ = HomebaseComponent->Object().Get<BuildingPlacementComponent>();
  fadeOutScreen_ = Engine::Scenes::FindFirst<FadeOutScreenComponent>();
  co_await ShowFirstView();
  FlushEncounterReports(Profile());
  if (auto* rooms = FindRoomNetwork()) {
    rooms->DisconnectionHandler.Subscribe(*this, [this](Engine::DisconnectCause) { OnDisconnected(); });
  }
  // Set before the event, so that a listener who asks IsInitialized gets true.
  isInitialized_ = true;
  OnInitialized.Raise();
}

Engine::Task<> HomebaseWorldManagerComponent::BuildWorldMap() {
  // Only a profile that has no map yet gets the default one.
  if (!Profile().Map.CurrentWorldmap) Profile().Map.CurrentWorldmap = MetaData().WorldMap.GetWorldmap("Progression");
  const WorldmapData* record = Profile().Map.CurrentWorldmap;
  // Init does not catch this, so without a map it ends before isInitialized_ is set.
  if (!record) throw std::runtime_error("The tables have no world map.");
  const auto map = co_await AssetLoader::GetAsync<Engine::Template>(record->PrefabID(), /*releaseAsset=*/false);
  if (!map) throw std::runtime_error("There is no world map " + record->PrefabID() + ".");

  worldRoot_ = Engine::Instantiate(*map, record->Position(), Engine::noRotation, &Object());
  worldRoot_->Name = record->ID() + "_Worldmap";
  worldMap_ = worldRoot_->GetBelow<Game::WorldMapComponent>(Engine::GameObject::Which::All);
  worldMap_->Initialize();
  // The map is created under this object and then let go, so it ends up with no parent.
  worldRoot_->SetParent(nullptr);
  m_WorldCameraComponent->Init();
}

Engine::Task<> HomebaseWorldManagerComponent::ShowFirstView() {
  const bool isVisit = buildingPlacement_ && buildingPlacement_->IsVisiting;
  // A visit opens on the base whatever view the profile holds. Otherwise a profile left on
  // worldMap opens on the map, factionMap changes nothing here, and homebase shows the base, since
  // isHomebase_ starts as true.
  const CameraViewMode view = isVisit ? CameraViewMode::homebase : Profile().Map.CurrentViewMode;
  if (view == CameraViewMode::factionMap) co_return;
  if (view != CameraViewMode::worldMap) co_return OnSwitchCameraOver();

  if (!worldMap_ || !m_WorldCameraComponent) {
    Engine::Log::Error(
        "HomebaseWorldmanager>> Worldmap or camera is still null, you're trying to switch to world before it spawns");
  }
  // DoSwitchToWorld takes the flag and the black screen as given, so both are prepared here. The
  // zero position means that the avatar stays where it is, and SwitchToWorldStart is not raised on
  // this way.
  isHomebase_ = false;
  fadeOutScreen_->InstantFadeOut();
  co_await DoSwitchToWorld({0, 0, 0});
}

void HomebaseWorldManagerComponent::OnDisconnected() {
  // On the world map a lost connection changes nothing here; only in the base does it send the
  // player back to the map.
  if (isHomebase_) MoreAsync::FireAndForgetTask(Profile().Routes.BackToWorldMapBecauseOfError());
}

void HomebaseWorldManagerComponent::MoveToBuilding(const HomebaseItemInstance& building) {
  // A building that has no component in the scene leaves the camera where it is.
  if (const BuildingComponent* shown = BuildingComponent::Of(&building)) {
    homebaseCamera->MoveToBuilding(shown->Object());
  }
}

void HomebaseWorldManagerComponent::StartSwitchToWorld(Engine::Vector3 lookAt) {
  MoreAsync::FireAndForgetTask(SwitchToWorld(lookAt));
}

void HomebaseWorldManagerComponent::SendAvatarTo(Engine::Vector3 placeOnMap) {
  if (worldMap_) worldMap_->PlanTravelTo(placeOnMap);
}

// Zero means that the region is not found. SwitchToWorld reads zero as no destination, so the
// result can be handed on as it is: an unknown region still opens the map, but sends nobody
// anywhere.
Engine::Vector3 HomebaseWorldManagerComponent::PositionOf(const MapRegionInstance& region) const {
  const MapRegionComponent* shown = worldMap_ ? worldMap_->FindRegion(region.ID()) : nullptr;
  return shown ? shown->Object().Transform.Position() : Engine::Vector3(0);
}

}  // namespace Game
