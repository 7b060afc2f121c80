/*
 * Turns the numbers of a Gait into a looping clip of two steps. Gait::Clip joins UpperBody and two
 * calls of Leg into a contact and a passing pose, then mirrors both for the second half, so a
 * change to one step changes the other.
 */
#include "content/figures/clips/gaits.h"

namespace Game::Figures {

// The shares of crouch cancel out along the leg, so the bend leaves the foot level: 26 gives -26,
// 52 and -26.
static Pose Leg(const std::string& side, float thigh, float knee, float crouch) {
  return Pose()
      .Turn(side + "Thigh", {thigh - crouch, 0, 0})
      .Turn(side + "Shin", {knee + 2 * crouch, 0, 0})
      .Turn(side + "Foot", {-crouch - 0.3f * (thigh + knee), 0, 0});
}

// The right leg's swing is 1 when it is ahead.
static Pose UpperBody(const Gait& gait, float swing, float height) {
  const auto arm = [&](const std::string& side, float sign) {
    return Pose()
        .Turn(side + "Arm", {sign * swing * gait.ArmSwing - gait.ArmLift, 0, sign * gait.ArmSpread})
        .Turn(side + "Forearm", {-gait.Elbow * (1 - 0.25f * sign * swing), 0, 0});
  };
  // The hips sink as the bent legs shorten, about 0.07 at a Crouch of 26. The head turns back
  // against Lean and Twist.
  return arm("Right", 1)
      .With(arm("Left", -1))
      .Move("Hips", {0, height - 0.7f * (1 - std::cos(glm::radians(gait.Crouch))), 0})
      .Turn("Waist", {gait.Lean, swing * gait.Twist, swing * gait.Sway})
      .Turn("Head", {-8 - gait.Lean * 0.9f, -swing * gait.Twist, 0});
}

AnimationClip Gait::Clip(std::string name) const {
  const Pose contact = UpperBody(*this, 1, -Bounce)
                           .With(Leg("Right", -Stride, 6, Crouch))
                           .With(Leg("Left", 0.8f * Stride, 0.5f * Knee, Crouch));
  const Pose passing = UpperBody(*this, 0, Bounce / 2)
                           .With(Leg("Right", 0, 8, Crouch))
                           .With(Leg("Left", -0.45f * Stride, 1.3f * Knee, Crouch));
  return AnimationClip::Loop(std::move(name), Seconds)
      .Key(0, contact)
      .Key(0.25f * Seconds, passing)
      .Key(0.5f * Seconds, contact.Mirrored())
      .Key(0.75f * Seconds, passing.Mirrored())
      .Event(0.04f * Seconds, tell, "footstep_r")
      .Event(0.54f * Seconds, tell, "footstep_l");
}

AnimationClip Breathing(const Pose& in, const Pose& out, float seconds) {
  return AnimationClip::Loop("Idle", seconds).Key(0, in).Key(seconds / 2, out);
}

}  // namespace Game::Figures
