/*
 * Plays tweens on objects added to the active scene and moves time on by hand through FrameLoop,
 * so each expected value follows from the seconds stepped. The callbacks append words to one
 * string in the fixture, which thereby shows which of them ran and in what order. The curves
 * themselves are checked first, without a scene.
 */
#include "engine/animation/tweens.h"

#include <gtest/gtest.h>

#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "log_lines.h"

using namespace Engine;

namespace {

class TweensTest : public testing::Test {
 protected:
  auto Note(const char* word) {
    return [this, word] { notes += word; };
  }
  float Width() const { return star.Transform.LocalScale().x; }

  GameObject& star = Scenes::Active().Add("Star");
  std::string notes;
};

TEST(Ease, HasTheKnownShapes) {
  for (const auto& [ease, atHalf] : {std::pair(Ease::Linear, 0.5),
                                     {Ease::InQuad, 0.25},
                                     {Ease::OutQuad, 0.75},
                                     {Ease::InOutQuad, 0.5},
                                     {Ease::OutQuart, 0.9375},
                                     {Ease::OutCirc, 0.8660},
                                     {Ease::InBack, -0.0877},
                                     {Ease::OutBack, 1.0877},
                                     {Ease::OutBounce, 0.7656}}) {
    EXPECT_NEAR(Eased(ease, 0.5f), atHalf, 1e-4);
    // Neighbouring samples may differ by at most 0.05, which finds gaps where the pieces of a
    // curve meet. The bound leaves room for steep starts: OutCirc climbs about 0.045 in its first
    // thousandth.
    for (int step = 1; step <= 1000; ++step) {
      ASSERT_NEAR(Eased(ease, step / 1000.0f), Eased(ease, (step - 1) / 1000.0f), 0.05) << "leaps at " << step;
    }
  }
  EXPECT_FLOAT_EQ(Eased(Curve::Linear({0, 0}, {4, 1}), 0.5f), 0.5f);
}

TEST_F(TweensTest, WaitsThenStartsFromWhatItFindsAndEndsExactly) {
  const auto start = [&] {
    notes += "start ";
    star.Transform.SetLocalScale(Vector3(3));
  };
  // The scale of 3 set by OnStart has to be the starting value, so the tween may read it only
  // after the delay. At 0.375 s it is 0.125 s into its 0.25 s, and the default ease gives 3 + 0.75
  // * 4 = 6.
  Tweens::Scale(star, 7, {.Seconds = 0.25f, .Delay = 0.25f, .OnStart = start, .OnComplete = Note("done")});
  FrameLoop::Step(0.125);
  EXPECT_EQ(notes, "");
  FrameLoop::Step(0.25);
  EXPECT_EQ(Width(), 6) << "half of the time is three quarters of the way";
  FrameLoop::StepThrough(1);
  EXPECT_EQ(Width(), 7);
  EXPECT_EQ(notes, "start done");
}

TEST_F(TweensTest, WithoutDurationAppliesAtOnceAndOnlyThen) {
  Tweens::ScaleX(star, 2, {.OnComplete = Note("done")});
  EXPECT_EQ(Width(), 2);
  EXPECT_EQ(notes, "");
  // The value was already applied inside the call. Overwriting it here shows that the next frame,
  // which brings OnComplete, doesn't write it a second time.
  star.Transform.SetLocalScale(Vector3(5));
  FrameLoop::Step(0.02);
  EXPECT_EQ(Width(), 5);
  EXPECT_EQ(notes, "done");
}

TEST_F(TweensTest, SeveralShareATargetAndAreKilledTogether) {
  GameObject& other = Scenes::Active().Add("Other");
  Tweens::ScaleX(star, 5, {.Seconds = 1, .Ease = Ease::Linear, .OnComplete = Note("x")});
  float light = 1;
  Tweens::Value(
      star, [&] { return light; }, [&](float value) { light = value; }, 9, {.Seconds = 1, .Ease = Ease::Linear});
  Tweens::After(star, 0.5f, Note("timer"));
  Tweens::After(other, 0.5f, Note("other"));
  FrameLoop::Step(0.25);
  // After 0.25 s the width is 1 + 0.25 * 4 = 2 and the light 1 + 0.25 * 8 = 3. Both stay there,
  // because the kill takes the value tween and the timer of the star as well.
  Tweens::Kill(star);
  FrameLoop::StepThrough(2);
  EXPECT_EQ(Width(), 2);
  EXPECT_EQ(light, 3);
  EXPECT_EQ(notes, "other");
}

TEST_F(TweensTest, EndsSilentlyWithItsTargetOrItsOwner) {
  GameObject& doomed = Scenes::Active().Add("Doomed");
  Tweens::Scale(doomed, 2, {.Seconds = 1, .OnComplete = Note("target")});
  Tweens::Scale(star, 2, {.Seconds = 1, .OnComplete = Note("owner"), .Owner = doomed});
  Destroy(doomed);
  FrameLoop::StepThrough(2);
  EXPECT_EQ(notes, "");
}

TEST_F(TweensTest, CallbacksMayKillChainAndFail) {
  const LogLines log;
  Tweens::After(star, 0.1f, [] { throw std::runtime_error("broken"); });
  // This runs in the same step as the failing timer before it and removes the one after it, which
  // is due too. The fifty tweens are added while callbacks are still being run and must play all
  // the same.
  Tweens::After(star, 0.1f, [&] {
    Tweens::Kill(star);
    for (int count = 0; count < 50; ++count) Tweens::Scale(star, 2, {.Seconds = 0.1f});
  });
  Tweens::After(star, 0.1f, Note("killed"));
  FrameLoop::StepThrough(1);
  EXPECT_EQ(Width(), 2);
  EXPECT_EQ(notes, "");
  EXPECT_EQ(log.lines.size(), 1u);
}

TEST_F(TweensTest, StandsStillWithTheGameUnlessAsked) {
  Time::SetScale(0);
  GameObject& other = Scenes::Active().Add("Other");
  Tweens::Scale(other, 2, {.Seconds = 0.1f});
  Tweens::Scale(star, 2, {.Seconds = 0.1f, .IgnoresTimeScale = true});
  FrameLoop::Step(0.2);
  EXPECT_EQ(other.Transform.LocalScale(), Vector3(1));
  EXPECT_EQ(Width(), 2);
}

}  // namespace
