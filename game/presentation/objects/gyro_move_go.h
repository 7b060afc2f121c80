#pragma once

#include "engine/base/vectors.h"
#include "engine/scene/component.h"

namespace Game {

// Tilts its object a little as the device is turned.
// Waiting: for level designers.
class GyroMoveGO final : public Engine::Component {
 public:
  float rotationSpeed = 0.1f;

  static Engine::Quaternion FromGyroscope(Engine::Quaternion attitude);  // whose space is right-handed

 private:
  void OnStarted() override;
  void OnFrame() override;
};

}  // namespace Game
