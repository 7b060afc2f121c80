#include "game/hud/minimap/minimap_camera.h"

#include <algorithm>

#include "engine/gpu/render_texture.h"
#include "engine/render/cameras/camera.h"
#include "engine/scene/game_object.h"

namespace Game {

void MinimapCamera::OnCreated() {
  Lens->SetEnabled(false);
  Engine::Camera::WorldDrawn().Subscribe<&MinimapCamera::OnWorldDrawn>(*this);
}

Engine::Vector2 MinimapCamera::Centre() const {
  const Engine::Vector3 position = Object().Transform.Position();
  return {position.x, position.z};
}

std::shared_ptr<Engine::RenderTexture> MinimapCamera::Picture() const {
  return Lens->Target;
}

Engine::Vector2 MinimapCamera::PlaceInPicture(Engine::Vector2 place) const {
  return 0.5f + (place - takenAt_) / (2 * Lens->OrthographicSize);
}

void MinimapCamera::OnLateFrame() {
  const Engine::Vector2 walked = abs(Centre() - takenAt_);
  if (std::max(walked.x, walked.y) > Lens->OrthographicSize - Reach) Retake();
  if (isStale_) takenAt_ = Centre();
  Lens->SetEnabled(isStale_);
}

void MinimapCamera::OnWorldDrawn(Engine::Camera& camera) {
  if (Lens == &camera) isStale_ = false;
}

Engine::Vector2 StayInsideCamera::Held(Engine::Vector2 fromCentre) const {
  const float outermost = length(fromCentre) + marge;
  if (!MinimapCamera || outermost <= MinimapCamera->Reach) return fromCentre;
  return fromCentre * MinimapCamera->Reach / outermost;
}

}  // namespace Game
