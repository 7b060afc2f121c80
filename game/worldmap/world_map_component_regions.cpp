// The map's regions and their points of interest.
#include "engine/render/cameras/camera.h"
#include "game/core/game_layers.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player_profile_component.h"
#include "game/worldmap/camera/world_camera_component.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

// Gathers the regions below the globe, answers questions about them and reacts when one changes or
// comes into view. PrepareRegions fills the list that the lookups walk, and it appends and
// subscribes without clearing, so it may run only once. A change of state arrives in
// Region_StateChanged, which for an unlocked region starts the effect and has encounters
// generated. CheckRadar, RaycastToRegion and AdvanceUnlockEffect are made to be called repeatedly
// and return early while there is nothing to do.
void WorldMapComponent::PrepareRegions() {
  const auto* globe = Object().Get<Engine::SphereCollider>();
  for (MapRegionComponent* region : Object().GetAllBelow<MapRegionComponent>()) {
    regions_.emplace_back(region);
    region->InitializeInstance();
    if (globe) region->PreparePOI(*globe);
    region->StateChanged.Subscribe<&WorldMapComponent::Region_StateChanged>(*this);
  }
}

MapRegionComponent* WorldMapComponent::FindRegion(const std::string& regionID) const {
  for (const auto& region : regions_) {
    if (region->RegionID() == regionID) return region.Get();
  }
  return nullptr;
}

std::vector<PointOfInterest> WorldMapComponent::AvailablePOI() const {
  std::vector<PointOfInterest> points;
  for (const auto& region : regions_) points.insert(points.end(), region->POIList().begin(), region->POIList().end());
  return points;
}

// Gives a copy of the first point with that key, in the order of the regions, or nothing.
std::optional<PointOfInterest> WorldMapComponent::FindPOI(const std::string& key) const {
  for (const auto& region : regions_) {
    for (const PointOfInterest& point : region->POIList()) {
      if (point.Key == key) return point;
    }
  }
  return {};
}

void WorldMapComponent::SelectRegion(MapRegionComponent& region) {
  // The old region is released before the new one is chosen, so that selecting the same region
  // twice leaves it selected.
  if (lastRegionSelected_) lastRegionSelected_->HandleSelect(false);
  region.HandleSelect(true);
  GlideTo(region.Object().Transform.Position());
  lastRegionSelected_ = region;
  RegionSelected.Raise(region.Instance());
}

void WorldMapComponent::Region_StateChanged(MapRegionComponent& region) {
  // A region that is still locked only has its change passed on. The effect and the encounters
  // below are for unlocked ones.
  if (!region.IsUnlocked()) return MapRegionStateChanged.Raise(region, MapStateChangedReason::undefined);
  if (region.UIPlacement) StartRegionUnlockEffect(*region.UIPlacement);
  using enum EncounterGenerationType;
  for (const auto type : {fixedEncounter, randomEncounter, eventEncounter}) {
    generator_.GenerateEncounters(type, &region, MapStateChangedReason::regionUnlocked);
  }
  ShowOtherPlayers();
}

void WorldMapComponent::TriggerAllRegionsUpdated() {
  for (const auto& region : regions_) MapRegionStateChanged.Raise(*region, MapStateChangedReason::undefined);
}

void WorldMapComponent::CheckForRegionUnlocks() {
  Profile().Map.CheckForRegionUnlocks();
}

// The well is the radar. While it is being deepened, a region may come within reach at any moment.
void WorldMapComponent::CheckRadar() {
  if (!checkForRadarTimer_) return;
  const auto radar = Profile().Homebase.GetFirstFacilityOfSubCategory(CategoryRoles().Well());
  // Only a timer that is still running delays the check. With no radar, no timer or an elapsed one
  // it goes ahead.
  if (radar && radar->Timer() && !radar->Timer()->IsElapsed(ServerClock::GetServerTime())) return;
  // Lowered so that the check is made once, not on each later call.
  checkForRadarTimer_ = false;
  CheckForRegionUnlocks();
}

void WorldMapComponent::RaycastToRegion() {
  using enum WorldCameraComponent::State;
  const Engine::Camera* camera = Engine::Camera::Main();
  if (!camera || !worldCamera_ || (worldCamera_->InputState() != PANNING && worldCamera_->InputState() != MOVING)) {
    return;
  }
  // The camera mostly looks at a marker, which must not hide the land below it.
  const Engine::Ray middle = camera->ScreenToRay(camera->Size().AsVector() / 2.f);
  // The ray ends at the distance of the globe's centre, so it can't reach regions on the far side.
  // For a camera 30 from the centre of a globe of radius 10, the near surface is hit at 20, while
  // the far one at 40 is out of range.
  const float toCentre = glm::distance(camera->Object().Transform.Position(), Object().Transform.Position());
  const auto hit = Engine::Physics::Raycast(middle, toCentre, Engine::LayerBit(GameLayers::MapRegions));
  // The collider sits on a child, and the region component on its parent.
  MapRegionComponent* region =
      hit && hit->Object->Parent() ? hit->Object->Parent()->Get<MapRegionComponent>() : nullptr;
  // Listeners are told only when the region changes. If the ray finds none, the last one stays
  // current.
  if (!region || !region->Instance() || CurrentRegion == region) return;
  Engine::Log::Information("Camera is looking at {0}", region->Instance()->Name());
  CurrentRegion = region;
  RegionUpdated.Raise(*region);
}

void WorldMapComponent::StartRegionUnlockEffect(Engine::GameObject& uiPlacement) {
  if (!initialized_ || !RegionUnlockEffect) return;
  // There is a single effect object, so a second unlock takes it away from the first and starts
  // its time afresh.
  RegionUnlockEffect->SetParent(uiPlacement.Parent(), Engine::GameObject::Keep::LocalPlacement);
  RegionUnlockEffect->SetActive(true);
  unlockEffectSeconds_ = 0;
}

void WorldMapComponent::AdvanceUnlockEffect() {
  if (!unlockEffectSeconds_) return;
  *unlockEffectSeconds_ += Engine::Time::Delta();
  // With a duration of 2 and frames of 0.5 seconds the effect still shows at 2.0 and is switched
  // off at 2.5.
  if (*unlockEffectSeconds_ <= RegionUnlockVFXDuration) return;
  unlockEffectSeconds_.reset();
  if (RegionUnlockEffect) RegionUnlockEffect->SetActive(false);
}

}  // namespace Game
