/*
 * Checks that a time-out converts to whole milliseconds, and that one switch for the application
 * turns it into -1 until it is set back.
 */
#include "game/core/async/async_timeout.h"

#include <gtest/gtest.h>

#include "log_lines.h"

namespace Game {
namespace {

TEST(AsyncTimeout, CountsWholeMillisecondsUnlessAllAreOff) {
  const auto milliseconds = [](AsyncTimeout timeout) { return static_cast<int>(timeout); };
  EXPECT_EQ(milliseconds(1500), 1500);
  EXPECT_EQ(milliseconds(AsyncTimeout(std::chrono::microseconds(2500))), 2) << "halves go to the even neighbour";
  EXPECT_EQ(milliseconds(AsyncTimeout(std::chrono::microseconds(3500))), 4);

  LogLines log;
  AsyncTimeout::SetTimeoutEnabled(false);
  EXPECT_EQ(milliseconds(1500), -1);
  // The switch is static, so leaving it off would change the time-outs of tests that run later.
  AsyncTimeout::SetTimeoutEnabled(true);
  EXPECT_EQ(milliseconds(1500), 1500);
  EXPECT_EQ(log.lines, (std::vector<std::string>{"Disable timeout for application", "Enable timeout for application"}));
}

}  // namespace
}  // namespace Game
