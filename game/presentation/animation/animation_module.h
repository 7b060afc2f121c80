#pragma once

#include "engine/base/curve.h"

namespace Game {

// A curve that is stretched in time and in value, and knows when it was read beyond its end.
struct AnimationModule {
  Engine::Curve AnimationCurve = Engine::Curve::EaseInOut();
  float ValueMultiplier = 1;
  float TimeMultiplier = 1;
  bool IsAnimationFinished = false;

  float Evaluate(float time) {
    const float onCurve = time / TimeMultiplier;
    if (onCurve > AnimationCurve.LastTime()) IsAnimationFinished = true;
    return AnimationCurve.Evaluate(onCurve) * ValueMultiplier;
  }
};

}  // namespace Game
