/*
 * The lens is off except while a new picture is wanted. OnLateFrame notices a change of room or a
 * walk too near the picture's edge and marks the picture stale, which switches the lens on;
 * OnWorldDrawn clears the mark after the drawing, and the next late frame switches it off.
 */
#include "game/hud/minimap/minimap_camera.h"

#include <algorithm>

#include "engine/gpu/render_texture.h"
#include "engine/render/cameras/camera.h"
#include "engine/scene/game_object.h"
#include "game/presentation/cameras/indoor_room.h"

namespace Game {

void MinimapCamera::OnCreated() {
  Lens->SetEnabled(false);
  reachOutside_ = Reach;
  widthOutside_ = Lens->OrthographicSize;
  Engine::Camera::WorldDrawn().Subscribe<&MinimapCamera::OnWorldDrawn>(*this);
}

static Engine::Vector2 OnMap(const Engine::GameObject& object) {
  const Engine::Vector3 position = object.Transform.Position();
  return {position.x, position.z};
}

Engine::Vector2 MinimapCamera::Place() const {
  return OnMap(Object());
}

Engine::Vector2 MinimapCamera::Centre() const {
  return room_ ? OnMap(room_->Object()) : Place();
}

std::shared_ptr<Engine::RenderTexture> MinimapCamera::Picture() const {
  return Lens->Target;
}

Engine::Vector2 MinimapCamera::PlaceInPicture(Engine::Vector2 place) const {
  return 0.5f + (place - takenAt_) / (2 * Lens->OrthographicSize);
}

void MinimapCamera::OnLateFrame() {
  const IndoorRoom* room = IndoorRoom::Around(Object().Transform.Position());
  if (room != room_.Get()) LookInto(room);
  const Engine::Vector2 walked = abs(Centre() - takenAt_);
  // Past this the map's window would leave the picture. In a room with Reach 10 the half width is
  // 30, which allows 20 metres.
  if (std::max(walked.x, walked.y) > Lens->OrthographicSize - Reach) Retake();
  if (isStale_) takenAt_ = Place();
  Lens->SetEnabled(isStale_);
}

void MinimapCamera::LookInto(const IndoorRoom* room) {
  room_ = room;
  Reach = room ? room->Reach : reachOutside_;
  Lens->OrthographicSize = room ? 3 * room->Reach : widthOutside_;  // the player may stand at a wall
  Retake();
}

void MinimapCamera::OnWorldDrawn(Engine::Camera& camera) {
  if (Lens == &camera) isStale_ = false;
}

Engine::Vector2 StayInsideCamera::Held(Engine::Vector2 fromCentre) const {
  // With Reach 18 and marge 2, a target 16 metres off is left alone, and one at 30 is drawn in to
  // 30 * 18 / 32, about 16.9.
  const float outermost = length(fromCentre) + marge;
  if (!MinimapCamera || outermost <= MinimapCamera->Reach) return fromCentre;
  return fromCentre * MinimapCamera->Reach / outermost;
}

}  // namespace Game
