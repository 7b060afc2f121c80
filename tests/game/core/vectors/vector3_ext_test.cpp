/*
 * Checks the signed angle between two vectors about an axis, small vector measures, and
 * quaternions built from an angle and an axis whose length is left as it is.
 */
#include "game/core/vectors/vector3_ext.h"

#include <limits>
#include <numbers>

#include <gtest/gtest.h>

#include "game/core/vectors/quaternion_ext.h"

namespace Game {
namespace {

using Engine::Vector3;

TEST(Vector3Ext, MeasuresTheTurnAroundAnAxis) {
  struct Case {
    Vector3 from, to, axis;
    float degrees;
  };
  const Case cases[] = {
      {{1, 0, 0}, {0, 0, 1}, {0, 1, 0}, -90},  {{1, 0, 0}, {0, 0, 1}, {0, -1, 0}, 90},
      {{1, 5, 0}, {1, -7, 1}, {0, 1, 0}, -45},  // what lies along the axis doesn't count
      {{1, 0, 0}, {-1, 0, 0}, {0, 1, 0}, 180}, {{0, 1, 0}, {1, 0, 0}, {0, 1, 0}, 0},
  };
  // Cases are in degrees, results in radians. The third drops the heights 5 and -7 and measures
  // from (1, 0) to (1, 1), which is 45 degrees. In the last one from lies along the axis, nothing
  // remains to be turned, and the angle is 0.
  for (const Case& c : cases) {
    const float angle = Vector3Ext::AngleAroundAxis(c.from, c.to, c.axis);
    EXPECT_NEAR(angle, c.degrees * std::numbers::pi_v<float> / 180, 1e-6) << Engine::ToText(c.from);
  }
  EXPECT_EQ(Vector3Ext::DistanceSq({1, 2, 3}, {2, 4, 1}), 9);
  EXPECT_TRUE(Vector3Ext::IsNaN({0, std::numeric_limits<float>::quiet_NaN(), 0}));
  EXPECT_FALSE(Vector3Ext::IsNaN({0, std::numeric_limits<float>::infinity(), 0}));
}

TEST(QuaternionExt, TurnsAboutTheAxisAsItIsGiven) {
  EXPECT_EQ(QuaternionExt::FromAngleAxis(90, {0, 1, 0}), Engine::Quaternion(0.70710677f, 0, 0.70710677f, 0));
  // At 180 degrees the sine of the half angle is 1, so the axis appears unchanged; scaling it to
  // length one would give other numbers.
  EXPECT_EQ(QuaternionExt::FromAngleAxis(180, {2, 0, 3}).x, 2);
  EXPECT_EQ(QuaternionExt::FromAngleAxis(180, {2, 0, 3}).z, 3);
  // A zero axis gives four zeros, without the cosine in w.
  EXPECT_EQ(QuaternionExt::FromAngleAxis(90, {0, 0, 0}), Engine::Quaternion(0, 0, 0, 0));
}

}  // namespace
}  // namespace Game
