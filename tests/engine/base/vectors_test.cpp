/*
 * Checks the directions of turns, the way from angles to a rotation and back, and LookAlong.
 * Results are compared with a small tolerance, as they come from float arithmetic.
 */
#include "engine/base/vectors.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

bool AreNear(Vector3 a, Vector3 b) {
  return glm::length(a - b) < 1e-3f;
}

TEST(Rotation, TurnsInALeftHandedSpace) {
  EXPECT_TRUE(AreNear(FromAngles({0, 90, 0}) * forward, right));
  EXPECT_TRUE(AreNear(FromAngles({90, 0, 0}) * forward, -up)) << "a positive tilt looks down";
  EXPECT_TRUE(AreNear(FromAngles({0, 0, 90}) * right, up));
  // Turning x first brings forward to -up, which the turn around y leaves alone. The other order
  // would end at right.
  EXPECT_TRUE(AreNear(FromAngles({90, 90, 0}) * forward, -up)) << "x is turned before y";
}

TEST(Rotation, IsTheSameAfterItsAnglesWereAsked) {
  for (float x : {0.0f, 30.0f, 89.99f, 90.0f, 135.0f, 270.0f, 300.0f}) {
    for (float y : {0.0f, 45.0f, 180.0f, 359.0f}) {
      for (float z : {0.0f, 60.0f, 200.0f}) {
        const Quaternion rotation = FromAngles({x, y, z});
        const Vector3 angles = ToAngles(rotation);
        const Quaternion again = FromAngles(angles);
        // A quaternion and its negative are the same turn, hence the absolute value. The angles
        // themselves may differ, since at x = 90 several sets of them describe one rotation.
        EXPECT_GT(std::fabs(glm::dot(rotation, again)), 0.9999f) << ToText(Vector3{x, y, z}) << ToText(angles);
        for (int i = 0; i < 3; ++i) EXPECT_TRUE(angles[i] >= 0 && angles[i] < 360) << ToText(angles);
      }
    }
  }
}

TEST(Rotation, LooksWhereItShould) {
  // Straight up and down leave no level direction to turn by, and the last vector comes very close
  // to that.
  for (const Vector3 direction : {forward, -forward, right, up, -up, Vector3{1, -2, 3}, Vector3{0, 5, 1e-4f}}) {
    const Quaternion rotation = LookAlong(direction);
    EXPECT_TRUE(AreNear(rotation * forward, glm::normalize(direction))) << ToText(direction);
    EXPECT_GE((rotation * up).y, -1e-4f) << "the head stays above";
  }
  EXPECT_EQ(LookAlong({0, 0, 0}), noRotation);
}

}  // namespace
}  // namespace Engine
