/*
 * Works out where a virtual camera stands and looks, with damped following and noise. Advance
 * moves the object behind its target and runs the noise clock; Pose then adds LookAt and the shake
 * without writing them back to the object. middle_ is the damped point being followed, and
 * followed_ tells whether it belongs to the present target.
 */
#include "engine/render/cameras/virtual_camera.h"

#include <glm/gtc/noise.hpp>

#include "engine/base/random.h"

namespace Engine {

void CameraNoise::Reseed() {
  seed_ = Random::Shared().Fraction(0, 100);
  time_ = 0;
}

CameraPose CameraNoise::Shake(CameraPose pose) const {
  if (!Profile || AmplitudeGain == 0) return pose;
  Vector3 shift(0), turn(0);
  float lane = seed_;
  for (const NoiseProfile::Wave& wave : Profile->Waves) {
    // Each call moves on to another lane of the noise, so the six axes of a wave swing
    // independently. The braces below matter: they fix the order of the calls, which parentheses
    // would not.
    const auto nextNoise = [&] { return glm::simplex(Vector2(time_ * wave.Frequency, lane += 7.31f)); };
    shift += wave.Position * Vector3{nextNoise(), nextNoise(), nextNoise()};
    turn += wave.Rotation * Vector3{nextNoise(), nextNoise(), nextNoise()};
  }
  // The shift is along the camera's axes, so it has to use the rotation before the next line
  // shakes it.
  pose.Position += pose.Rotation * (shift * AmplitudeGain);
  pose.Rotation *= FromAngles(turn * AmplitudeGain);
  return pose;
}

void VirtualCamera::OnEnabled() {
  Listed::OnEnabled();
  // Makes the next Advance go straight to the target instead of catching up from an old place.
  followed_ = nullptr;
}

// It stays as far behind as it was, or a short jump would show.
void VirtualCamera::JumpWithTarget() {
  if (!Follow || followed_ != Follow) return;
  // Moves middle_ by as much as the aim moved: if the aim goes from 10 to 110, a middle_ of 8
  // becomes 108.
  middle_ += Aim() - std::exchange(lastAim_, Aim());
}

void VirtualCamera::Advance(float seconds) {
  Transform& placement = Object().Transform;
  if (Follow) {
    constexpr float leftAfterDamping = 0.01f;
    // The share of the distance still left after this step. With Damping 1, half a second leaves
    // 0.1, and two quarter seconds leave 0.316 each, again 0.1 together, so the frame rate doesn't
    // matter. A new target leaves 0, which is a jump.
    const float left = followed_ == Follow && Damping > 0 ? std::pow(leftAfterDamping, seconds / Damping) : 0;
    lastAim_ = Aim();
    middle_ = glm::mix(lastAim_, middle_, left);
    placement.SetPosition(middle_ - placement.Forward() * CameraDistance);
  }
  followed_ = Follow;
  Noise.Advance(seconds);
}

// The aim stays out of the object: one that follows along its own direction would drift round its target.
CameraPose VirtualCamera::Pose() const {
  CameraPose pose{Object().Transform.Position(), Object().Transform.Rotation(), FieldOfView};
  // There is no direction to a target at the camera's own position, so the object's rotation
  // stays.
  if (LookAt && LookAt->Transform.Position() != pose.Position) {
    const Vector3 upwards = Object().Parent() ? Object().Parent()->Transform.Up() : up;
    pose.Rotation = LookAlong(LookAt->Transform.Position() - pose.Position, upwards);
  }
  return Noise.Shake(pose);
}

}  // namespace Engine
