/*
 * Sets properties of virtual cameras, either on request or in every frame, and blends and facing
 * by way of the main camera. Whatever is missing, be it camera, target or director, makes a call
 * do nothing.
 */
#include "game/presentation/cameras/camera_helpers.h"

#include "engine/async/waits.h"
#include "engine/render/cameras/camera.h"
#include "engine/scene/frame_loop.h"

namespace Game {

void CameraHelperComponent::SetFollow(Engine::GameObject* target) {
  if (camera) camera->Follow = target;
}

void CameraHelperComponent::SetLookAt(Engine::GameObject* target) {
  if (camera) camera->LookAt = target;
}

void CameraHelperComponent::SetFollowDistance(float distance) {
  if (camera) camera->CameraDistance = distance;
}

void CameraHelperComponent::SetFollowDistanceOverTime(float distance, float time) {
  if (camera) (void)StartRoutine(Glide(distance, time));
}

Engine::Routine CameraHelperComponent::Glide(float distance, float time) {
  // Read once, so that the glide runs evenly from where it began. ShowFollowDistanceOverTime has
  // checked the camera before it starts this routine.
  const float begin = camera->CameraDistance;
  for (float elapsed = 0; elapsed < time;) {
    // Set before the time advances: with a time of 1 and frames of 0.25 the shares are 0, 0.25,
    // 0.5 and 0.75. A time of 0 changes nothing.
    SetFollowDistance(std::lerp(begin, distance, elapsed / time));
    elapsed += Engine::Time::Delta();
    co_await Engine::NextFrame{};
  }
}

void CameraDistanceInterpolationComponent::SetFollowDistance(float distance) {
  if (camera) camera->CameraDistance = distance;
}

void CameraDistanceInterpolationComponent::ComputeCameraDistance() {
  if (!target || !origin) return;
  const float apart = glm::distance(target->Transform.Position(), origin->Transform.Position());
  const float least = MinProximityData.DistanceBetweenObjects, most = MaxProximityData.DistanceBetweenObjects;
  // Equal distances would divide by zero, so they count as share 0. With 10 and 30, objects 15
  // apart give 0.25, and camera distances of 8 and 16 then give 10.
  const float share = least == most ? 0 : std::clamp((apart - least) / (most - least), 0.f, 1.f);
  SetFollowDistance(std::lerp(MinProximityData.CameraDistance, MaxProximityData.CameraDistance, share));
}

void CameraBlendHelperComponent::ChangeTransition(Engine::BlendStyle transitionStyle, float time) {
  const Engine::Camera* main = Engine::Camera::Main();
  auto* director = main ? main->Object().Get<Engine::CameraDirector>() : nullptr;
  if (director) director->DefaultBlend = {transitionStyle, time};
}

void FaceCamera::OnFrame() {
  if (const Engine::Camera* main = Engine::Camera::Main()) {
    // Taking the camera's own up direction makes the object roll along with it.
    Object().Transform.LookAt(main->Object().Transform.Position(), main->Object().Transform.Up());
  }
}

}  // namespace Game
