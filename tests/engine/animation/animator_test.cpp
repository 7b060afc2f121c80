/*
 * Drives an animator over a small figure, frame by frame, and checks poses, state changes, events,
 * layers and constraints. The fixture builds figure and controller; a test adds states and
 * parameters, calls Start to hand the controller over, and lets time pass. A puppet on the figure
 * receives the events and writes down what it hears, and it offers a property to animate. Time
 * runs in steps of 1/64 second, which binary fractions hold exactly, so many results can be
 * compared without a tolerance.
 */
#include "engine/animation/animator.h"

#include <gtest/gtest.h>

#include "engine/animation/animator_controller.h"
#include "engine/animation/constraints.h"
#include "engine/animation/simple_animation.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "log_lines.h"

using namespace Engine;

namespace {

class Puppet : public Component {
 public:
  void Say(const std::string& word) { Heard += word + " "; }
  void Nod(bool yes) { Say(yes ? "yes" : "no"); }
  // Destroys the figure from within its own event, the hardest case for an animator that is still
  // sending events.
  void Vanish() { DestroyNow(Object()); }
  float Glow() const { return glow_; }
  void SetGlow(float glow) { glow_ = glow; }

  std::string Heard;

 private:
  float glow_ = 1;
};
// These tie the names used in clips to methods of the puppet. The parameter of the method settles
// which argument an event must carry.
const AnimationEventReceiver<&Puppet::Say> puppetSay("Say");
const AnimationEventReceiver<&Puppet::Nod> puppetNod("Nod");
const AnimationEventReceiver<&Puppet::Vanish> puppetVanish("Vanish");
constexpr AnimatedProperty puppetGlow = AnimatedProperty::Of<Puppet, &Puppet::Glow, &Puppet::SetGlow>();

// Moves both parts by the same height. The arm hangs below the hips, so in the world it rises
// twice as far, while HeightOf reads only the local share.
Pose Raised(float height) {
  return Pose().Move("Hips", {0, height, 0}).Move("LeftArm", {0, height, 0});
}
AnimationClip Holding(float height, float seconds = 1) {
  return AnimationClip::Loop("Hold", seconds).Key(0, Raised(height));
}

class AnimatorTest : public testing::Test {
 protected:
  void Start() { animator.SetController(controller); }
  // A part of a frame counts as a whole one: 0.1 seconds are 6.4 steps, so 7 are made.
  static void Pass(double seconds) {
    for (int frame = 0; frame < seconds * 64; ++frame) FrameLoop::Step(1 / 64.0);
  }
  static float HeightOf(const GameObject& part) { return part.Transform.LocalPosition().y; }
  std::string_view StateName(size_t layer = 0) const { return animator.CurrentState(layer).Name; }

