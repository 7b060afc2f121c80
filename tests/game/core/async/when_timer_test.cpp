/*
 * Checks a timer that fires only when its owner updates it, here once in each frame of a quarter
 * second.
 */
#include "game/core/async/when_timer.h"

#include <gtest/gtest.h>

#include "engine/scene/frame_loop.h"

namespace Game {
namespace {

TEST(WhenTimer, FiresOnceAndCanBeArmedAgainByItsAction) {
  WhenTimer timer;
  std::vector<int64_t> fired;
  const auto note = [&] { fired.push_back(Engine::Time::Frame()); };
  timer.When(9, 0, [] { FAIL() << "another action took its place"; });
  timer.When(1, 0, [&] {
    note();
    timer.When(0.5, 0, note);
  });
  for (int frame = 0; frame < 10; ++frame) {
    Engine::FrameLoop::Step(0.25);
    timer.Update();
  }
  // One second is four frames; the half second armed by the action adds two, which makes six.
  EXPECT_EQ(fired, (std::vector<int64_t>{4, 6}));

  timer.When(100, 0, note);
  timer.InvokeAction();
  // The first call used the action up, so this one adds nothing.
  timer.InvokeAction();
  EXPECT_EQ(fired.size(), 3u);
}

TEST(WhenTimer, VariesItsDelayBothWays) {
  bool early = false, late = false;
  for (int round = 0; round < 100; ++round) {
    WhenTimer timer;
    int frames = 0;
    bool fired = false;
    timer.When(2, 1, [&] { fired = true; });
    while (!fired) {
      Engine::FrameLoop::Step(0.25);
      timer.Update();
      ++frames;
    }
    // 2 seconds varied by 1 give 1 to 3 seconds, which is 4 to 12 frames, with 8 in the middle.
    EXPECT_GE(frames, 4);
    EXPECT_LE(frames, 12);
    early |= frames < 8;
    late |= frames > 8;
  }
  EXPECT_TRUE(early && late);
}

}  // namespace
}  // namespace Game
