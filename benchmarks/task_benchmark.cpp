/*
 * Times 10,000 awaits of a coroutine that has nothing to wait for, against as many calls of
 * make_shared.
 */
#include "comparison.h"
#include "engine/async/task.h"

namespace {

constexpr int turns = 10'000;

struct Backpack : Engine::TaskOwner {
  Engine::Task<int> Count() { co_return count; }
  Engine::Task<> CountOften() {
    for (int i = 0; i < turns; ++i) benchmark::DoNotOptimize(co_await Count());
  }
  int count = 3;
};

void AwaitEndedTask(benchmark::State& state) {
  Backpack backpack;
  Compare(
      state, 3, [&] { (void)backpack.CountOften(); },
      [] {
        // Each pointer is released before the next is made, so one turn is an allocation and its
        // release.
        for (int i = 0; i < turns; ++i) benchmark::DoNotOptimize(std::make_shared<int>(i));
      });
}
BENCHMARK(AwaitEndedTask)->Name("starting and awaiting a task that ends at once, against a make_shared");

}  // namespace
