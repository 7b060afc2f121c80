/*
 * Shakes a virtual camera by changing the gains, and if asked the profile, of its noise. OnCreated
 * finds the camera and keeps its noise settings; each shake then runs as a routine that ends by
 * putting them back. Hold keeps the gains level for the duration, while Fade lowers them frame by
 * frame. Overlapping shakes write to the same noise, so the latest write counts.
 */
#include "game/presentation/cameras/camera_shaker_component.h"

#include "engine/async/waits.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"

namespace Game {

void CameraShakerComponent::OnCreated() {
  camera_ = Object().Get<Engine::VirtualCamera>();
  if (!camera_) camera_ = Engine::Scenes::FindFirst<Engine::VirtualCamera>();
  // Has to be taken before the first shake, since CameraReset restores this copy.
  if (camera_) initial_ = camera_->Noise;
}

void CameraShakerComponent::ShakeCamera(float duration, float amplitude, float frequency) {
  if (const Shake shake{duration, amplitude, frequency}; shake.IsFelt()) (void)StartRoutine(Hold(shake));
}

void CameraShakerComponent::ShakeCamera(Profile noiseProfile, float duration, float amplitude, float frequency) {
  // The profile changes only if a routine will follow, because it is the routine's end that puts
  // the old one back.
  if (Shake{duration, amplitude, frequency}.IsFelt()) SwitchProfile(std::move(noiseProfile));
  ShakeCamera(duration, amplitude, frequency);
}

void CameraShakerComponent::FadeShakeCamera(float duration, float amplitude, float frequency) {
  if (const Shake shake{duration, amplitude, frequency}; shake.IsFelt()) (void)StartRoutine(Fade(shake));
}

void CameraShakerComponent::FadeShakeCamera(Profile noiseProfile, float duration, float amplitude, float frequency) {
  if (Shake{duration, amplitude, frequency}.IsFelt()) SwitchProfile(std::move(noiseProfile));
  FadeShakeCamera(duration, amplitude, frequency);
}

Engine::Routine CameraShakerComponent::Hold(Shake shake) {
  SetGains(shake.Amplitude, shake.Frequency);
  co_await Engine::Seconds{shake.Duration};
  CameraReset();
}

Engine::Routine CameraShakerComponent::Fade(Shake shake) {
  if (camera_) camera_->Noise.Reseed();
  for (float elapsed = 0; elapsed < shake.Duration;) {
    elapsed += Engine::Time::Delta();
    // The last frame may overshoot the duration, which would make this negative.
    const float left = std::max(0.f, 1 - elapsed / shake.Duration);
    // The gains never fade below the camera's own. With an amplitude of 2 and a quarter left, this
    // gives 0.5, or 0.8 if that was the initial gain.
    SetGains(std::max(initial_.AmplitudeGain, left * shake.Amplitude),
             std::max(initial_.FrequencyGain, left * shake.Frequency));
    co_await Engine::NextFrame{};
  }
  CameraReset();
}

void CameraShakerComponent::SwitchProfile(Profile noiseProfile) {
  if (camera_) camera_->Noise.Profile = std::move(noiseProfile);
}

void CameraShakerComponent::CameraReset() {
  // Passed by value, so SwitchProfile moves from a copy and initial_ stays whole for the next
  // reset.
  SwitchProfile(initial_.Profile);
  SetGains(initial_.AmplitudeGain, initial_.FrequencyGain);
}

void CameraShakerComponent::SetGains(float amplitude, float frequency) {
  if (!camera_) return;
  camera_->Noise.AmplitudeGain = amplitude;
  camera_->Noise.FrequencyGain = frequency;
}

}  // namespace Game
