/*
 * Holds what the map knows about the avatar itself: its walking look, the region it touched last
 * and the objects around it. It does not search for those objects. Others report them through
 * AddGameObject and RemoveGameObject, as often as they like, and the events are raised only when
 * the list really changes.
 */
#include "game/worldmap/travel/map_player_component.h"

#include <algorithm>

#include "engine/animation/animator.h"
#include "engine/base/log.h"
#include "game/core/game_layers.h"
#include "game/worldmap/regions/map_region_component.h"

namespace Game {

void MapPlayerComponent::SetWalking(bool walking) {
  if (auto* animator = Object().GetBelow<Engine::Animator>(Engine::GameObject::Which::All)) {
    animator->SetBool("Walking", walking);
  }
  if (directionArrow) directionArrow->SetActive(walking);
}

bool MapPlayerComponent::IsNear(const Engine::GameObject& object) const {
  return std::ranges::any_of(surroundingObjects_, [&](const auto& near) { return near.Get() == &object; });
}

void MapPlayerComponent::AddGameObject(Engine::GameObject& object) {
  if (IsNear(object)) return;
  // Entries that have become null are dropped here in passing, without a VisibleObjectRemoved for
  // them.
  std::erase(surroundingObjects_, nullptr);
  surroundingObjects_.emplace_back(object);
  VisibleObjectAdded.Raise(object);
}

void MapPlayerComponent::RemoveGameObject(Engine::GameObject& object) {
  if (std::erase(surroundingObjects_, Engine::Ref(object)) > 0) VisibleObjectRemoved.Raise(object);
}

void MapPlayerComponent::Debug_ChangeVisibilityRadius(float radius) {
  VisibilityRadius = radius;
  Engine::Log::Information("VisibilityRadius = {0}", radius);
}

void MapPlayerComponent::OnContactBegan(const Engine::Contact& contact) {
  const Engine::GameObject& other = contact.Other;
  if (other.Layer() != GameLayers::MapRegions) return;
  // A region's collider sits on a child of the region, so the component is looked up on the
  // parent. A collider without a parent clears the current region.
  CurrentRegion = other.Parent() ? other.Parent()->Get<MapRegionComponent>() : nullptr;
}

}  // namespace Game
