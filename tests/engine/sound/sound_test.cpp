/*
 * Checks sound at two levels: the calls as they are told without a device, and the samples that
 * the mixer puts out. For the second, a fixture opens a loop-back device, steps frames and
 * measures the peak in either ear. The assets registered here give a placed beep, a humming bed
 * that depends on a state, and an event that runs code to set that state.
 */
#include "engine/sound/sound.h"

#include <thread>

#include <gtest/gtest.h>

#include "engine/assets/catalogue.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "engine/sound/mixer.h"
#include "log_lines.h"
#include "sound_calls.h"

using namespace Engine;

namespace {

Score Beep() {
  return {{.Pitch = 500, .Seconds = 0.5f, .Release = 0.01f}};
}
auto CueOf(SoundCue cue) {
  // Captures the cue by value, so each call makes a fresh copy of it.
  return [cue] { return std::make_shared<SoundCue>(cue); };
}
const Asset<SoundCue> nearBeep("Test/Beep", CueOf({.Compose = &Beep, .Reach = 20}));
// Its Level is a yes or no that serves as 1 or 0, and the sound takes half a second to fade from
// one to the other.
const Asset<SoundCue> nightHum("Test/Hum", CueOf({.Compose = [] { return Beep().Looped(0.5f); },
                                                  .Group = SoundGroup::Music,
                                                  .Level = [] { return Sound::IsState("TestTime", "Night"); },
                                                  .FadeSeconds = 0.5f}));
const Asset<SoundAction> nightfall("Test/Nightfall", [] {
  return std::make_shared<SoundAction>([](GameObject&) { Sound::SetState("TestTime", "Night"); });
});

TEST(Sound, TellsEveryCallInItsOrderAlsoWithoutADevice) {
  const SoundCalls calls;
  GameObject& walker = Scenes::Active().Add("Walker");
  Sound::Post("Step", walker);
  Sound::Post("", walker);
  Sound::Post("Step", walker);
  Sound::SetSwitch("Speed", "Run", walker);
  // Calls with an empty name leave no line, and this one also leaves the switch at "Run", as the
  // check further down shows. Names are compared without regard to case.
  Sound::SetSwitch("Speed", "", walker);
  Sound::SetState(0xFDDDB97F, 0xADC30987);
  Sound::SetParameter("Life", 2.5f);
  Sound::SetParameter("", 1);
  Sound::Post("Test/Nightfall", walker);
  // The state that Nightfall sets from its action adds no line of its own; only the Post is told.
  EXPECT_EQ(calls.lines, (std::vector<std::string>{"Step on Walker", "Step on Walker", "Speed=Run on Walker",
                                                   "0xFDDDB97F=0xADC30987", "Life=2.5", "Test/Nightfall on Walker"}));
  EXPECT_TRUE(Sound::IsSwitch("speed", "RUN", walker));
  EXPECT_FALSE(Sound::IsSwitch("Speed", "Run", Scenes::Active().Add("Other")));
  EXPECT_TRUE(Sound::IsState(SoundId("TestTime").Number(), "Night"));
  EXPECT_EQ(Sound::Parameter("Life"), 2.5f);
}

class Hearing : public testing::Test {
 protected:
  void SetUp() override {
    Mixer::Open(SoundDevice::OpenLoopBack());
    ASSERT_NE(Mixer::Current(), nullptr);
    ears.Add<SoundListener>();
  }

  // The peaks, left and right, in the last frame of that time. Synthesis takes none of it.
  static Vector2 Hear(double seconds) {
    Vector2 peak{0, 0};
    for (int frame = 0; frame < std::lround(seconds / 0.05); ++frame) {
      FrameLoop::Step(0.05);
      // Synthesis goes on beside the frames. Steps of 0 seconds let its result be taken up without
      // moving the clock, so that the peaks don't depend on the speed of the machine.
      for (; Mixer::Current()->IsSynthesising(); std::this_thread::sleep_for(std::chrono::milliseconds(1))) {
        FrameLoop::Step(0);
      }
      // Starts afresh in each frame, so a peak from earlier doesn't hide a sound that has since
      // faded.
      peak = {0, 0};
      for (const Vector2 sample : Mixer::Current()->Device().Listen(0.05)) peak = glm::max(peak, glm::abs(sample));
    }
    return peak;
  }
  static constexpr float silence = 1e-4f;

