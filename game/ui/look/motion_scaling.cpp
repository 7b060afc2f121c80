/*
 * Animates the scale of objects frame by frame, either through a list of timed keys or along a
 * single curve.
 */
#include "game/ui/look/motion_scaling.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/frame_loop.h"
#include "engine/scene/game_object.h"

namespace Game {

void MotionScaling::OnCreated() {
  if (motionScaleListWhenAppear.empty()) return;
  currentScaleList_ = motionScaleListWhenAppear;
  SetScale(currentScaleList_.front().minScale);
  start_ = true;
}

void MotionScaling::Disappear() {
  currentScaleList_ = motionScaleListWhenDisappear;
  currentTime_ = 0;
  indexCurrentScale_ = 0;
  canDestroy_ = true;
}

void MotionScaling::OnFrame() {
  if (!start_ || indexCurrentScale_ >= currentScaleList_.size()) return;
  const AnimVariable key = currentScaleList_[indexCurrentScale_];
  // A key with no duration ends here at once, which also keeps the division below from dividing by
  // zero.
  if (currentTime_ >= key.duration) {
    SetScale(key.maxScale);
    currentTime_ = 0;
    ++indexCurrentScale_;
    if (canDestroy_) Engine::Destroy(Object());
  } else {
    const float way = std::clamp(animationCurve.Evaluate(currentTime_ / key.duration), 0.f, 1.f);
    SetScale(std::lerp(key.minScale, key.maxScale, way));
  }
  // Time is added after scaling, so each key is first shown at its very beginning.
  currentTime_ += Engine::Time::Delta();
}

void MotionScaling::SetScale(float scale) {
  Object().Transform.SetLocalScale({scale, scale, 1});
}

void BounceIn::OnFrame() {
  if (AnimDuration <= 0) return;
  // Checked before time moves on, so the curve has been evaluated at 1 or just beyond before the
  // run ends.
  if (AnimTime >= 1) {
    AnimTime = AnimDuration = 0;
    return;
  }
  // Counts in shares of the duration: a frame of 0.1 s in a run of 0.5 s adds 0.2.
  AnimTime += Engine::Time::Delta() / AnimDuration;
  const float scale = curve.Evaluate(AnimTime);
  Object().Transform.SetLocalScale({scale, scale, 1});  // without depth, no finger could be placed on it
}

}  // namespace Game
