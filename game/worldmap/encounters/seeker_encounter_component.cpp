/*
 * Turns an object so that it faces along the path from an encounter's marker to the home base.
 * Half a second after enabling, Initialize sets the destination and starts the search;
 * OnPathCalculated does the turning when the path arrives.
 */
#include "game/worldmap/encounters/seeker_encounter_component.h"

#include "game/core/async/more_async.h"
#include "game/worldmap/encounters/encounter_component.h"
#include "game/worldmap/globe_math.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

void SeekerEncounterComponent::OnEnabled() {
  (void)StartRoutine(MoreAsync::DelayFunctionCall(0.5f, [this] { Initialize(); }));
}

void SeekerEncounterComponent::Initialize() {
  auto* follower = Object().Get<Engine::PathFollower>();
  const auto* marker = Object().GetAbove<EncounterComponent>();
  const WorldMapComponent* map = marker ? marker->WorldMap() : nullptr;
  if (!follower || !map || !map->Homebase() || IsNowhere(follower->FeetPosition())) return;
  auto& found = Object().Get<Engine::PathSeeker>()->PathFound;
  // Dropped first, so that enabling it again does not leave two subscriptions.
  found.Unsubscribe<&SeekerEncounterComponent::OnPathCalculated>(*this);
  found.Subscribe<&SeekerEncounterComponent::OnPathCalculated>(*this);
  follower->Destination = map->Homebase()->Transform.Position();
  follower->SearchPath();
}

void SeekerEncounterComponent::OnPathCalculated(const Engine::SurfacePath& path) {
  Engine::GameObject* turned = moveSelf ? &Object() : ObjectToMove.Get();
  if (!turned || path.Points.empty()) return;
  Engine::Transform& transform = turned->Transform;
  Engine::Vector3 axis{0, 0, 0};
  axis[static_cast<int>(facingAxis)] = 1;
  // Aims at the third point, or the last of a shorter path: two points give index 1.
  const Engine::Vector3 way = path.Points[std::min<size_t>(2, path.Points.size() - 1)] - transform.Position();
  // Along the ground: the shortest turn to a way that leads back and down would tip it over.
  const Engine::Vector3 upright = Object().GetAbove<EncounterComponent>()->Object().Transform.Up();
  // Takes away the part along upright: with way (3, 4, 0) and upright (0, 1, 0), (3, 0, 0) is
  // left.
  const Engine::Vector3 heading = way - upright * glm::dot(way, upright);
  transform.SetRotation(ShortestTurn(transform.Rotation() * axis, heading) * transform.Rotation());
}

}  // namespace Game
