#include "game/weapons/effects/camera_shake.h"

#include "engine/scene/scene.h"
#include "game/characters/contracts/level_contracts.h"

namespace Game {

void ShakeMainCamera(float duration, float amplitude, float frequency) {
  const Engine::GameObject* camera = Engine::Scenes::FindTagged("MainCamera");
  if (auto* shaker = camera ? camera->Get<ICameraShaker>() : nullptr) {
    shaker->FadeShakeCamera(duration, amplitude, frequency);
  }
}

}  // namespace Game
