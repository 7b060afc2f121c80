/*
 * Passes a shake on to whichever camera is the main one at the time of the call; without a main
 * camera the request is dropped.
 */
#include "game/weapons/effects/camera_shake.h"

#include "engine/render/cameras/camera.h"
#include "game/presentation/cameras/camera_shaker_component.h"

namespace Game {

void ShakeMainCamera(float duration, float amplitude, float frequency) {
  const Engine::Camera* camera = Engine::Camera::Main();
  if (auto* shaker = camera ? camera->Object().Get<CameraShakerComponent>() : nullptr) {
    shaker->FadeShakeCamera(duration, amplitude, frequency);
  }
}

}  // namespace Game