  GameObject& ears = Scenes::Active().Add("Ears");
  GameObject& bird = Scenes::Active().Add("Bird");
};

TEST_F(Hearing, ASoundComesFromItsObjectAndOutlastsIt) {
  bird.Transform.SetPosition({5, 0, 0});
  Sound::Post("Test/Beep", bird);
  const Vector2 fromTheRight = Hear(0.1);
  EXPECT_GT(fromTheRight.y, fromTheRight.x * 2);
  ears.Transform.SetRotation(FromAngles({0, 180, 0}));
  const Vector2 turnedRound = Hear(0.1);
  // Facing the other way, the left ear hears what the right one heard before.
  EXPECT_NEAR(turnedRound.x, fromTheRight.y, 0.01);
  bird.Transform.SetPosition({15, 0, 0});
  Destroy(bird);
  // The bird is gone, but its sound plays on from its last place: 15 of a reach of 20, so faint
  // but not silent.
  const Vector2 fromAfar = Hear(0.15);
  EXPECT_LT(fromAfar.x, turnedRound.x / 3);
  EXPECT_GT(fromAfar.x, 0.01);
  // By now 0.65 seconds have passed, and the beep lasts 0.5.
  EXPECT_LT(Hear(0.3).x, silence);
}

TEST_F(Hearing, WhoIsAwayOnlyHearsWhatHasNoPlace) {
  ears.Get<SoundListener>()->IsAway = true;
  Sound::Post("Test/Beep", bird);
  EXPECT_LT(Hear(0.1).x, silence);
  Sound::Post("Test/Nightfall", ears);
  Sound::Post("Test/Hum", ears);
  EXPECT_GT(Hear(0.2).x, 0.01f);
}

TEST_F(Hearing, ACrowdIsNoLouderThanOneAndAnUnknownEventIsToldOnce) {
  const LogLines log;
  Sound::Post("Test/Beep", bird);
  const float one = Hear(0.2).x;
  // Lets the single beep run out before the crowd begins.
  Hear(0.5);
  for (int count = 0; count < 100; ++count) {
    Sound::Post("Test/Beep", bird);
    Sound::Post("Test/Unknown", bird);
  }
  EXPECT_NEAR(Hear(0.2).x, one, 0.005);
  EXPECT_EQ(log.lines.size(), 1u);
}

TEST_F(Hearing, TheGameMayEndWhileASoundIsBeingMade) {
  Sound::Post("Test/Beep", bird);
  FrameLoop::Step(0.02);
  ASSERT_TRUE(Mixer::Current()->IsSynthesising());
  // Messages must reach the standard error stream here, or the check for silence below would prove
  // nothing.
  Log::SetQuiet(false);
  testing::internal::CaptureStderr();
  EndGame();
  EXPECT_EQ(testing::internal::GetCapturedStderr(), "");
}

TEST_F(Hearing, ABedFadesWithItsStateAndIsMutedWithItsGroup) {
  Sound::Post("Test/Hum", ears);
  // The bed is posted but its state isn't set yet. Nightfall raises it later without another Post.
  EXPECT_LT(Hear(0.2).x, silence);
  Sound::Post("Test/Nightfall", ears);
  const float rising = Hear(0.2).x;
  Sound::Post("Test/Hum", ears);
  const float full = Hear(1).x;
  // 18 decibels below full scale is 0.126 as a root mean square, and a sine of that strength peaks
  // at 0.178. The second Post must not double it.
  EXPECT_NEAR(full, 0.178, 0.01) << "18 decibels below full scale, and once only";
  // After 0.2 of 0.5 seconds the fade has come 0.4 of the way.
  EXPECT_NEAR(rising, full * 0.4, 0.03);

  Sound::SetMuted(SoundGroup::Effects, true);
  Sound::Post("Test/Beep", bird);
  EXPECT_NEAR(Hear(0.2).x, full, 0.005);
  Sound::SetMuted(SoundGroup::Music, true);
  EXPECT_LT(Hear(0.2).x, silence);
  Sound::SetMuted(SoundGroup::Music, false);
  EXPECT_NEAR(Hear(0.7).x, full, 0.005);
  Sound::SetState("TestTime", "Day");
  EXPECT_LT(Hear(0.7).x, silence);
}

}  // namespace
