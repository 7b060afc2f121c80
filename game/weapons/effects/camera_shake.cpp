#include "game/weapons/effects/camera_shake.h"

#include "engine/scene/scene.h"
#include "game/presentation/cameras/camera_shaker_component.h"

namespace Game {

void ShakeMainCamera(float duration, float amplitude, float frequency) {
  const Engine::GameObject* camera = Engine::Scenes::FindTagged("MainCamera");
  if (auto* shaker = camera ? camera->Get<CameraShakerComponent>() : nullptr) {
    shaker->FadeShakeCamera(duration, amplitude, frequency);
  }
}

}  // namespace Game
