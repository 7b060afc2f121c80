/*
 * Works out two pairs of points when the object is created, one from its bounds and one from the
 * markers set by hand, and makes a marker object for each point. InitializePositions must run
 * before UpdatePosition, which reads the entries it fills.
 */
#include "game/homebase/buildings/ui_placement_component.h"

#include "engine/base/find.h"
#include "game/core/scene/game_object_extentions.h"

namespace Game {

void UIPlacementComponent::OnCreated() {
  InitializePositions();
  UpdatePosition();
}

void UIPlacementComponent::InitializePositions() {
  constexpr float clearance = 0.05f;
  boundingBox_ = GameObjectExtentions::GetObjectBBox(Object(), useCollider);
  const Engine::Vector3 centre = boundingBox_.Center();
  // Bounds that reach from y = 0 to y = 3 put the markers at 3.05 and -0.05, just clear of the
  // object.
  AddAnchorPoint(Game::UIPlacementAnchor::automatic, "auto", {centre.x, boundingBox_.max.y + clearance, centre.z},
                 {centre.x, boundingBox_.min.y - clearance, centre.z});

  const Engine::Vector3 own = Object().Transform.Position();
  // A marker that isn't set is replaced by a point one unit above or below the object's own
  // position.
  AddAnchorPoint(Game::UIPlacementAnchor::manual, "manual",
                 TopUIPlacement ? TopUIPlacement->Transform.Position() : own + Engine::up,
                 BottomUIPlacement ? BottomUIPlacement->Transform.Position() : own - Engine::up);
  const AnchorPoint& manual = positions_[Game::UIPlacementAnchor::manual];
  // From here on both references are set, which UpdatePosition needs in order to read their
  // positions.
  if (!TopUIPlacement) TopUIPlacement = manual.Markers[0];
  if (!BottomUIPlacement) BottomUIPlacement = manual.Markers[1];
}

void UIPlacementComponent::AddAnchorPoint(Game::UIPlacementAnchor anchor, const char* name, Engine::Vector3 top,
                                          Engine::Vector3 bottom) {
  // The first call makes the holder and later ones find it, so all markers share one parent.
  Engine::GameObject* holder = Object().FindChild("UIPlacements");
  if (!holder) holder = &Object().AddChild("UIPlacements");
  positions_[anchor] = {top,
                        bottom,
                        {GameObjectExtentions::AddGameObject(*holder, name, top),
                         GameObjectExtentions::AddGameObject(*holder, name, bottom)}};
}

void UIPlacementComponent::UpdatePosition() {
  // In automatic mode the public references are pointed at the markers from the bounds, even if
  // others were set by hand.
  if (UIPlacementAnchor != Game::UIPlacementAnchor::manual) {
    TopUIPlacement = positions_[UIPlacementAnchor].Markers[0];
    BottomUIPlacement = positions_[UIPlacementAnchor].Markers[1];
  }
  AnchorPoint& manual = positions_[Game::UIPlacementAnchor::manual];
  manual.Position = TopUIPlacement->Transform.Position();
  manual.BottomPos = BottomUIPlacement->Transform.Position();
}

const UIPlacementComponent::AnchorPoint* UIPlacementComponent::GetAnchorPoint(Game::UIPlacementAnchor anchor) const {
  return Engine::ValueOrNone(positions_, anchor);
}

}  // namespace Game
