/*
 * Runs tweens that address their values by name, and checks the curves they follow. A tween is
 * started on an object or a component and moves as the frame loop steps, so the tests step by hand
 * and read the values between. The callbacks add to counters in the fixture, which shows how often
 * and when they come.
 */
#include "game/ui/tweens/tween_max.h"

#include "engine/reflect/description.h"
#include "ui_fixture.h"

using namespace Engine;
using namespace Game;

namespace {

// A target with fields of its own: a tween finds Steps and Angle through the description, by the
// names given there.
struct TweenedDial : Component {
  int Steps = 10;
  float Angle = 0;

  static void Describe(ClassDescription<TweenedDial>& about) {
    about.Field<&TweenedDial::Steps>("Steps").Field<&TweenedDial::Angle>("Angle");
  }
};
const Described<TweenedDial> tweenedDialClass("Tests.TweenedDial");

}  // namespace

class NamedTweens : public UiFixture {
 protected:
  // Keeps a reference to the counter, so the counter must live as long as the tween; the fixture's
  // members do.
  TweenDelegate Counting(int& count) {
    return [&count](ITween&, const std::any&) { ++count; };
  }

  GameObject& box = AddBox(root, "Box", {{-50, -50}, {50, 50}});
  TweenedDial& dial = box.Add<TweenedDial>();
  int started = 0, repeated = 0, completed = 0;
};

TEST_F(NamedTweens, MoveAndFadeAndCompleteOnceInThePassAfterTheirEnd) {
  TweenMax::To(box, 1,
               {.Values = {{"X", 100}},
                .Ease = eEaseType::QUAD_IN,
                .OnStart = Counting(started),
                .OnComplete = Counting(completed)});
  TweenMax::From(box, 1, {.Values = {{"Alpha", 0}}});
  // A From tween applies its starting value at once, before any frame has run.
  EXPECT_EQ(box.Get<Image>()->Opacity, 0);
  FrameLoop::Step(0.5);
  // Quadratic ease at half time: 0.5 squared is 0.25, and so 25 of 100.
  EXPECT_EQ(RectTransform::Of(box).AnchoredPosition(), Vector2(25, 0));
  FrameLoop::Step(0.5);
  EXPECT_EQ(RectTransform::Of(box).AnchoredPosition(), Vector2(100, 0));
  EXPECT_EQ(box.Get<Image>()->Opacity, 1);
  // The end value is reached in this pass, but completion is told in the next.
  EXPECT_EQ(completed, 0);
  Frames(3);
  EXPECT_EQ(std::pair(started, completed), std::pair(1, 1));
}

TEST_F(NamedTweens, WaitThenGoThereAndBackAndThereAgain) {
  TweenMax::To(dial, 2,
               {.Values = {{"Steps", 15}},
                .Delay = 1,
                .Repeat = 2,
                .UseFrame = true,
                .UseYoyo = true,
                .OnRepeat = Counting(repeated)});
  std::vector<int> steps;
  for (int frame = 0; frame < 9; ++frame) Frames(), steps.push_back(dial.Steps);
  // One run and two repeats: up, down and up again. Steps is an integer, so the value halfway
  // between 10 and 15 shows as 12, and each end value stands for one frame more.
  EXPECT_EQ(steps, (std::vector{12, 15, 15, 12, 10, 10, 12, 15, 15}));
  EXPECT_EQ(repeated, 2);
  // A name that the target lacks is refused when the tween is made, not when it runs.
  EXPECT_THROW(TweenMax::To(dial, 1, {.Values = {{"X", 1}}}), std::invalid_argument);
}

TEST_F(NamedTweens, CallbacksMayKillAndStartOthers) {
  constexpr int tag = 7;
  TweenMax::To(dial, 1, {.Values = {{"Steps", 1000}}, .Repeat = -1, .OnComplete = Counting(completed)}, tag);
  // With a duration of 0 this completes while the tweens are being worked through, so its callback
  // removes one and adds another in the middle of that.
  TweenMax::To(dial, 0, {.OnComplete = [&](ITween&, const std::any&) {
                 TweenMax::KillAllByTag(tag);
                 TweenMax::To(dial, 0.1f, {.Values = {{"Angle", 90}}});
               }});
  Frames(20);
  // The killed tween reports its completion once, though it would repeat for ever, and leaves
  // Steps at 10 instead of jumping to 1000.
  EXPECT_EQ(std::tuple(dial.Steps, dial.Angle, completed), std::tuple(10, 90.f, 1));
}

TEST_F(NamedTweens, EndWithTheirTarget) {
  // Repeats without end, so only the loss of its target can release it. The weak pointer shows
  // that nothing holds on to it.
  const std::weak_ptr tween = TweenMax::To(box, 1, {.Values = {{"Y", 5}}, .Repeat = -1, .OnUpdate = Counting(started)});
  DestroyNow(box);
  Frames(2);
  EXPECT_TRUE(tween.expired());
  EXPECT_EQ(started, 0);
}

TEST(Eases, AllLeadFromStartToEndThroughTheirKnownPoints) {
  for (int type = 0; type <= 40; ++type) {
    const EaseFunction ease{static_cast<eEaseType>(type)};
    EXPECT_NEAR(ease(0, 10, 5, 2), 10, 1e-6) << type;
    // The arguments are time, start, change and duration, so the end is 10 + 5. The tolerance
    // leaves room for the exponential ease, which stops a thousandth of the change short, at
    // 14.995.
    EXPECT_NEAR(ease(2, 10, 5, 2), 15, 0.006) << type;
  }
  // Points on a curve from 0 to 1 in one second. EaseOutCubic at 0.5, for example, is 1 - 0.5³ =
  // 0.875. The back and elastic curves leave the range on purpose.
  const std::tuple<EaseFunction, double, double> points[] = {
      {EaseOutCubic, 0.5, 0.875},        {EaseInOutQuart, 0.25, 0.03125}, {EaseOutInQuad, 0.25, 0.375},
      {EaseInQuint, 0.5, 0.03125},       {EaseOutCirc, 0.2, 0.6},         {EaseInOutSine, 1 / 3.0, 0.25},
      {EaseInExpo, 0.9, 0.499},          {EaseOutExpo, 0.1, 0.5005},      {EaseInOutExpo, 0.55, 0.750375},
      {EaseOutElastic, 0.15, 1.353553},  {EaseInBack, 0.5, -0.0876975},   {EaseInOutBack, 0.25, -0.0996818},
      {EaseOutBounce, 1.5 / 2.75, 0.75}, {EaseInBounce, 0.5, 0.234375}};
  for (const auto& [ease, time, value] : points) EXPECT_NEAR(ease(time, 0, 1, 1), value, 1e-5) << int(ease.Type);
}
