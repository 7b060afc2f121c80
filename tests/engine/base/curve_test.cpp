/*
 * Evaluates curves inside, at and beyond their ends. At 0.25 the eased one gives 3 * 0.0625 - 2 *
 * 0.015625 = 0.15625.
 */
#include "engine/base/curve.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

TEST(Curve, FollowsItsSlopesAndStandsStillBeyondItsEnds) {
  for (const auto& [time, eased, linear] :
       {std::tuple(-1.0f, 0.0f, 10.0f), {0.25f, 0.15625f, 12.5f}, {0.5f, 0.5f, 15.0f}, {9.0f, 1.0f, 30.0f}}) {
    EXPECT_FLOAT_EQ(Curve::EaseInOut().Evaluate(time), eased);
    EXPECT_FLOAT_EQ(Curve::Linear({0, 10}, {2, 30}).Evaluate(time), linear);
  }
  EXPECT_EQ(Curve().Evaluate(1), 0);
}

TEST(Curve, ThroughPointsNeverSwingsBeyondThem) {
  const Curve curve = Curve::Through({{0, 0}, {0.1, 0.9}, {0.8, 1}, {1, 0}});
  // Strict growth up to the peak at 0.8 rules out a swing above 1, which would have to come down
  // again.
  for (int step = 1; step <= 80; ++step) {
    EXPECT_GT(curve.Evaluate(step / 100.0f), curve.Evaluate((step - 1) / 100.0f)) << step;
  }
  EXPECT_EQ(curve.Evaluate(0.8f), 1);
}

}  // namespace
