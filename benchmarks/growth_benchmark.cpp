/*
 * Runs three jobs with 20,000 things and with 5,000 and compares the times: timed waits,
 * subscriptions to one event, and roots in a scene. Growth ends the game within the measured time,
 * so clearing up counts as well.
 */
#include "comparison.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"

// Four times as many cost four times as much where all is well, and sixteen times where the cost is quadratic.
namespace {

struct Sleeper : Engine::Component {
  Engine::Task<> Sleep(double seconds) { co_await Engine::Seconds{seconds}; }
  void Wake() {}
};

void WaitMany(int count) {
  Sleeper& sleeper = Engine::Scenes::Active().Add("Sleeper").Add<Sleeper>();
  // Each wait ends before all earlier ones, from 0.2 seconds down to just above 0. One step of
  // 0.25 then ends them all.
  for (int i = 0; i < count; ++i) (void)sleeper.Sleep(0.2 - 0.2 * i / count);
  Engine::FrameLoop::Step(0.25);
}

void SubscribeMany(int count) {
  Sleeper& sleeper = Engine::Scenes::Active().Add("Sleeper").Add<Sleeper>();
  Engine::Event<> bell;
  for (int i = 0; i < count; ++i) bell.Subscribe<&Sleeper::Wake>(sleeper);
}

void UnloadMany(int count) {
  for (int i = 0; i < count; ++i) Engine::Scenes::Active().Add("Root");
}

void Growth(benchmark::State& state, void (*work)(int count)) {
  const auto game = [&](int count) {
    work(count);
    Engine::EndGame();
  };
  // The limit of 6 leaves room above linear growth and is far below quadratic.
  Compare(state, 6, [&] { game(20'000); }, [&] { game(5'000); });
}
BENCHMARK_CAPTURE(Growth, waits, &WaitMany)->Name("20,000 timed waits, against 5,000");
BENCHMARK_CAPTURE(Growth, subscriptions, &SubscribeMany)->Name("20,000 subscriptions to one event, against 5,000");
BENCHMARK_CAPTURE(Growth, roots, &UnloadMany)->Name("20,000 roots made and unloaded, against 5,000");

}  // namespace
