/*
 * Turns hand positions and a few angles into skeleton poses that clips take as keys. A Hold
 * becomes a Pose through its conversion operator, which gets both arms from Reach and the right
 * hand's turn from SmallAngles. Arms and Crouch describe the right side and mirror it. Limb
 * lengths come from the default physique.
 */
#include "content/figures/clips/poses.h"

#include "content/kit/skeleton.h"

namespace Game::Figures {
namespace {

using Engine::FromAngles;

constexpr Kit::Physique usualPhysique;

struct ArmTurns {
  Vector3 Arm, Forearm;
};

// The elbow stays below the line from shoulder to hand, so that the way from one key to the next has no surprises.
ArmTurns Reach(Vector3 point, Vector3 torso, float side) {
  const Vector3 shoulder = usualPhysique.Shoulder * Vector3(side, 1, 1);
  // Undoing the torso's turn first keeps the hand on its point however the body bends or twists.
  const Vector3 way = glm::inverse(FromAngles(torso)) * (point - usualPhysique.Hips) - shoulder;
  const float distance = glm::length(way);
  // Treats upper arm and forearm as equal sides of a triangle: at half the full reach acos(0.5)
  // gives 60, and the elbow folds by 120. A point out of reach gives a straight arm.
  const float halfBend =
      glm::degrees(std::acos(std::min(1.f, distance / (usualPhysique.UpperArm + usualPhysique.Forearm))));
  float heading = glm::degrees(std::atan2(way.x, way.z));
  float lift = glm::degrees(std::acos(-way.y / distance));
  // A hand behind is reached by swinging back, not by spinning the arm round: heading 170 with
  // lift 30 becomes heading -10 with lift -30.
  if (std::abs(heading) > 120) {
    heading -= std::copysign(180.f, heading);
    lift = way.y > 0 ? 360 - lift : -lift;
  }
  return {{halfBend - lift, heading, 0}, {-2 * halfBend, 0, 0}};
}

// Of the two sets of angles for a rotation, the one that is mostly a nod.
Vector3 SmallAngles(Engine::Quaternion rotation) {
  const auto centred = [](Vector3 angles) { return glm::mod(angles + 180.f, 360.f) - 180.f; };
  const Vector3 angles = centred(Engine::ToAngles(rotation));
  if (std::abs(angles.y) + std::abs(angles.z) <= 180) return angles;
  // The same rotation written the other way: {170, 180, 180} becomes {10, 0, 0}.
  return centred({180 - angles.x, angles.y + 180, angles.z + 180});
}

}  // namespace

Hold::operator Pose() const {
  const ArmTurns right = Reach(Right, Torso, 1);
  // Taking the arm's whole turn out of the hand makes Tool independent of the arm; the -90 cancels
  // the 90 of the "WeaponHand" anchor.
  const Engine::Quaternion wrist = FromAngles(Torso) * FromAngles(right.Arm) * FromAngles(right.Forearm);
  const Pose pose =
      Pose()
          .Turn("Torso", Torso)
          .Turn("Head", Torso * -0.75f + Vector3(-8, 0, 0))
          .Turn("RightArm", right.Arm)
          .Turn("RightForearm", right.Forearm)
          .Turn("RightHand", SmallAngles(glm::inverse(wrist) * FromAngles(Tool) * FromAngles({-90, 0, 0})));
  if (!Left) return pose;
  const ArmTurns left = Reach(*Left, Torso, -1);
  return pose.Turn("LeftArm", left.Arm).Turn("LeftForearm", left.Forearm);
}

Pose Arms(Vector3 rightArm, float elbow) {
  const Pose right = Pose().Turn("RightArm", rightArm).Turn("RightForearm", {-elbow, 0, 0});
  return right.With(right.Mirrored());
}

Pose Crouch(float depth) {
  // Thigh, shin and foot turn by -bend, 2 * bend and -bend, which add up to 0 and keep the sole
  // level, while the hips sink by what the legs lose in height.
  const float bend = 70 * depth;
  const float drop = (usualPhysique.Thigh + usualPhysique.Shin) * (1 - std::cos(glm::radians(bend)));
  const Pose leg =
      Pose().Turn("RightThigh", {-bend, 14, 3}).Turn("RightShin", {2 * bend, 0, 0}).Turn("RightFoot", {-bend, 0, -3});
  return leg.With(leg.Mirrored()).Move("Hips", {0, -drop, 0});
}

Pose Bow(float torso, float head) {
  return Pose().Turn("Torso", {torso, 0, 0}).Turn("Head", {head, 0, 0});
}

}  // namespace Game::Figures
