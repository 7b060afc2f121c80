/*
 * Times a step of the frame loop over 10,000 components, first against calling their OnFrame
 * directly and then with and without idle objects beside them. Spread builds each group in the
 * active scene, and both benchmarks end the game afterwards so that nothing stays for the next.
 */
#include "comparison.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"

namespace {

constexpr int objects = 10'000;
constexpr double frameSeconds = 0.001;  // too short for a physics step

struct Walker : Engine::Component {
  void OnFrame() override { ++steps; }
  int64_t steps = 0;
};
struct Rock : Engine::Component {};

template <class T>
std::vector<Engine::Component*> Spread(const char* name) {
  Engine::GameObject& parent = Engine::Scenes::Active().Add(name);
  std::vector<Engine::Component*> spread;
  // All are children of one parent, so that a whole group can be switched on or off through it.
  for (int i = 0; i < objects; ++i) spread.push_back(&parent.AddChild(name).Add<T>());
  return spread;
}

void Frame(benchmark::State& state) {
  const std::vector<Engine::Component*> walkers = Spread<Walker>("Walker");
  Compare(
      state, 2, [] { Engine::FrameLoop::Step(frameSeconds); },
      [&] {
        for (Engine::Component* walker : walkers) walker->OnFrame();
      });
  Engine::EndGame();
}
BENCHMARK(Frame)->Name("a frame over 10,000 components, against plain virtual calls");

void FrameBesideIdleObjects(benchmark::State& state) {
  Spread<Walker>("Walker");
  Engine::GameObject& rocks = *Spread<Rock>("Rock").front()->Object().Parent();
  const auto step = [] { Engine::FrameLoop::Step(frameSeconds); };
  Compare(state, 1.1, step, step, [&](Turn turn) {
    rocks.SetActive(turn == Turn::Measured);
    // An extra step that isn't timed, so that the switching itself doesn't fall into the measured
    // frames.
    Engine::FrameLoop::Step(frameSeconds);
  });
  Engine::EndGame();
}
BENCHMARK(FrameBesideIdleObjects)->Name("the same frame with 10,000 idle objects beside them, against without");

}  // namespace
