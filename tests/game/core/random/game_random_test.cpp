/*
 * Pins the numbers that seeded generators produce and checks the bounds of the drawing methods
 * over many draws. A change to the algorithm shows up in the first test even if the ranges still
 * hold.
 */
#include "game/core/random/game_random.h"

#include <stdexcept>

#include <gtest/gtest.h>

namespace Game {
namespace {

TEST(GameRandom, RepeatsItselfForASeedOnEveryBuild) {
  GameRandom random(7), twin(7), other(-7);
  EXPECT_EQ(random.Next(), 837153009);
  EXPECT_EQ(random.Next(0, 1000), 16);
  EXPECT_FLOAT_EQ(random.NextFloatInRange(-10, 10), 8.0152149f);
  // The twin makes three draws of other kinds, yet both then agree, so each of these calls moves
  // the generator on by the same amount.
  twin.Next();
  twin.Next(-5, 5);
  twin.NextDouble();
  EXPECT_EQ(random.NextGaussianFloat(), twin.NextGaussianFloat());
  EXPECT_NE(GameRandom(7).Next(), other.Next());
}

TEST(GameRandom, StaysInsideItsRanges) {
  GameRandom random;
  // An empty range gives its lower bound, while a reversed one throws. Otherwise the upper bound
  // is left out, so -2 to 1 yields -2, -1 or 0.
  EXPECT_EQ(random.Next(5, 5), 5);
  EXPECT_THROW(random.Next(6, 5), std::invalid_argument);
  float lowest = 1, highest = -1, sum = 0;
  for (int i = 0; i < 3000; ++i) {
    const int drawn = random.Next(-2, 1);
    ASSERT_TRUE(drawn >= -2 && drawn < 1) << drawn;
    const float bell = random.NextGaussianFloat();
    lowest = std::min(lowest, bell);
    highest = std::max(highest, bell);
    sum += random.NextGaussian01();
  }
  EXPECT_GE(lowest, -1);
  EXPECT_LT(lowest, -0.5f);
  EXPECT_GT(highest, 0.5f);
  EXPECT_LE(highest, 1);
  EXPECT_NEAR(sum / 3000, 0.5, 0.03);
}

}  // namespace
}  // namespace Game
