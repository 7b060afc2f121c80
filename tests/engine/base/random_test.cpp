/*
 * Pins down the generator's exact output, its limits and its seeding. Each draw advances the
 * generator's state, so the order of calls in the first test is part of what it checks.
 */
#include "engine/base/random.h"

#include <algorithm>
#include <limits>
#include <vector>

#include <gtest/gtest.h>

namespace Engine {
namespace {

// Saved seeds and other players rely on these very numbers: they may never change.
TEST(Random, GivesTheSameSequenceOnEveryBuild) {
  Random random(42);
  EXPECT_EQ(random.Next(), 3184996902u);
  EXPECT_EQ(random.Range(-100, 100), -69);
  EXPECT_EQ(random.Fraction(), 0.27860113031794098);
  EXPECT_EQ(random.Fraction(1, 2), 1.03803015f);
  std::vector<int> cards{1, 2, 3, 4, 5, 6, 7};
  random.Shuffle(std::span(cards));
  EXPECT_EQ(cards, (std::vector{3, 1, 4, 6, 5, 2, 7}));
}

TEST(Random, StaysWithinItsRange) {
  Random random(7);
  std::vector<int> counts(6);
  // The upper limit is excluded: -3 to 2 become the places 0 to 5, and a 3 would make at() throw.
  for (int i = 0; i < 6000; ++i) ++counts.at(static_cast<size_t>(random.Range(-3, 3) + 3));
  for (int count : counts) EXPECT_NEAR(count, 1000, 150);
  for (int i = 0; i < 1000; ++i) {
    const float fraction = random.Fraction(0.1f, 0.3f);
    EXPECT_TRUE(fraction >= 0.1f && fraction <= 0.3f) << fraction;
    // The distance between these limits doesn't fit into an int, so Range must not compute it as
    // one.
    const int any = random.Range(std::numeric_limits<int>::min(), std::numeric_limits<int>::max());
    EXPECT_LT(any, std::numeric_limits<int>::max());
  }
  // Equal limits are allowed although the range is empty, and reversed ones throw.
  EXPECT_EQ(random.Range(5, 5), 5);
  EXPECT_THROW(random.Range(6, 5), std::invalid_argument);
}

TEST(Random, IsRepeatableWhenATestSeedsIt) {
  Random::SeedNext(3);
  const uint32_t first = Random().Next(), second = Random().Next();
  EXPECT_NE(first, second);
  Random::SeedNext(3);
  // Seeding again restarts the row of seeds, so the shared generator, next in line, repeats what
  // the second one gave.
  EXPECT_EQ(Random().Next(), first);
  EXPECT_EQ(Random::Shared().Next(), second);
}

}  // namespace
}  // namespace Engine
