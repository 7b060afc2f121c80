/*
 * Measures how many allocations a frame makes while many animations run, with a limit of none.
 * Each benchmark first fills the active scene, then hands CountAllocationsOfFrames what it does
 * before a frame. That function warms the systems up, steps the game once for each iteration,
 * reports the worst frame and ends the game.
 */
#include "allocations.h"
#include "comparison.h"
#include "engine/animation/animator.h"
#include "engine/animation/animator_controller.h"
#include "engine/animation/tweens.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"

namespace {

// The ratio is the most allocations that any frame has made.
template <class BeforeFrame>
void CountAllocationsOfFrames(benchmark::State& state, BeforeFrame beforeFrame) {
  Engine::FrameLoop::Step(0.1);  // with a physics step: each system makes its state in its first turn
  int64_t most = 0;
  for (auto _ : state) {
    // Taken before beforeFrame, so what the benchmark itself asks of the animators counts too.
    const int64_t before = CountAllocations();
    beforeFrame(Engine::Time::Frame());
    Engine::FrameLoop::Step(1 / 60.0);
    // The maximum, and not an average, keeps a single allocating frame from vanishing among the
    // 600.
    most = std::max(most, CountAllocations() - before);
  }
  Report(state, static_cast<double>(most), /*limit=*/0);
  Engine::EndGame();
}

void RunningTweens(benchmark::State& state) {
  for (int count = 0; count < 1000; ++count) {
    // Odd tweens take a ready-made ease and even ones a curve, so both ways run in each frame. At
    // 100 seconds none ends, as 600 frames of 1/60 second last 10.
    const Engine::EaseOrCurve ease =
        count % 2 ? Engine::EaseOrCurve(Engine::Ease::OutBack) : Engine::Curve::EaseInOut();
    Engine::Tweens::Scale(Engine::Scenes::Active().Add("Star"), 2, {.Seconds = 100, .Ease = ease});
  }
  CountAllocationsOfFrames(state, [](int64_t) {});
}
BENCHMARK(RunningTweens)->Iterations(600)->Name("allocations in a frame with 1,000 running tweens");

constexpr int bonesOfAFigure = 16;

struct StepCounter : Engine::Component {
  void Count(const std::string&) { ++steps; }
  int steps = 0;
};
const Engine::AnimationEventReceiver<&StepCounter::Count> stepCounterCount("CountStep");

// The bones are named "0" to "15", like the children that RunningAnimators adds. The mirrored pose
// comes halfway: for the run of 0.6 seconds, at 0.3.
Engine::AnimationClip Swinging(Engine::AnimationClip clip, float degrees) {
  Engine::Pose pose;
  for (int bone = 0; bone < bonesOfAFigure; ++bone) pose = pose.Turn(std::to_string(bone), {degrees, 10, 0});
  return clip.Key(0, pose)
      .Key(clip.Length() / 2, pose.Mirrored())
      .Event(0, "CountStep", "the left foot, on the ground");
}

std::shared_ptr<Engine::AnimatorController> FighterController() {
  using Engine::AnimationClip;
  auto controller = std::make_shared<Engine::AnimatorController>();
  controller->AddFloats({"Speed"});
  controller->AddTriggers({"Attack"});
  controller->AddLayer("Body").AddState(
      "Move", Engine::Motion::Blend("Speed", {{0, Swinging(AnimationClip::Loop("Walk", 1), 20)},
                                              {1, Swinging(AnimationClip::Loop("Run", 0.6f), 50)}}));
  Engine::AnimatorLayer& arms = controller->AddLayer("Arms", {"8"});
  Engine::AnimatorState& idle = arms.AddState("Idle");
  Engine::AnimatorState& attack = arms.AddState("Attack", Swinging(AnimationClip::Once("Attack", 0.5f), 90));
  arms.AnyGoesTo(attack).When("Attack");
  // Leads back to idle after the 0.5 seconds of the clip, so that a later trigger starts the
  // attack anew.
  attack.GoesTo(idle).AtEnd();
  return controller;
}

void RunningAnimators(benchmark::State& state) {
  const auto controller = FighterController();
  std::vector<Engine::Animator*> animators;
  for (int count = 0; count < 200; ++count) {
    Engine::GameObject& figure = Engine::Scenes::Active().Add("Figure");
    Engine::GameObject* last = &figure;
    // Each bone becomes the child of the one before, so a figure is a single chain 16 deep.
    for (int bone = 0; bone < bonesOfAFigure; ++bone) last = &last->AddChild(std::to_string(bone));
    figure.Add<StepCounter>();
    animators.emplace_back(&figure.Add<Engine::Animator>())->SetController(controller);
  }
  CountAllocationsOfFrames(state, [&](int64_t frame) {
    for (Engine::Animator* animator : animators) {
      // Counting on from one animator to the next keeps them out of step: in frame 10 the first
      // gets 0.11 and the second 0.12, and after 0.99 comes 0.
      animator->SetFloat("Speed", static_cast<float>(++frame % 100) / 100);
      // Among 200 consecutive numbers, 5 or 6 are multiples of 35, so some attacks begin in every
      // frame.
      if (frame % 35 == 0) animator->SetTrigger("Attack");
    }
  });
}
BENCHMARK(RunningAnimators)
    ->Iterations(600)
    ->Name("allocations in a frame with 200 animators that blend, fade and send events");

}  // namespace
