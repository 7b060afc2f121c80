/*
 * Measures work on a base with 300 buildings: testing a place for one more, in time and in
 * allocations, and the allocations of frames in which nothing happens. CrowdedBase loads a game,
 * puts the buildings into the profile, and waits until the plot shows them. The benchmarks then
 * test a place or let time pass.
 */
#include "allocations.h"
#include "comparison.h"
#include "content/scenes/homebase/base_cameras.h"
#include "content/scenes/homebase/building_plot.h"
#include "engine/scene/frame_loop.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/homebase/grid/grid_component.h"
#include "game/homebase/placement/base_building_placement.h"
#include "game/input/input_manager_component.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/player_profile_component.h"
#include "offline_game.h"

namespace {

// A base in its clearing. Half of what stands there are benches, row after row, and half are walls beside them.
class CrowdedBase {
 public:
  using Buildings = std::vector<Game::Building>;

  CrowdedBase() {
    LoadOfflineGame();
    // Has to be there before the placement is initialized, which is what loads the buildings.
    Game::Profile().Homebase.Buildings = Crowd(300);
    Game::WorldInput().IsInputManagerActive = true;
    Game::Homebase::AddMainCamera(Engine::Scenes::Active());
    Game::HomebaseCameraComponent& camera = Game::Homebase::AddOverviewCamera(Engine::Scenes::Active());
    // The callback sets placement_, so it can be used only after this statement.
    Engine::Instantiate(*Engine::Template::Unlisted("Home", [&](Engine::GameObject& root) {
      placement_ = Game::Homebase::AddHomePlot(root);
      root.Add<Game::BaseBuildingPlacement>().homebaseCamera = camera;
    }));
    Pass(1);
    // Held in a variable so that the task lives on through the 400 frames below.
    const Engine::Task<> loading = placement_->Initialize();
    placement_->init();
    Pass(8);
    // With buildings missing, the benchmarks would measure a smaller base than they claim.
    if (placement_->Buildings().size() != 300) throw std::runtime_error("The base isn't complete.");
  }
  ~CrowdedBase() { Engine::EndGame(); }

  static Buildings Crowd(int count) {
    Buildings buildings;
    // Each turn adds a bench and a wall, so 300 gives 150 of each, and an odd count loses one.
    for (int number = 0; number < count / 2; ++number) {
      // Whole division wraps the row after 16: number 37 gets the cell (5, 2).
      const Engine::Vector2 cell{number % 16, number / 16};
      buildings.push_back(Make("Bench_1", cell));
      // Walls stand two apart and are shifted away from the benches: the cell (5, 2) gives (-6,
      // -11).
      buildings.push_back(Make("Wall_1", cell * 2.f - Engine::Vector2(16, 15)));
    }
    return buildings;
  }
  static void Pass(int seconds) {
    for (int frame = 0; frame < 50 * seconds; ++frame) Engine::FrameLoop::Step(0.02);
  }

  // A free one, so that no building ends the search early.
  void TestAPlace() const {
    const Game::CellComponent& cell = *placement_->Object().Get<Game::GridComponent>()->GetCellAt({8, 14});
    if (placement_->ValidatePlacement(Well(), cell, 0) != Game::ResponseStatus::Success) {
      throw std::runtime_error("The place isn't free.");
    }
  }

 private:
  static Buildings::value_type Make(const std::string& id, Engine::Vector2 position) {
    const auto building = Game::HomebaseItemInstance::Create(
        *Game::MetaData().Database.GetObjectAs<Game::HomebaseItemData>(id), position);
    building->SetRevealed(true);
    return building;
  }
  const Buildings::value_type& Well() const {
    // Made at the first call and kept, so that later tests don't pay for it. The member is mutable
    // because testing a place is const.
    if (!well_) well_ = Make("Well_1", {0, 0});
    return well_;
  }

  Engine::Ref<Game::BuildingPlacementComponent> placement_;
  mutable Buildings::value_type well_;
};

void TestingAPlace(benchmark::State& state) {
  const CrowdedBase base;
  // Both lists are made ahead, and before each turn one of them is put into the profile.
  const auto many = CrowdedBase::Crowd(300), few = CrowdedBase::Crowd(30);
  const auto test = [&] {
    for (int time = 0; time < 50; ++time) base.TestAPlace();
  };
  // Ten times the buildings may cost ten times as much, but no more.
  Compare(state, 10, test, test,
          [&](Turn turn) { Game::Profile().Homebase.Buildings = turn == Turn::Measured ? many : few; });
}
BENCHMARK(TestingAPlace)->Name("testing a place among 300 buildings, against among 30")->Iterations(200);

void AllocationsOfTestingAPlace(benchmark::State& state) {
  const CrowdedBase base;
  // Makes the well before the count begins, as its creation would otherwise be counted.
  base.TestAPlace();
  int64_t allocations = 0;
  for (auto _ : state) {
    const int64_t before = CountAllocations();
    base.TestAPlace();
    allocations += CountAllocations() - before;
  }
  // The sum isn't divided by the iterations, since the registration below asks for just one.
  Report(state, static_cast<double>(allocations), /*limit=*/0);
}
BENCHMARK(AllocationsOfTestingAPlace)->Name("allocations for testing a place among 300 buildings")->Iterations(1);

void AllocationsOfAStillBase(benchmark::State& state) {
  const CrowdedBase base;
  int64_t allocations = 0;
  for (auto _ : state) {
    const int64_t before = CountAllocations();
    CrowdedBase::Pass(1);
    allocations += CountAllocations() - before;
  }
  Report(state, static_cast<double>(allocations), /*limit=*/0);
}
BENCHMARK(AllocationsOfAStillBase)->Name("allocations in 50 frames of a base in which nothing happens")->Iterations(1);

}  // namespace