  // The order of these members matters: hips and arm hang on the figure, and the body layer comes
  // from the controller, so each needs the ones before it.
  GameObject& figure = Scenes::Active().Add("Figure");
  GameObject& hips = figure.AddChild("Hips");
  GameObject& arm = hips.AddChild("Chest").AddChild("LeftArm");
  Puppet& puppet = figure.Add<Puppet>();
  Animator& animator = figure.Add<Animator>();
  std::shared_ptr<AnimatorController> controller = std::make_shared<AnimatorController>();
  AnimatorLayer& body = controller->AddLayer("Body");
};

TEST_F(AnimatorTest, PosesCountFromHowThePartsWereBuilt) {
  arm.Transform.SetLocalPosition({1, 2, 0});
  arm.Transform.SetLocalRotation(FromAngles({0, 20, 0}));
  arm.Transform.SetLocalScale(Vector3(2));
  // Written for the right arm and mirrored onto the left: the move becomes (-0.5, 1, 0) and the
  // turn 40. Halfway that adds (-0.25, 0.5, 0) to the built (1, 2, 0), 20 degrees to 20, and
  // scales 2 by 2. The figure has no "Tail", which must do no harm.
  const Pose right = Pose().Move("RightArm", {0.5, 1, 0}).Turn("RightArm", {0, -40, 0}).Scale("RightArm", 3);
  body.AddState("Wave", AnimationClip::Once("Wave", 1).Key(0, {}).Key(1, right.Mirrored().Move("Tail", up)));
  Start();
  Pass(0.5);
  EXPECT_EQ(arm.Transform.LocalPosition(), Vector3(0.75, 2.5, 0));
  EXPECT_NEAR(ToAngles(arm.Transform.LocalRotation()).y, 40, 0.01);
  EXPECT_EQ(arm.Transform.LocalScale(), Vector3(4));
  // Rebinding in the midst of a pose must not take that pose for the build. At the end the arm
  // stands at (1, 2, 0) + (-0.5, 1, 0), and the time has run on to 0.5 + 1.
  animator.Rebind();
  Pass(1);
  EXPECT_EQ(arm.Transform.LocalPosition(), Vector3(0.5, 3, 0)) << "the pose was not taken for the build";
  EXPECT_EQ(animator.CurrentState().NormalizedTime, 1.5);
}

TEST_F(AnimatorTest, ChangesPropertiesAndThenLeavesThemToOthers) {
  controller->AddTriggers({"Blink"});
  AnimatorState& idle = body.AddState("Idle");
  AnimatorState& blink = body.AddState("Blink", AnimationClip::Once("Blink", 1)
                                                    .Detail(0, Pose().Set("", puppetGlow, 0).Show("Chest", true))
                                                    .Key(0.25f, Pose().Show("Chest", false))
                                                    .Detail(1, Pose().Set("", puppetGlow, 8), Ease::Linear));
  idle.GoesTo(blink).When("Blink").Over(0);
  blink.GoesTo(idle).AtEnd();
  Start();
  animator.SetTrigger("Blink");
  // The glow runs evenly from 0 to 8, so at 0.375 it is 3. The chest has been hidden since 0.25,
  // and the arm with it as its child.
  Pass(0.375);
  EXPECT_EQ(puppet.Glow(), 3);
  EXPECT_FALSE(arm.IsActive());
  Pass(1);
  EXPECT_EQ(puppet.Glow(), 1);
  EXPECT_TRUE(arm.IsActive());
  // Idle doesn't animate the glow. After the return to the original 1, a value set from outside
  // must therefore stay.
  puppet.SetGlow(5);
  Pass(0.25);
  EXPECT_EQ(puppet.Glow(), 5);
}

TEST(AnimationClip, LoopsWithoutASeamAndSpinsAllTheWayRound) {
  const auto sway = AnimationClip::Loop("Sway", 1).Key(0, Raised(0)).Key(0.25f, Raised(1)).Key(0.75f, Raised(-1));
  const AnimationClip::Track& track = sway.Tracks()[0];
  // Evenly between the keys the value would be 0.01 / 0.25 = 0.04. A curve that eases in from a
  // halt would stay far below 0.03.
  EXPECT_GT(track.At(0.01f).y, 0.03f) << "it doesn't halt at the seam";
  EXPECT_NEAR(track.At(0.99f).y, -track.At(0.01f).y, 1e-4);

  const auto spin = AnimationClip::Loop("Spin", 1).Key(0, {}).Key(1, Pose().Turn("", {0, 360, 0}), Ease::Linear);
  // 2.75 rounds leave 0.75 of a turn, which is 270 degrees. The full 360 must be kept as an angle,
  // for as a mere orientation it would equal 0 and nothing would turn.
  EXPECT_EQ(spin.Tracks()[0].At(spin.TimeAt(2.75)).y, 270);
  EXPECT_THROW(AnimationClip::Once("Short", 1).Key(2, {}), std::invalid_argument);
}

TEST_F(AnimatorTest, ParametersKeepTheirTypesAndMissingOnesTakeNothing) {
  controller->AddFloats({"Speed"}, 1);
  controller->AddIntegers({"Rope"});
  AnimatorState& idle = body.AddState("Idle");
  idle.GoesTo(body.AddState("Climb")).WhenEqual("Rope", 2).WhenBelow("Speed", 0.5);
  EXPECT_THROW(idle.SpeedBy("Sped"), std::invalid_argument);
  Start();
  animator.SetFloat("Missing", 3);
  // Setting a float as a bool must be ignored. Were it stored as 0, Speed would fall below 0.5
  // and, with Rope at 2, the figure would climb too early.
  animator.SetBool("Speed", false);
  animator.SetInteger("Rope", 2);
  Pass(0.1);
  EXPECT_EQ(animator.GetFloat(AnimatorParameterId::HashOf("Speed")), 1);
  EXPECT_EQ(animator.GetFloat("Missing"), 0);
  EXPECT_EQ(StateName(), "Idle");
  animator.SetFloat("Speed", 0);
  Pass(0.1);
  EXPECT_EQ(StateName(), "Climb");
}

TEST_F(AnimatorTest, NeverSnapsHoweverOftenItIsInterrupted) {
  controller->AddFloats({"Kind"});
  controller->AddTriggers({"Up", "Down"});
  body.AddState("Idle");
  // The middle motion is a trap: Kind jumps from 0 to 2, and a blend that slid through 1 would
  // lift the hips towards 99.
  body.AnyGoesTo(body.AddState("Up", Motion::Blend("Kind", {{0, Holding(1)}, {1, Holding(99)}, {2, Holding(0)}})))
      .When("Up");
  body.AnyGoesTo(body.AddState("Down", Holding(-1))).When("Down");
  Start();
  float lowest = 0, highest = 0;
  for (int frame = 0; frame < 600; ++frame) {
    // The triggers come every 37 and every 41 frames while Kind flips every 23, so the
    // interruptions keep falling at different moments of a transition.
    if (frame % 37 == 0) animator.SetTrigger("Up");
    if (frame % 41 == 3) animator.SetTrigger("Down");
    animator.SetFloat("Kind", frame % 46 < 23 ? 0 : 2);
    const float before = HeightOf(hips);
    FrameLoop::Step(1 / 64.0);
    ASSERT_NEAR(HeightOf(hips), before, 0.45) << "a snap would be 1 or more; frame " << frame;
    lowest = std::min(lowest, HeightOf(hips));
    highest = std::max(highest, HeightOf(hips));
  }
  // Both extremes must be reached, which shows that the limit per frame wasn't kept by hardly
  // moving at all.
  EXPECT_NEAR(lowest, -1, 1e-5);
  EXPECT_NEAR(highest, 1, 1e-5) << "and never by way of the kind between";
}

TEST_F(AnimatorTest, BlendsKeepInStepAndSendEachEventOnce) {
  controller->AddFloats({"Speed"}, 0.75f);
  body.AddState("Move", Motion::Blend("Speed", {{0, Holding(0, 2).Event(0, "Say", "walk")},
                                                {1, Holding(4, 1).Event(0, "Say", "run").Event(0.5f, "Nod", true)}}));
  Start();
  // At 0.75 the motions weigh 0.25 and 0.75: the height is 0.75 * 4 = 3 and the length 0.25 * 2 +
  // 0.75 * 1 = 1.25. In 1.5 seconds that makes 1.2 rounds, so the start is passed twice and the
  // middle once. The lighter walk stays silent.
  Pass(1.5);
  EXPECT_EQ(HeightOf(hips), 3);
  EXPECT_EQ(animator.CurrentState().Length, 1.25f);
  EXPECT_EQ(puppet.Heard, "run yes run ");
}

TEST_F(AnimatorTest, AnUpperLayerMovesOnlyItsMaskAndSharesTriggers) {
  controller->AddTriggers({"Attack"});
  body.AddState("Idle", Holding(1));
  body.AnyGoesTo(body.AddState("Brace", Holding(2))).When("Attack");
  AnimatorLayer& arms = controller->AddLayer("Arms", {"Chest"});
  arms.AddState("Nothing");
  arms.AnyGoesTo(arms.AddState("Swing", Holding(6))).When("Attack");
  Start();
  Pass(0.25);
  // The upper layer rests in a state without motion, so the arm still follows the body.
  EXPECT_EQ(HeightOf(arm), 1);
  animator.SetTrigger("Attack");
  Pass(0.25);
  // One trigger has to move both layers before it is used up. Swing raises the hips too, but the
  // mask confines it to the chest and what hangs below, so they stay at 2.
  EXPECT_FALSE(animator.IsTriggerSet("Attack"));
  EXPECT_EQ(HeightOf(hips), 2);
  EXPECT_EQ(HeightOf(arm), 6);

  // The last argument is the layer: the body has no state of this name, the arms have. Halfway
  // through the fade the arm is between 6 and the body's 2, at 4.
  EXPECT_FALSE(animator.CrossFade("Nothing", 0.5f, 0));
  EXPECT_TRUE(animator.CrossFade("Nothing", 0.5f, 1));
  Pass(0.25);
  EXPECT_EQ(HeightOf(arm), 4);
}

// Makes its state last so long.
class Stretching : public StateBehaviour {
 public:
  explicit Stretching(float seconds) : seconds_(seconds) {}

