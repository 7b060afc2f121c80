// Where the base and the player's avatar stand on the globe, and where he can walk.
#include <algorithm>
#include <cmath>

#include "engine/assets/catalogue.h"
#include "engine/scene/scene.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/records/world/encounter_data.h"
#include "game/data/records/world/world_map_data.h"
#include "game/data/tables/world_map_tables.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/worldmap/globe_math.h"
#include "game/worldmap/travel/map_player_component.h"
#include "game/worldmap/visibility_radius_component.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

// Puts the base and the avatar on the globe from the profile's map data, and builds the graph that
// says where one can walk. SpawnHomebase must have run before RestorePlayerPosition and
// GetDistanceFromBase, since both read the base without testing for it. RestorePlayerPosition
// places the avatar and then adds the travel helper, which SetPlayerPosition leaves out while it
// doesn't exist. Objects are moved first and turned upright second, because the upright rotation
// is worked out from the position.
void WorldMapComponent::BuildPathGraph() {
  navMeshGraph_ = std::make_shared<Engine::PathGraph>();
  Engine::PathGraph::All().insert(Engine::PathGraph::All().begin(), navMeshGraph_);
  try {
    navMeshGraph_->Mesh = Engine::Ref(navMeshGameObject->Get<Engine::MeshCollider>())->Mesh();
    navMeshGraph_->Offset = navMeshGameObject->Transform.Position();
    navMeshGraph_->Rotation = Engine::ToAngles(navMeshGameObject->Transform.Rotation());
    navMeshGraph_->Scan();
  } catch (const std::exception& error) {
    // A failed scan doesn't stop the set-up. The graph stays set and listed, and
    // NearestWalkablePoint hands back the position it was given when the graph finds no point.
    Engine::Log::Error("WorldMapComponent.Initialize(): Error with astar: {0}", error.what());
  }
}

static Engine::GameObject& InstantiateOnMap(const std::string& address, Engine::GameObject& globe) {
  const auto prefab = Engine::Catalogue::Find<Engine::Template>(address);
  if (!prefab) throw std::invalid_argument("The world map names a template that is missing: " + address);
  return Engine::Instantiate(*prefab, &globe);
}

// The faction's place comes first, then the table's. A table entry that hasn't exactly three
// numbers leaves the base where the profile has it.
static Engine::Vector3 FirstPlaceOfBase() {
  if (const FactionData* faction = Profile().Identity.Faction()) return faction->HomebasePosition();
  const std::vector<float>& place = MetaData().WorldMap.WorldMapTravelData->HomebasePosition();
  return place.size() == 3 ? Engine::Vector3(place[0], place[1], place[2]) : Profile().Map.BasePosition;
}

void WorldMapComponent::SpawnHomebase() {
  PlayerProfileComponent& profile = Profile();
  // With the faction "ftue" the saved place is overwritten on each call, not just when there is
  // none.
  if (IsNowhere(profile.Map.BasePosition) || profile.Identity.FactionID == "ftue") {
    profile.Map.BasePosition = FirstPlaceOfBase();
  }
  // The template is chosen only when the base is made. A later call moves the same object, even if
  // the faction has changed.
  if (!homebase_) {
    homebase_ = InstantiateOnMap(profile.Identity.FactionID == "tundra" ? TundraHomebasePrefab : ForestHomebasePrefab,
                                 Object());
  }
  homebase_->Transform.SetLocalPosition(profile.Map.BasePosition);
  RotateMapObject(*homebase_);
}

void WorldMapComponent::RestorePlayerPosition() {
  // Who has left the game on the way home, or was brought back from a level, is there.
  if (Profile().Map.CurrentViewMode == CameraViewMode::homebase) {
    // This must precede CreatePlayer, which reads WorldMapPosition.
    Profile().Map.WorldMapPosition = homebase_->Transform.Position();
  }
  CreatePlayer();
  CreateVisibilityRadiusComponent<MapHomebaseComponent>(*homebase_);
  mapPlayer_->VisibilityRadius = MetaData().WorldMap.WorldMapTravelData->VisibilityRadius();
  travel_ = Object().Add<MapTravel>();
}

// An avatar that MapPlayer() has made earlier is kept, but it is placed again from the profile.
void WorldMapComponent::CreatePlayer() {
  if (!mapPlayer_) {
    mapPlayer_ = InstantiateOnMap(MapPlayerPrefab, Object()).Get<MapPlayerComponent>();
    mapPlayer_->Object().Name = "PlayerPosition";
    mapPlayer_->WorldMap = Object();
  }
  const PlayerProfileComponent& profile = Profile();
  Engine::Vector3 position = profile.Map.WorldMapPosition;
  // Without a saved position he stands at the point of interest of his last encounter or, if that
  // can't be found, at the base.
  if (IsNowhere(position)) {
    const EncounterData* last = profile.Outing.LastEncounter ? profile.Outing.LastEncounter->Data() : nullptr;
    const auto point = last ? FindPOI(last->Position()) : std::nullopt;
    position = point ? point->Position() : Object().Transform.Position() + profile.Map.BasePosition;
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
  // The start of the path moves along with him, and a path on offer is dropped, as it would begin
  // at the old place.
  if (travel_) travel_->TravelStartPointObject().Transform.SetPosition(position);
  ResetPath();
  GlideTo(position);
}

Engine::Quaternion WorldMapComponent::GetRotationMapObject(const Engine::GameObject& object) const {
  const Engine::Transform& transform = object.Transform;
  // The turn from the object's own up to the direction away from the globe's centre is applied on
  // top of its present rotation, so an object that is already upright keeps its heading.
  // Normalising stops rounding errors from adding up over repeated calls.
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
  // Turns the straight distance d into the arc 2r·asin(d/2r). With a radius of 10 and a point 10
  // away, asin(0.5) is about 0.524, which gives about 10.5. The limit of 1 keeps asin defined for
  // a point further off than the diameter.
  return 2 * radius * std::asin(std::min(1.f, glm::distance(home, encounterPosition) / 2 / radius));
}

}  // namespace Game
