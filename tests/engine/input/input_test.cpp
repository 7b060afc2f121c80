/*
 * Feeds raw input events and checks what Input shows frame by frame. InputFeed collects events
 * between frames, and FrameLoop::Step makes them visible. Events that would hide one another, such
 * as a press and its release, are spread over successive frames, so the tests step once for each
 * phase they expect.
 */
#include "engine/input/input.h"

#include <gtest/gtest.h>

#include "engine/base/text.h"
#include "engine/input/input_feed.h"
#include "engine/scene/frame_loop.h"

using namespace Engine;

namespace {

// Runs a frame and tells its touches: "0 began (1.0, 2.0)".
std::string NextTouches(double seconds = 0.02) {
  // Indexed by the value of the phase, so the order must match that of the enumeration.
  static constexpr const char* phases[] = {"began", "moved", "rests", "ended", "cancelled"};
  FrameLoop::Step(seconds);
  std::vector<std::string> touches;
  for (const Touch& touch : Input::Touches()) {
    touches.push_back(Format("{0} {1} {2}", touch.Finger, phases[static_cast<int>(touch.Phase)], touch.Position.x));
  }
  return Join(touches, ", ");
}

TEST(Input, ShowsAQuickClickInTwoFramesAndWhereItWasMade) {
  InputFeed::MoveMouse({10, 20});
  InputFeed::SetMouseButton(MouseButton::Primary, true);
  InputFeed::SetMouseButton(MouseButton::Primary, false);
  InputFeed::MoveMouse({500, 500});
  EXPECT_FALSE(Input::Mouse().IsHeld) << "not before the next frame";

  FrameLoop::Step(0.02);
  EXPECT_TRUE(Input::Mouse().WasPressed && Input::Mouse().IsHeld);
  FrameLoop::Step(0.02);
  EXPECT_TRUE(Input::Mouse().WasReleased && !Input::Mouse().IsHeld);
  // The second move came after the release, so it waits until the release has been shown for a
  // frame.
  EXPECT_EQ(Input::MousePosition(), Vector2(10, 20));
  FrameLoop::Step(0.02);
  EXPECT_FALSE(Input::Mouse().WasReleased);
  EXPECT_EQ(Input::MousePosition(), Vector2(500, 500));
}

TEST(Input, KeepsTheWheelAndTheStrokesForOneFrameEvenWhenNobodyAsks) {
  InputFeed::TurnWheel({0, 5});
  FrameLoop::Step(0.02);
  InputFeed::TurnWheel({0, 1});
  InputFeed::TurnWheel({0, 2});
  InputFeed::Type({.Text = "é"});
  InputFeed::Type({.Key = KeyCode::Backspace});
  FrameLoop::Step(0.02);
  // Turns within one frame add up, 1 + 2 = 3. The 5 belonged to the frame before and is gone,
  // although nobody read it.
  EXPECT_EQ(Input::Wheel().y, 3);
  ASSERT_EQ(Input::Keystrokes().size(), 2u);
  EXPECT_EQ(Input::Keystrokes()[0].Text, "é");
  FrameLoop::Step(0.02);
  EXPECT_TRUE(Input::Keystrokes().empty());
}

TEST(Input, FollowsEachFingerThroughItsPhasesAndTheFirstWithTheMouse) {
  // 77 and 88 are the device's own numbers; Input shows them as fingers 0 and 1. The three events
  // of 77 take three frames, while 88 rests after its first.
  InputFeed::BeginTouch(77, {1, 0});
  InputFeed::BeginTouch(88, {200, 0});
  InputFeed::MoveTouch(77, {5, 0});
  InputFeed::EndTouch(77);
  EXPECT_EQ(NextTouches(), "0 began 1, 1 began 200");
  EXPECT_EQ(Input::Platform(), PlatformKind::TouchScreen);
  EXPECT_TRUE(Input::Mouse().WasPressed);
  EXPECT_EQ(NextTouches(), "0 moved 5, 1 rests 200");
  EXPECT_EQ(Input::MousePosition().x, 5);
  EXPECT_EQ(NextTouches(), "0 ended 5, 1 rests 200");
  EXPECT_TRUE(Input::Mouse().WasReleased);
  // Finger 0 is free again and goes to 99. The mouse stays released, though, since 88 is still
  // down.
  InputFeed::BeginTouch(99, {400, 0});
  EXPECT_EQ(NextTouches(), "1 rests 200, 0 began 400");
  EXPECT_FALSE(Input::Mouse().IsHeld);
}

TEST(Input, CountsTapsThatFollowSoonAndNear) {
  // A tap counts on when it is both soon and near. The fourth comes 0.5 s later and the fifth lies
  // 80 away from it, so both begin again at 1.
  for (const auto& [pause, x, count] :
       {std::tuple(0.1, 0, 1), {0.1, 10, 2}, {0.1, 10, 3}, {0.5, 10, 1}, {0.1, 90, 1}}) {
    InputFeed::BeginTouch(0, {x, 0});
    InputFeed::EndTouch(0);
    NextTouches(pause);
    NextTouches();
    EXPECT_EQ(Input::Touches()[0].TapCount, count) << pause << " s, at " << x;
  }
}

TEST(Input, LetsEverythingGoWhenThePlayerTurnsAway) {
  InputFeed::BeginTouch(0, {1, 0});
  InputFeed::SetKey(KeyCode::W, true);
  InputFeed::SetControllerButton(1, true);
  // Presses that no frame has shown yet aren't lost: the next frame shows them, and the one after
  // shows their release, for the touch as cancelled.
  InputFeed::ReleaseAll();
  EXPECT_EQ(NextTouches(), "0 began 1");
  EXPECT_TRUE(Input::Key(KeyCode::W).IsHeld && Input::ControllerButton(1).WasPressed);
  EXPECT_EQ(NextTouches(), "0 cancelled 1");
  EXPECT_TRUE(Input::Key(KeyCode::W).WasReleased && Input::ControllerButton(1).WasReleased);
  EXPECT_FALSE(Input::Mouse().IsHeld);
}

TEST(Input, TellsRotationOnlyWhileTheGyroscopeIsOn) {
  InputFeed::SetRotationRate({1, 2, 3});
  FrameLoop::Step(0.02);
  EXPECT_EQ(Input::RotationRate(), Vector3(0));
  // The rate fed earlier was kept, so it shows at once, without another feed or frame.
  Input::SetGyroscopeEnabled(true);
  EXPECT_EQ(Input::RotationRate(), Vector3(1, 2, 3));
}

}  // namespace
