/*
 * Counts what remains after a popup has been pushed and popped 100 times, once in interface
 * objects and once in blocks of memory. A small scene with just the event dispatchers and the hub
 * is registered by name and loaded for it. Both benchmarks share one function and differ in the
 * counter passed to it.
 */
#include "allocations.h"
#include "comparison.h"
#include "content/scenes/event_dispatchers.h"
#include "content/screens/ui_hub.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "engine/ui/rectangles/rect_transform.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/popups/generic_popup_data.h"

namespace {

const Engine::SceneContent hubOfBenchmarks("Benchmarks/Hub", [](Engine::Scene& scene) {
  Game::AddEventDispatchers(scene.Add("Global"));
  Game::AddUiHub(scene);
});

void OpenAndClosePopups(int times) {
  for (int time = 0; time < times; ++time) {
    Game::Menus().Push(Game::UIManager::GenericPopup, Game::GenericPopupData{.title = "Title", .dialogText = "Words"});
    Engine::FrameLoop::StepThrough(0.5);
    // A popup that never opened would leave nothing behind and pass, so its opening is checked in
    // each round.
    if (Game::Menus().Count() != 1) throw std::runtime_error("The popup hasn't opened");
    Game::Menus().Pop();
    Engine::FrameLoop::StepThrough(0.5);
  }
}

int64_t CountRectangles() {
  return std::ssize(Engine::Scenes::FindAll<Engine::RectTransform>(Engine::GameObject::Which::All));
}

// The first rounds fill the caches of fonts and sprites, and let the engine's lists grow to their size.
void LeftBehindByMenus(benchmark::State& state, int64_t (*count)()) {
  Engine::Scenes::Load("Benchmarks/Hub");
  Engine::FrameLoop::Step(0.02);
  Game::Hub().ShowAllMenu();
  OpenAndClosePopups(10);
  const int64_t before = count();
  for (auto _ : state) OpenAndClosePopups(100);
  const int64_t growth = count() - before;
  // The growth itself goes in as the ratio, not divided by the 100 rounds, so a single object left
  // over exceeds the limit.
  state.counters["ratio"] = static_cast<double>(growth);
  state.counters["limit"] = 0;
  Engine::EndGame();
}
BENCHMARK_CAPTURE(LeftBehindByMenus, objects, &CountRectangles)
    ->Name("objects left behind by pushing and popping a menu 100 times")
    ->Iterations(1);
BENCHMARK_CAPTURE(LeftBehindByMenus, memory, &CountHeldAllocations)
    ->Name("blocks of memory left behind by that")
    ->Iterations(1);

}  // namespace
