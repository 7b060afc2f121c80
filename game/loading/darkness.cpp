/*
 * Ramps the alpha of an image over time. Begin stores the two ends, the duration and the callback;
 * OnFrame then moves time_ towards 1 and derives the alpha from it, and StopAt and Complete end
 * the ramp on the next frame. A fade-in also sets off the transition's particles.
 */
#include "game/loading/darkness.h"

#include <cmath>

#include "engine/render/cameras/camera.h"
#include "engine/render/particles/particle_system.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/game_object.h"
#include "engine/ui/graphics/image.h"

namespace Game {

void Darkness::OnStarted() {
  if (Transition) Transition->SetActive(false);
}

void Darkness::PlayFadeIn(float duration, std::function<void()> onCompleted) {
  PlayScreenTransition(Transition.Get());
  Begin(0, 1, duration, std::move(onCompleted));
}

void Darkness::PlayFadeOut(float duration, std::function<void()> onCompleted) {
  Begin(1, 0, duration, std::move(onCompleted));
}

void Darkness::Begin(float from, float to, float duration, std::function<void()> onCompleted) {
  isRamping_ = true;
  fromValue_ = from;
  toValue_ = to;
  duration_ = duration;
  onCompleted_ = std::move(onCompleted);
  // The end value is shown at once, and the next OnFrame takes the finishing branch before it
  // would divide by this duration.
  if (duration <= 0) time_ = 1;
  image->Color.a = duration > 0 ? from : to;
}

void Darkness::OnFrame() {
  if (!isRamping_) return;
  if (time_ >= 1) {
    StopAt(toValue_);
    return Complete();
  }
  // With a duration of 0.5 and a frame of 0.1 seconds, time_ grows by 0.2. The last step may pass
  // 1, hence the min.
  time_ += Engine::Time::Delta() / duration_;
  image->Color.a = std::lerp(fromValue_, toValue_, std::min(time_, 1.f));
}

bool Darkness::RestsAt(float alpha) const {
  return image->Color.a == alpha && (!isRamping_ || toValue_ == alpha);
}

void Darkness::StopAt(float alpha) {
  isRamping_ = false;
  time_ = 0;
  image->Color.a = alpha;
}

void Darkness::Complete() {
  // Emptied before the call, so that a callback which starts another fade doesn't lose the new
  // one's callback.
  if (const auto callback = std::exchange(onCompleted_, nullptr)) callback();
}

void PlayScreenTransition(Engine::GameObject* transition) {
  const Engine::Camera* camera = Engine::Camera::Main();
  if (!transition || !camera) return;

  const Engine::Transform& eye = camera->Object().Transform;
  transition->Transform.SetPosition(eye.Position() + eye.Forward() * (camera->NearDistance + 1));
  transition->Transform.SetRotation(eye.Rotation());
  if (auto* particles = transition->GetBelow<Engine::ParticleSystem>()) particles->Play();
}

}  // namespace Game
