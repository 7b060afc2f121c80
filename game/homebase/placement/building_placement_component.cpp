// How a base comes about when its scene loads: the art zone, and the player's own buildings or those of his host.
#include "game/homebase/placement/building_placement_component.h"

#include "engine/base/log.h"
#include "game/core/async/more_async.h"
#include "game/core/log/slog.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/homebase/buildings/building_kind.h"
#include "game/homebase/camera/homebase_camera_component.h"
#include "game/homebase/grid/grid_component.h"
#include "game/homebase/placement/visited_base.h"
#include "game/homebase/scene/base_base_component.h"
#include "game/input/input_manager_component.h"
#include "game/loading/spawn.h"
#include "game/network/players/player_manager.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"

namespace Game {

void BuildingPlacementComponent::OnCreated() {
  grid_ = Object().Get<GridComponent>();
  inputManager_ = FindWorldInput();
  Event::BuildingEventDispatcher::Register(*this);  // also while the map shows, where quests reveal buildings
}

Engine::Task<> BuildingPlacementComponent::Initialize() {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  // Awaited before the buildings are restored, so that the limits found in the art zone are
  // already in place by then.
  if (loadHomebaseArt) co_await SetupArtzone();
  OnPostStart();
}

Engine::Task<> BuildingPlacementComponent::PostSceneLoadedInitialize(LoadingOptions) {
  init();
  co_return;
}

void BuildingPlacementComponent::init() {
  // Only the first call has an effect. A base that is inactive at that moment starts to listen
  // later, through OnEnabled.
  if (!std::exchange(alreadyInitialise_, true)) ListenToTouches(IsActive());
}

Engine::Task<> BuildingPlacementComponent::SetupArtzone() {
  const FactionData* faction = Profile().Identity.Faction();
  const std::string key = faction && !faction->HomebaseArtzone().empty() ? faction->HomebaseArtzone().front() : "";
  const Engine::Ref<Engine::GameObject> artzone = co_await SpawnBelow(key, Object());
  if (!artzone) co_return Engine::Log::Error("Couldn't  set up artzone for {0}", key);
  Engine::Log::Information("Was able to load key {0}", key);
  // Limits that were set beforehand win over those of the art zone.
  if (!BuildingLimits) BuildingLimits = GetBuildingLimits(artzone.Get());
  UpdateLimits();
}

Engine::GameObject* BuildingPlacementComponent::GetBuildingLimits(const Engine::GameObject* obj) {
  if (!obj) return nullptr;
  // Looks at direct children only, by name or by tag; limits nested deeper aren't found.
  for (const auto& child : obj->Children()) {
    if (child->Name == "BuildingLimits" || child->Tag == "BuildingLimits") return child.get();
  }
  return nullptr;
}

void BuildingPlacementComponent::UpdateLimits() {
  if (!BuildingLimits) return;
  // Colliders that are switched off count too. The old list is replaced even if none are found.
  const auto colliders = BuildingLimits->GetAllBelow<Engine::Collider>(Engine::GameObject::Which::All);
  boundLimits_.assign(colliders.begin(), colliders.end());
  if (colliders.empty()) return;
  Engine::Log::Information("BuildingLimits derived from {0} are {1}", BuildingLimits->Name,
                           colliders.front()->Bounds().Size());
}

void BuildingPlacementComponent::OnPostStart() {
  RestoreBuildings();
  // A visited player's record may have arrived during RestoreBuildings and set his headquarters
  // already; that choice is kept. Otherwise the player's own headquarters are taken, or this
  // base's object when visiting or when they have no object.
  if (!BaseComponent->referenceBuilding) {
    const BuildingComponent* headquarters = IsVisiting ? nullptr : BuildingComponent::Of(Profile().Homebase.HQ.get());
    BaseComponent->referenceBuilding = headquarters ? headquarters->Object() : Object();
  }
  // Comes after the reference building is settled, because PlaceCamera does nothing without one.
  PlaceCameraEvent.Raise();
  if (isHomeBase) TriggerReturnedToBase();
  CreatePlacementVFX();
  HideGrid();
}

void BuildingPlacementComponent::TriggerReturnedToBase() {
  ReturnedToBase.Raise(Profile().Outing.LastEncounter);
}

void BuildingPlacementComponent::PlaceCamera() {
  if (homebaseCamera && BaseComponent->referenceBuilding) {
    homebaseCamera->MoveToBuilding(*BaseComponent->referenceBuilding);
  }
}

void BuildingPlacementComponent::RestoreBuildings() {
  if (!IsVisiting) {
    BaseComponent->InitializeListBuildings(Profile().Homebase);
    // Not awaited: OnPostStart goes on while the objects are still being made. Whoever needs them
    // all has to wait for OnBuildingsLoaded.
    return MoreAsync::FireAndForgetTask(PrepareBuildingsForSpawn(Profile().Homebase.Buildings));
  }
  VisitorBackendID = Profile().Outing.HasEncounter() ? Profile().Outing.CurrentEncounter()->EncounterID() : "";
  Engine::Log::Information("Loading into someone's base using {0}", VisitorBackendID);
  PlayerManager* players = FindPlayerDirectory();
  // Without an encounter there is no host to ask for, and the visited base stays empty.
  if (VisitorBackendID.empty() || !players) return;
  players->OnPlayerFetched.Subscribe<&BuildingPlacementComponent::LoadVisitorBase>(*this);  // it may answer at once
  players->FetchPublicUserdata(VisitorBackendID);
}

// His record comes again whenever somebody joins the room.
void BuildingPlacementComponent::LoadVisitorBase(std::shared_ptr<PublicPlayerData> playerData) {
  // The order of the tests matters. The flag is set last, so the record of another player in the
  // room doesn't use up the single showing.
  if (!IsVisiting || playerData->BackendID != VisitorBackendID || std::exchange(isVisitedBaseShown_, true)) return;
  MoreAsync::FireAndForgetTask(ShowVisitedBase(ReadVisitedBase(playerData->Base)));
}

Engine::Task<> BuildingPlacementComponent::ShowVisitedBase(std::vector<Building> buildings) {
  // The search below goes through the spawned objects, so it has to wait for them.
  co_await PrepareBuildingsForSpawn(std::move(buildings));
  for (const BuildingRef& building : buildings_) {
    if (!IsCategory(CategoryRoles().HQ(), building->Instance()->SubCategory())) continue;
    BaseComponent->referenceBuilding = building->Object();
    // The first headquarters found ends the search, and the camera is placed a second time, now at
    // them. If there are none, it stays where OnPostStart had it placed.
    co_return PlaceCameraEvent.Raise();
  }
}

Engine::Task<> BuildingPlacementComponent::PrepareBuildingsForSpawn(std::vector<Building> buildings) {
  std::vector<Engine::Task<>> spawns;
  for (const Building& building : buildings) {
    // Skips what belongs to the other base. A defence in the homebase compares false with true and
    // is left out, as is a wall in the defence base, with true against false.
    if ((KindOf(building->Data()) != BuildingKind::Defense) != isHomeBase) continue;
    spawns.push_back(SpawnBuilding(building, /*positionFromData=*/true, /*upgrade=*/false));
  }
  // All spawns are awaited together, so the event below doesn't come until the last has ended.
  co_await Engine::WhenAll(std::move(spawns));
  OnBuildingsLoaded.Raise();
  // Subscribers are told once. Whoever wants to hear of a later load must subscribe again.
  OnBuildingsLoaded.Clear();
}

}  // namespace Game
