/*
 * Makes and removes the objects that stand for the profile's encounters on the map. Create finds a
 * parent and position by the way the encounter was generated, Place builds the object there, and
 * Bind joins the two. The link is the encounter's UIPlacement: set, it stops Create from making a
 * second marker; cleared by TakeOff, it lets one be made anew. Quest encounters take a route of
 * their own through EnableQuestEncounter.
 */
#include "game/worldmap/encounters/map_markers.h"

#include <algorithm>

#include "engine/assets/catalogue.h"
#include "engine/scene/scene.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player_profile_component.h"
#include "game/worldmap/encounters/encounter_component.h"
#include "game/worldmap/globe_math.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

std::vector<Encounter> EncountersWhere(const std::function<bool(EncounterInstance&)>& test) {
  std::vector<Encounter> found;
  for (const auto& encounter : Profile().Places.Encounters) {
    if (test(*encounter)) found.push_back(encounter);
  }
  return found;
}

EncounterComponent* MarkerOf(const EncounterInstance& encounter) {
  return encounter.UIPlacement ? encounter.UIPlacement->Get<EncounterComponent>() : nullptr;
}

EncounterComponent* MapMarkers::Create(const Encounter& encounter) {
  if (!encounter || encounter->IsInvalid()) return nullptr;
  if (encounter->UIPlacement) return MarkerOf(*encounter);
  if (encounter->IsGeneratedAs(EncounterGenerationType::questEncounter)) {
    // This chooses the point itself and may find none, or even remove the encounter; MarkerOf then
    // gives null.
    EnableQuestEncounter(encounter);
    return MarkerOf(*encounter);
  }
  Engine::GameObject* parent = FindParent(*encounter);
  if (!parent) return nullptr;
  const bool isRandom = encounter->IsGeneratedAs(EncounterGenerationType::randomEncounter);
  // A point of interest holds one marker at a time. Random ones share a single parent, so its
  // children say nothing about room.
  if (!isRandom && !parent->Children().empty()) return nullptr;

  Engine::Vector3 position = encounter->EncounterPosition;
  if (IsNowhere(position)) position = isRandom ? map_.NearestWalkablePoint(position) : parent->Transform.Position();
  return Bind(Place(encounter->EncounterID(), *parent, position), encounter);
}

Engine::GameObject* MapMarkers::FindParent(EncounterInstance& encounter) {
  switch (encounter.Data()->EncounterGeneration()) {
    case EncounterGenerationType::randomEncounter:
      return &RandomEncountersParent();
    case EncounterGenerationType::fixedEncounter: {
      encounter.IsRevealed = true;
      const auto point = map_.FindPOI(encounter.Data()->Position());
      return point ? point->Point.Get() : nullptr;
    }
    case EncounterGenerationType::deathEncounter: {
      encounter.IsRevealed = true;
      const std::vector<PointOfInterest> points = map_.AvailablePOI();
      // With no point available min_element gives the end, and no marker is made.
      const auto nearest = std::ranges::min_element(points, {}, [&](const PointOfInterest& point) {
        return glm::distance(point.Position(), encounter.EncounterPosition);
      });
      return nearest == points.end() ? nullptr : nearest->Point.Get();
    }
    default:
      return nullptr;
  }
}

Engine::GameObject& MapMarkers::RandomEncountersParent() {
  if (!randomEncounters_) randomEncounters_ = map_.Object().AddChild("RandomEncounters");
  return *randomEncounters_;
}

Engine::GameObject& MapMarkers::Place(const std::string& name, Engine::GameObject& parent, Engine::Vector3 position) {
  const auto prefab = Engine::Catalogue::Find<Engine::Template>(map_.EncounterPrefab);
  // A bare child stands in when the prefab is not found. It brings no EncounterComponent, and Bind
  // allows for that.
  Engine::GameObject& marker = prefab ? Engine::Instantiate(*prefab, &parent) : parent.AddChild({});
  marker.Name = name;
  marker.Transform.SetPosition(position);
  map_.RotateMapObject(marker);
  return marker;
}

EncounterComponent* MapMarkers::Bind(Engine::GameObject& marker, const Encounter& encounter) {
  // Recorded even if the object has no component, so Create will not place another.
  encounter->SetUIPlacement(&marker);
  const Engine::Ref component = marker.Get<EncounterComponent>();
  if (component) component->SetPlayer(&map_.MapPlayer());
  if (component) component->SetInstance(encounter);
  return component.Get();
}

void MapMarkers::RestorePOI() {
  const auto waits = [](const EncounterInstance& encounter) {
    // A base defence is shown during its cooldown too; other types wait until they are ready.
    return encounter.State == EncounterState::ready ||
           (encounter.IsOnCooldown() && encounter.IsOfType(EncounterType::baseDefense));
  };
  for (const Encounter& encounter : EncountersWhere(waits)) Create(encounter);
  map_.TriggerAllRegionsUpdated();
}

// Taken by value: erasing shifts the profile's list, and a reference into it would no longer name
// this encounter when TakeOff needs it.
void MapMarkers::RemoveEncounter(Encounter encounter) {
  if (!encounter) return;
  std::erase(Profile().Places.Encounters, encounter);
  Profile().MarkProfileAsChanged();
  TakeOff(*encounter);
}

void MapMarkers::RemoveEncounter(const std::string& id) {
  const auto isOfThatRow = [&](const EncounterInstance& encounter) { return encounter.EncounterID() == id; };
  for (const Encounter& encounter : EncountersWhere(isOfThatRow)) RemoveEncounter(encounter);
}

// At once, so that its point is free for the next.
void MapMarkers::TakeOff(EncounterInstance& encounter) {
  // The link is cleared before the object is destroyed, so whatever runs during the destruction
  // finds no marker.
  if (const auto marker = std::exchange(encounter.UIPlacement, nullptr)) Engine::DestroyNow(*marker);
}

void MapMarkers::HideAllEncounterVFX() {
  for (const Encounter& encounter : Profile().Places.Encounters) {
    EncounterComponent* marker = MarkerOf(*encounter);
    if (marker && marker->Object().IsActiveSelf()) marker->StopSelectedVFX();
  }
}

void MapMarkers::SetEncountersVisibility(bool visible) {
  for (const Encounter& encounter : EncountersWhere(&EncounterInstance::IsActive)) {
    if (MarkerOf(*encounter) && !encounter->IsOfType(EncounterType::outpost)) {
      encounter->UIPlacement->SetActive(visible);
    }
  }
}

void MapMarkers::AnnounceAll() {
  for (const Encounter& encounter : EncountersWhere(MarkerOf)) {
    // Looked up again, as the handler of an earlier encounter may have taken this marker off.
    if (EncounterComponent* marker = MarkerOf(*encounter)) marker->OnUIInit();
  }
}

}  // namespace Game
