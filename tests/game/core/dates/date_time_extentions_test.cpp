/*
 * Checks the count of seconds left until a date and the test whether a date lies within a span.
 */
#include "game/core/dates/date_time_extentions.h"

#include <gtest/gtest.h>

namespace Game::DateTimeExtentions {
namespace {

TEST(DateTimeExtentions, CountsRemainingSecondsToTheNearest) {
  const Engine::DateTime now = Engine::DateOf(2026, 3, 1);
  // Halves go to the even neighbour, a date gone by gives 0, and 1e10 seconds stop at the largest
  // int instead of overflowing.
  const std::pair<double, int> cases[] = {{2.5, 2}, {3.5, 4}, {3.4, 3}, {-5, 0}, {1e10, 2147483647}};
  for (const auto& [seconds, remaining] : cases) {
    EXPECT_EQ(RemainingTimeInSeconds(now + Engine::TimeSpanFromSeconds(seconds), now), remaining) << seconds;
  }
}

TEST(DateTimeExtentions, IncludesBothEndsOfASpan) {
  const Engine::DateTime from = Engine::DateOf(2026, 3, 1), to = Engine::DateOf(2026, 3, 2);
  const Engine::TimeSpan moment(1);
  EXPECT_TRUE(IsBetween(from, from, to) && IsBetween(to, from, to));
  EXPECT_FALSE(IsBetween(from - moment, from, to) || IsBetween(to + moment, from, to));
}

}  // namespace
}  // namespace Game::DateTimeExtentions
