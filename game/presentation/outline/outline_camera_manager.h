#pragma once

#include "engine/scene/component.h"

namespace Game {

// On a figure that wears gear: tells its materials the camera's field of view, and renews the outlines of what it holds
// when that view or the gear has changed.
class OutlineCameraManager final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> xtra_hand_L, xtra_hand_R;

  float CameraFOV() const { return cameraFOV_; }
  void AdaptOutline();

 private:
  void OnFrame() override;
  void OnLateFrame() override;
  Engine::Routine CorrectWeapon(Engine::Ref<Engine::GameObject> hand);

  float cameraFOV_ = 0;
};

}  // namespace Game
