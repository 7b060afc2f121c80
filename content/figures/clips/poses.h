#pragma once

#include <optional>

#include "engine/animation/animation_clip.h"

// What clips for the kit's skeleton are written with. A hanging limb swings forward with a negative turn about x; the
// right one rises sideways with a positive turn about z.
namespace Game::Figures {

using Engine::AnimationClip;
using Engine::Pose;
using Engine::Vector3;

inline constexpr const char* tell = "OnAnimEvent";  // the method by which clips tell their character something

// The upper body, told by where the hands are. Points are the survivor's, whose shoulders lie at (±0.33, 1.22, 0) and
// whose arms reach 0.56 m. The head keeps looking ahead.
struct Hold {
  Vector3 Torso{0, 0, 0};
  Vector3 Right{0.42f, 0.72f, 0.1f};
  Vector3 Tool{0, 0, 0};  // how what the right hand holds is turned: unturned, shafts stand and barrels point ahead
  std::optional<Vector3> Left{};  // without one, that arm is left to the gait

  operator Pose() const;
};

Pose Arms(Vector3 rightArm, float elbow);  // both arms alike
Pose Crouch(float depth);                  // from 0 to 1, with the feet staying where they are
Pose Bow(float torso, float head);         // forward, in degrees

}  // namespace Game::Figures