 private:
  void OnStateEnter(Animator& animator, const AnimatorStateInfo& state) override {
    // Length already reflects the current speed, so multiplying by SpeedMultiplier gives back the
    // plain length. At pace 1 that is 1 * 1 / 2 = 0.5, and on a second entry 2 * 0.5 / 2, again
    // 0.5.
    animator.SetFloat("Pace", state.Length * state.SpeedMultiplier / seconds_);
    frames_ = 0;
  }
  void OnStateFrame(Animator&, const AnimatorStateInfo&) override { ++frames_; }
  void OnStateExit(Animator& animator, const AnimatorStateInfo& state) override {
    animator.Object().Get<Puppet>()->Say(Format("left {0} after {1}", state.Name, frames_));
  }

  float seconds_;
  int frames_ = 0;
};

TEST_F(AnimatorTest, BehavioursAccompanyTheirStateAndItsLastEventIsNeverLost) {
  controller->AddFloats({"Pace"}, 1);
  AnimatorState& idle = body.AddState("Idle");
  body.AddState("Reload", AnimationClip::Once("Reload", 1).Event(1, "Say", "end"))
      .SpeedBy("Pace")
      .With<Stretching>(2.0f)
      .GoesTo(idle)
      .AtEnd()
      .Over(0);
  Start();
  // On the first play one frame still runs at pace 1 and covers as much as two at 0.5, so 126 more
  // complete the second: 127. The next play begins at 0.5 and needs all 128. The event at the very
  // end must come before the exit, though the change takes no time.
  for (const char* heard : {"end left Reload after 127 ", "end left Reload after 128 "}) {
    puppet.Heard.clear();
    animator.Play("Reload");
    Pass(3);
    EXPECT_EQ(puppet.Heard, heard);
  }
}

TEST_F(AnimatorTest, StandsStillWhenOffAndBeginsAnewAfterDeactivation) {
  body.AddState("Idle", Holding(0));
  body.AddState("Show", Holding(1));
  Start();
  animator.Play("Show");
  Pass(0.25);
  animator.SetEnabled(false);
  Pass(1);
  animator.SetEnabled(true);
  Pass(0.25);
  // The second spent switched off doesn't count: 0.25 + 0.25. Deactivating the object, in
  // contrast, drops the state, and the first one added begins from zero.
  EXPECT_EQ(animator.CurrentState().NormalizedTime, 0.5);
  figure.SetActive(false);
  figure.SetActive(true);
  Pass(0.25);
  EXPECT_EQ(StateName(), "Idle");
  EXPECT_EQ(animator.CurrentState().NormalizedTime, 0.25);
  EXPECT_EQ(HeightOf(hips), 0);
}

TEST_F(AnimatorTest, OutlastsEventsThatAreUnknownWrongOrDeadly) {
  const LogLines log;
  body.AddState("End",
                Holding(1).Event(0, "Sya").Event(0, "Sya").Event(0, "Say", true).Event(0, "Vanish").Event(0, "Say"));
  Start();
  Pass(0.1);
  // Two unknown events and one with a wrong argument are three faults, but they leave only two
  // lines.
  EXPECT_EQ(log.lines.size(), 2u);
  // The figure is gone by now, and the fixture's references to it and its parts with it. So it is
  // looked up by name, and nothing here may touch them after Pass.
  EXPECT_EQ(Scenes::FindObject("Figure"), nullptr);
}

TEST_F(AnimatorTest, ASimpleAnimationPlaysFromItsStartTimeAndKeepsItsLastPose) {
  auto& animation = figure.Add<SimpleAnimation>();
  animation.AddClip(AnimationClip::Once("Open", 1).Key(0, {}).Key(1, Raised(4), Ease::Linear).Event(1, "Say", "open"));
  Pass(0.25);
  // Set before playing, so the clip begins in its middle. After a further 0.25 it stands at 0.75,
  // and the even rise to 4 has reached 3.
  animation.States()[0].Time = 0.5f;
  EXPECT_FALSE(animation.Play("Close"));
  EXPECT_TRUE(animation.Play());
  Pass(0.25);
  EXPECT_EQ(HeightOf(hips), 3);
  Pass(1);
  EXPECT_EQ(HeightOf(hips), 4);
  EXPECT_FALSE(animation.IsPlaying());
  EXPECT_EQ(puppet.Heard, "open ");
}

TEST_F(AnimatorTest, ConstraintsFollowTheBonesInTheSameFrame) {
  body.AddState("Look", AnimationClip::Loop("Look", 1).Key(0, Raised(1).Turn("Hips", {0, 90, 0})));
  Start();
  GameObject& lamp = Scenes::Active().Add("Lamp");
  // The hips are at 1 and the arm at 1 + 1 = 2, so the weighted mean is (3 * 2 + 1 * 1) / 4 =
  // 1.75. The empty source must drop out together with its weight of 5.
  lamp.Add<PositionConstraint>().Sources = {{arm, 3}, {hips, 1}, {nullptr, 5}};
  auto& rotation = lamp.Add<RotationConstraint>();
  rotation.Sources = {{hips}};
  rotation.Offset = {-90, 0, 0};
  // A single step has to do: constraints that ran before the animator would still see the figure
  // as it was built.
  FrameLoop::Step(0.02);
  EXPECT_FLOAT_EQ(lamp.Transform.Position().y, 1.75f);
  // The offset tips the lamp's front upwards and its top backwards; the hips' quarter turn then
  // swings backwards round to -x.
  EXPECT_NEAR(lamp.Transform.Forward().y, 1, 1e-5);
  EXPECT_NEAR(lamp.Transform.Up().x, -1, 1e-5);
}

}  // namespace
