/*
 * Checks that open item screens do no needless work. OpenItemScreen fills the stash, loads a scene
 * with the hub and opens a menu there. One benchmark then moves a stack and counts the objects
 * that a refresh makes. The others let frames pass and watch a running total, of rectangles laid
 * out or of allocations, that should not grow.
 */
#include <algorithm>

#include <benchmark/benchmark.h>

#include "allocations.h"
#include "comparison.h"
#include "content/screens/ui_hub.h"
#include "game/items/inventories/category_inventory.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/player_inventories.h"
#include "game/screens/items/menus/backpack_menu.h"
#include "game/ui/hub/ui_manager.h"
#include "profile_game.h"

namespace {

const Engine::SceneContent hubOfItemScreens("Benchmarks/ItemScreens",
                                            [](Engine::Scene& scene) { Game::AddUiHub(scene); });

// A screen that is open and has come to rest, of a player with 200 stacks of wood in the stash.
class OpenItemScreen : ProfileGame {
 public:
  explicit OpenItemScreen(const char* address) {
    Stash->Clear();
    // One slot more than there are stacks, so that a stack can be moved into it.
    Stash->RestoreSlots(201, 201);
    Game::UsableItemData* wood = Game::MetaData().GetItemByID("Wood");
    // Each stack is full, so none can merge with an earlier one, and 200 slots are taken.
    for (int stack = 0; stack < 200; ++stack) Stash->TryAddRange(Game::CreateItems(wood, wood->MaximumStack()));

    Engine::Scenes::Load("Benchmarks/ItemScreens");
    Engine::FrameLoop::Step(0.02);
    Game::Hub().ShowAllMenu();
    Game::Menus().Push(address);
    Engine::FrameLoop::StepThrough(3);
  }

  // Initialised after the base class has set up the game and before the constructor's body fills
  // it.
  std::shared_ptr<Game::CategoryInventory> Stash = Game::Profile().Inventories.GetStashResources();
};

void RefreshedStash(benchmark::State& state) {
  const OpenItemScreen screen(Game::UIManager::StashMenu);
  Game::UIInventoryInstance& grid = *Game::Menus().GetMenu<Game::StashMenu>()->StashInventory;
  // An empty grid would make no objects and so would seem to do well.
  if (grid.InventoryItemList.size() != 200) return state.SkipWithError("The stash isn't shown");
  // Asks for inactive ones too, so that a part that is only switched on again doesn't count as
  // made.
  const auto parts = [] { return Engine::Scenes::FindAll<Engine::RectTransform>(Engine::GameObject::Which::All); };
  const auto before = parts();
  // These references turn null when their object is destroyed, which tells later how many have
  // survived.
  const std::vector<Engine::Ref<Engine::RectTransform>> kept(before.begin(), before.end());
  for (auto _ : state) {
    // Moves the whole stack from the first slot to the free last one. That fits the single
    // iteration, as the first slot is empty afterwards.
    screen.Stash->MoveTo(0, 200, screen.Stash->GetItemAt(0)->Quantity());
    grid.RefreshContent();
    Engine::FrameLoop::Step(0.02);
  }
  const auto survivors = std::ranges::count_if(kept, [](const auto& part) { return part != nullptr; });
  // Counts replaced objects as well: with 1,000 before, 990 of them left and 1,000 now, the result
  // is 10, though the total is the same.
  Report(state, static_cast<double>(std::ssize(parts()) - survivors), 0);
}
BENCHMARK(RefreshedStash)->Name("objects made by refreshing a stash of 200 stacks after a move")->Iterations(1);

// The count is a function that returns a running total, so the difference over the loop is what
// the frames added.
template <class Count>
void StillItemScreen(benchmark::State& state, const char* address, Count count) {
  const OpenItemScreen screen(address);
  const auto before = count();
  // One frame for each iteration, so the 50 iterations set below are the 50 frames in the names.
  for (auto _ : state) Engine::FrameLoop::Step(0.02);
  const auto growth = count() - before;
  Report(state, static_cast<double>(growth), 0);
}
BENCHMARK_CAPTURE(StillItemScreen, a, Game::UIManager::StashMenu, &Engine::Layouts::Count)
    ->Name("rectangles laid out in 50 frames of that stash, while nothing changes")
    ->Iterations(50);
BENCHMARK_CAPTURE(StillItemScreen, b, Game::UIManager::StashMenu, &CountAllocations)
    ->Name("allocations in 50 frames of that stash")
    ->Iterations(50);
BENCHMARK_CAPTURE(StillItemScreen, c, Game::UIManager::BackpackMenu, &Engine::Layouts::Count)
    ->Name("rectangles laid out in 50 frames of the backpack, whose figure turns")
    ->Iterations(50);
BENCHMARK_CAPTURE(StillItemScreen, d, Game::UIManager::BackpackMenu, &CountAllocations)
    ->Name("allocations in 50 frames of the backpack")
    ->Iterations(50);

}  // namespace
