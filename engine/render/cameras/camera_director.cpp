/*
 * Moves the camera on the director's object to the pose of the highest virtual camera, blending
 * whenever that one changes. Each frame the virtual cameras advance first, then the directors read
 * their poses. SwitchTo records where a blend starts, and Advance mixes from there to the live
 * pose, by a share that grows with the elapsed time.
 */
#include "engine/render/cameras/camera_director.h"

#include "engine/render/cameras/camera.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/frame_system.h"

namespace Engine {

static void StepCameras() {
  for (VirtualCamera* camera : VirtualCamera::AllActive()) camera->Advance(Time::Delta());
  for (CameraDirector* director : CameraDirector::AllActive()) director->Advance(Time::Delta());
}
static const FrameSystem cameraSystem(FramePhase::Effects, &StepCameras, /*order=*/10);

static VirtualCamera* HighestVirtualCamera() {
  VirtualCamera* highest = nullptr;
  for (VirtualCamera* camera : VirtualCamera::AllActive()) {
    // With >=, the later of two equal priorities in the list wins.
    if (!highest || camera->Priority >= highest->Priority) highest = camera;
  }
  return highest;
}

void CameraDirector::Advance(float seconds) {
  VirtualCamera* highest = HighestVirtualCamera();
  if (!highest) return;
  if (live_ != highest) SwitchTo(*highest);

  elapsed_ += seconds;
  shown_ = highest->Pose();
  if (IsBlending()) {
    // While the camera being left is active, the blend starts from its moving pose; after that
    // from_ keeps the last one.
    if (left_ && left_->IsActive()) from_ = left_->Pose();
    const float share = ShareOfLive();
    shown_ = {glm::mix(from_.Position, shown_.Position, share), glm::slerp(from_.Rotation, shown_.Rotation, share),
              glm::mix(from_.FieldOfView, shown_.FieldOfView, share)};
  }
  Object().Transform.SetPosition(shown_.Position);
  Object().Transform.SetRotation(shown_.Rotation);
  if (Camera* camera = Object().Get<Camera>()) camera->FieldOfView = shown_.FieldOfView;
}

// A blend that breaks into another begins where that one had got to.
void CameraDirector::SwitchTo(VirtualCamera& next) {
  // IsBlending and live_ must be read before the lines below overwrite what they depend on. With
  // left_ empty, from_ stays fixed at the pose last shown.
  left_ = IsBlending() ? nullptr : live_;
  from_ = shown_;
  // With no live camera before, there is nothing to blend from, so it cuts.
  blend_ = live_ ? DefaultBlend : CameraBlend{BlendStyle::Cut};
  elapsed_ = 0;
  live_ = next;
}

float CameraDirector::ShareOfLive() const {
  // Advance asks only while blending, when elapsed_ is below Seconds, so this neither divides by 0
  // nor reaches 1. After 0.5 of 2 seconds part is 0.25: EaseInOut gives about 0.16, EaseIn 0.06,
  // EaseOut 0.44 and Linear 0.25.
  const float part = elapsed_ / blend_.Seconds;
  switch (blend_.Style) {
    case BlendStyle::EaseInOut:
      return glm::smoothstep(0.0f, 1.0f, part);
    case BlendStyle::EaseIn:
      return part * part;
    case BlendStyle::EaseOut:
      return part * (2 - part);
    default:
      return part;
  }
}

}  // namespace Engine
