#include <limits>

#include "engine/device/screen.h"
#include "engine/render/cameras/camera.h"
#include "engine/scene/scene.h"
#include "engine/ui/rectangles/rect.h"
#include "game/homebase/camera/homebase_camera_component.h"
#include "game/homebase/scene/homebase_world_manager_component.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/tutorial/guide/ways.h"
#include "game/ui/hub/ui_manager.h"
#include "game/worldmap/camera/world_camera_component.h"
#include "game/worldmap/encounters/encounter_component.h"
#include "game/worldmap/regions/map_region_component.h"
#include "game/worldmap/world_map_component.h"

namespace Game::Ways {
namespace {

constexpr float markerHeight = 1;

WorldMapComponent* ShownMap() {
  const auto* views = Engine::Scenes::FindFirst<HomebaseWorldManagerComponent>();
  return views && Profile().IsInWorldMap ? views->WorldMapComponent() : nullptr;
}

bool IsOnHisWay(const WorldMapComponent& map) {
  return map.ReturningToBase() || map.Travel().IsTraveling();
}

Waypoint OnMap(Engine::GameObject* object) {
  return Waypoint::Over(object, markerHeight);
}

bool Fulfils(const LevelWish& wish, const std::string& regionID, const ResourceList& loots) {
  return (wish.RegionID.empty() || wish.RegionID == regionID) && (!wish.Resource || loots.Contains(wish.Resource));
}

bool CanBePlayedFor(const EncounterInstance& encounter, const LevelWish& wish) {
  if (!encounter.UIPlacement || !encounter.Data() || !encounter.IsRevealed) return false;
  if (!encounter.IsActive() || encounter.IsOnCooldown() || encounter.IsOfType(EncounterType::boss)) return false;
  if (encounter.IsOfType(EncounterType::baseDefense) || encounter.IsOfType(EncounterType::playerBase)) return false;
  const auto region = Profile().GetMapRegion(encounter.RegionID);
  if (!region || region->State() != RegionState::unlocked) return false;
  return Fulfils(wish, encounter.RegionID, encounter.Data()->PotentialLoots());
}

// For the journey that is offered.
bool LacksWater(const WorldMapComponent& map) {
  if (!map.Travel().HasOffer()) return false;
  const Engine::Vector3 destination = map.Travel().TravelEndPointObject().Transform.Position();
  return Profile().ValidateTravelToDestination(map.TravelDistance(), destination) != ResponseStatus::Success;
}

Waypoint ToSetOff(const WorldMapComponent& map) {
  if (!map.Travel().HasOffer()) return {};
  return LacksWater(map) ? Home().Or(OutOfMenu()) : Waypoint::AtControl("ConfirmTravelButton");
}

// Encounters turn up along the road, so it is the farthest point of the land that has it.
Waypoint ToLookFor(WorldMapComponent& map, const LevelWish& wish) {
  if (IsOnHisWay(map)) return {};
  Engine::GameObject* farthest = nullptr;
  float most = 0;
  for (const PointOfInterest& point : map.AvailablePOI()) {
    if (!point.Region->IsUnlocked() || !Fulfils(wish, point.Region->RegionID(), point.Region->Data()->PotentialLoots()))
      continue;
    const float distance = glm::distance(point.Position(), Profile().WorldMapPosition);
    if (distance <= most) continue;
    farthest = point.Point.Get();
    most = distance;
  }
  return ToSetOff(map).Or(OnMap(farthest));
}

}  // namespace

Waypoint OutOfMenu() {
  const Menu* top = Menus().Top();
  if (!top) return {};
  return Waypoint::AtControl(top->MenuName + "_CloseButton").Or(Waypoint::AtControl(top->MenuName + "_BackButton"));
}

void BringIntoView(Engine::GameObject& object) {
  const Engine::Rect clearOfTheHud{{0.22f, 0.25f}, {0.68f, 0.78f}};
  const auto* views = Engine::Scenes::FindFirst<HomebaseWorldManagerComponent>();
  const Engine::Camera* camera = Engine::Camera::Main();
  if (!views || !camera) return;
  const Engine::Vector3 place = object.Transform.Position();
  if (clearOfTheHud.Contains(Engine::Vector2(camera->WorldToScreen(place)) / Engine::Screen::Size())) return;
  ShownMap() ? views->WorldCameraComponent()->MoveToPositionToLookAt(place)
             : views->homebaseCamera->MoveToBuilding(object);
}

Waypoint Home() {
  if (IsInLevel()) return OutOfLevel();
  const WorldMapComponent* map = ShownMap();
  return map && !IsOnHisWay(*map) ? Waypoint::AtControl("MetaHud_HomeButton") : Waypoint();
}

Waypoint ToMap() {
  if (IsInLevel()) return OutOfLevel();
  return ShownMap() ? Waypoint() : Waypoint::AtControl("MetaHud_MapButton");
}

Waypoint Into(const std::shared_ptr<EncounterInstance>& encounter) {
  if (!encounter || (IsInLevel() && Profile().EncounterID() == encounter->EncounterID())) return {};
  const WorldMapComponent* map = ShownMap();
  if (!map) return ToMap();
  if (IsOnHisWay(*map)) return {};
  const auto isIt = [&](const Engine::Ref<EncounterComponent>& marker) {
    return marker && marker->Instance() == encounter;
  };
  const Waypoint marker = OnMap(encounter->UIPlacement.Get());
  if (!isIt(map->SelectedEncounter) && !isIt(map->ClickedEncounter)) return marker;
  const bool isTooFar =
      !encounter->IsOnCooldown() && Profile().ValidateInitiateEncounter(encounter) == ResponseStatus::OutOfRange;
  const Waypoint entry = Waypoint::AtControl("ExploreButton").Or(Waypoint::AtControl("VisitButton"));  // an outpost's
  return (isTooFar || LacksWater(*map) ? ToSetOff(*map) : entry).Or(marker);
}

// The one that the player has chosen himself, if that will do; else the nearest.
Waypoint IntoLevelWith(const LevelWish& wish) {
  WorldMapComponent* map = ShownMap();
  if (!map) return ToMap();
  const auto chosen = map->SelectedEncounter ? map->SelectedEncounter->Instance() : nullptr;
  if (chosen && CanBePlayedFor(*chosen, wish)) return Into(chosen);
  std::shared_ptr<EncounterInstance> nearest;
  float least = std::numeric_limits<float>::max();
  for (const auto& encounter : Profile().Encounters) {
    const float distance = glm::distance(encounter->EncounterPosition, Profile().WorldMapPosition);
    if (distance >= least || !CanBePlayedFor(*encounter, wish)) continue;
    nearest = encounter;
    least = distance;
  }
  return nearest ? Into(nearest) : ToLookFor(*map, wish);
}

Waypoint ToUnlock(const MapRegionInstance& region) {
  if (!ShownMap()) return ToMap();
  const Waypoint label = OnMap(region.RegionObject ? region.RegionObject->UIPlacement.Get() : nullptr);
  return Waypoint::AtControl("MapUnlockMenu_StartButton").Or(label);
}

}  // namespace Game::Ways
