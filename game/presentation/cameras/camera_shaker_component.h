#pragma once

#include <memory>

#include "engine/render/cameras/virtual_camera.h"

namespace Game {

// Drives the noise of a virtual camera: that of its object, or else the first in the scenes. A shake with any of its
// three numbers at 0 does nothing. A new one doesn't stop the others, and each resets the noise when it ends.
class CameraShakerComponent final : public Engine::Component {
 public:
  using Profile = std::shared_ptr<Engine::NoiseProfile>;

  float DefaultShakeAmplitude = 0.5f;
  float DefaultShakeFrequency = 10;

  void ShakeCamera(float duration) { ShakeCamera(duration, DefaultShakeAmplitude, DefaultShakeFrequency); }
  void ShakeCamera(float duration, float amplitude, float frequency);
  void ShakeCamera(Profile noiseProfile, float duration, float amplitude, float frequency);
  void FadeShakeCamera(float duration, float amplitude, float frequency);
  void FadeShakeCamera(Profile noiseProfile, float duration, float amplitude, float frequency);
  void SwitchProfile(Profile noiseProfile);
  void CameraReset();

 private:
  struct Shake {
    float Duration, Amplitude, Frequency;
    bool IsFelt() const { return Duration != 0 && Amplitude != 0 && Frequency != 0; }
  };

  void OnCreated() override;
  void OnStarted() override { CameraReset(); }
  Engine::Routine Hold(Shake shake);
  Engine::Routine Fade(Shake shake);
  void SetGains(float amplitude, float frequency);

  Engine::Ref<Engine::VirtualCamera> camera_;
  Engine::CameraNoise initial_;
};

}  // namespace Game
