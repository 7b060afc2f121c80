/*
 * Links a region's object on the globe to its instance in the profile, and carries each change of
 * state to the mist, the reveal effect and the region's own listeners. InitializeInstance comes
 * first, as it finds the instance, the collider and the points that the other methods use;
 * PreparePOI can then put the points on the globe. DestroyInstance ends the subscription to the
 * instance, while the one to the world map lasts only as long as the component is enabled.
 */
#include "game/worldmap/regions/map_region_component.h"

#include <algorithm>

#include "engine/base/random.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player_profile_component.h"
#include "game/worldmap/encounters/encounter_hint_component.h"
#include "game/worldmap/regions/region_reveal_component.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

WorldMapComponent* MapRegionComponent::World() const {
  return Object().GetAbove<WorldMapComponent>();
}

void MapRegionComponent::InitializeInstance() {
  instance_ = Profile().Map.GetMapRegion(RegionID());
  if (instance_) {
    instance_->StateChanged.Subscribe<&MapRegionComponent::Instance_StateChanged>(*this);
    instance_->RegionObject = this;
    // The event tells only of later changes, so the present state is applied by hand. The reveal
    // effect gets it in OnStarted.
    UpdateRegionState();
  }
  limits_ = Object().GetBelow<Engine::MeshCollider>();
  if (!POI) return;
  for (const auto& point : POI->Children()) {
    const std::string key = RegionID() + "." + point->Name;
    // Of two points with the same name the first is kept, and the second is only logged, so a key
    // leads to one point.
    if (std::ranges::count(points_, key, &PointOfInterest::Key) > 0) {
      Engine::Log::Error("The map has the point of interest {0} twice.", key);
    } else {
      points_.push_back({key, this, *point});
    }
  }
  for (EncounterHintComponent* hint : POI->GetAllBelow<EncounterHintComponent>()) hints_.emplace_back(hint);
}

void MapRegionComponent::PreparePOI(const Engine::SphereCollider& globe) {
  // The collider is found in InitializeInstance, so before that, or in a region without one, the
  // points stay where they were placed.
  if (!limits_) return;
  for (const PointOfInterest& point : points_) point.Point->Transform.SetPosition(globe.ClosestPoint(point.Position()));
}

void MapRegionComponent::DestroyInstance() {
  if (instance_) instance_->StateChanged.Unsubscribe<&MapRegionComponent::Instance_StateChanged>(*this);
}

void MapRegionComponent::OnEnabled() {
  if (WorldMapComponent* world = World()) {
    world->RegionUpdated.Subscribe<&MapRegionComponent::UpdateRegion>(*this, worldListeners_);
  }
}

void MapRegionComponent::OnStarted() {
  if (RevealPrefab) reveal_ = RevealPrefab->Get<RegionRevealComponent>();
  // Until now reveal_ was empty, so changes of state before the start reach the effect through
  // this call.
  if (reveal_ && instance_) reveal_->SetState(instance_->State());
  HandleOutline(false);
  HandleRollover(false);
}

void MapRegionComponent::Instance_StateChanged(MapRegionInstance& instance) {
  UpdateRegionState();
  if (reveal_) reveal_->SetState(instance.State());
  // Raised last, so that listeners find the mist and the effect already up to date.
  StateChanged.Raise(*this);
}

void MapRegionComponent::UpdateRegion(MapRegionComponent& current) {
  // Each enabled region hears of the current one, so the same event lights that region and returns
  // the others to normal.
  if (reveal_) reveal_->Highlight(&current == this);
}

void MapRegionComponent::UpdateRegionState() {
  if (instance_) HandleReveal(IsUnlocked());
}

void MapRegionComponent::HandleSelect(bool selected) {
  if (reveal_ && instance_) reveal_->SetSelected(selected, instance_->State());
  HandleRollover(selected);
  HandleOutline(selected);
}

void MapRegionComponent::HandleOutline(bool enable) {
  if (OutlinPrefab) OutlinPrefab->SetActive(enable);
}

void MapRegionComponent::HandleRollover(bool enable) {
  if (RolloverPrefab) RolloverPrefab->SetActive(enable);
}

void MapRegionComponent::HandleReveal(bool enable) {
  // The outline goes off at every update of the state, even if the region stays locked.
  if (RevealPrefab) HandleOutline(false);
  if (Mist) Mist->SetActive(!enable);
}

void MapRegionComponent::SetCanSpawnEncounters(bool can) {
  if (Data()) Data()->SetCanSpawnEncounters(can);
}

std::vector<Encounter> MapRegionComponent::GetEncounters() const {
  return EncountersWhere([this](const EncounterInstance& encounter) { return encounter.RegionID == RegionID(); });
}

Engine::Vector3 MapRegionComponent::GetPointOnUnitSphereCap(Engine::Quaternion rotation, float angle) {
  Engine::Random& random = Engine::Random::Shared();
  // The polar angle is drawn evenly, not the area, which crowds the points around the axis. With
  // an angle of 30, the outermost points lie 0.5 beside the axis and 0.87 along it, so the length
  // stays 1.
  const float polar = glm::radians(random.Fraction(0, angle));
  const float around = glm::radians(random.Fraction(0, 360));
  const Engine::Vector2 aside = Engine::Vector2(std::cos(around), std::sin(around)) * std::sin(polar);
  return rotation * Engine::Vector3(aside, std::cos(polar));
}

Engine::Vector3 MapRegionComponent::GetPointOnUnitSphereCap(Engine::Vector3 direction, float angle) {
  return GetPointOnUnitSphereCap(Engine::LookAlong(direction), angle);
}

}  // namespace Game
