#pragma once

#include "content/figures/clips/poses.h"

namespace Game::Figures {

// A way of walking. Angles are in degrees.
struct Gait {
  float Seconds = 0.85f;  // for two steps
  float Stride = 28;      // a thigh's swing to either side
  float Knee = 45;        // of the leg that passes
  float Crouch = 0;       // a bend that the knees never lose
  float Bounce = 0.035f;  // metres
  float Lean = 3;
  float Twist = 6;
  float Sway = 1.5f;
  float ArmSwing = 26;
  float ArmLift = 0;
  float ArmSpread = 10;
  float Elbow = 22;

  AnimationClip Clip(std::string name) const;
};

AnimationClip Breathing(const Pose& in, const Pose& out, float seconds = 2.6f);

}  // namespace Game::Figures
