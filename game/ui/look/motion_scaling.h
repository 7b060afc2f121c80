#pragma once

#include <vector>

#include "engine/base/curve.h"
#include "engine/scene/component.h"

namespace Game {

struct AnimVariable {
  float minScale = 0;  // where it begins
  float maxScale = 1;  // and ends
  float duration = 0;
};

// Scales its object through a list of keys when it is created, and through another before it goes.
class MotionScaling final : public Engine::Component {
 public:
  std::vector<AnimVariable> motionScaleListWhenAppear, motionScaleListWhenDisappear;
  Engine::Curve animationCurve = Engine::Curve::Linear();

  void Disappear();  // the object is destroyed when the first of those keys ends

 private:
  void OnCreated() override;
  void OnFrame() override;
  void SetScale(float scale);

  std::vector<AnimVariable> currentScaleList_;
  size_t indexCurrentScale_ = 0;
  float currentTime_ = 0;
  bool start_ = false;
  bool canDestroy_ = false;
};

// Plays a curve on its object's scale whenever that is shown.
class BounceIn final : public Engine::Component {
 public:
  float duration = 0.5f;
  Engine::Curve curve = Engine::Curve::Linear();

  // Setting both anew plays it again.
  float AnimTime = 0;      // from 0 to 1
  float AnimDuration = 0;  // it runs while this is above 0

 private:
  void OnEnabled() override { AnimDuration = duration; }
  void OnFrame() override;
};

}  // namespace Game
