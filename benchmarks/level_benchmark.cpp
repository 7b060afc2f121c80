/*
 * Times the building of a level against the building of its navigation mesh alone, and compares
 * the memory in use after twenty visits with that after three. Both benchmarks share a fixture
 * that starts the offline game and keeps one encounter, which it makes current and initiates
 * before a level loads. One benchmark loads the level directly and has to clear it before the next
 * build; the other goes through the scene changer and on to another scene. Loading runs as a task,
 * and frames are stepped until it completes.
 */
#include "comparison.h"
#include "engine/device/allocator.h"
#include "engine/navigation/navigation_surface.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/encounter_tables.h"
#include "game/levels/loot/loot_component.h"
#include "game/loading/asset_loader.h"
#include "game/loading/scene_loaders.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player_profile_component.h"
#include "offline_game.h"

namespace {

// A player who goes to a hard encounter in the forest again and again.
class Outings {
 public:
  Outings() {
    LoadOfflineGame();
    encounter_ = Game::Profile().Places.CreateEncounter(*Game::MetaData().Encounters.GetEncounter("AlderGrove"),
                                                        nullptr, "", false, 5);
  }
  ~Outings() {
    // Members are destroyed after the destructor's body, so without this line the encounter would
    // still be held while the game ends.
    encounter_ = nullptr;
    Engine::EndGame();
  }

  // All steps of the level's own start, with its frames; no fades and no screens.
  void BuildLevel() {
    BeginRun();
    level_ = Engine::Scenes::Load("ModularLevel");
    Engine::Scenes::SetActive(*level_);
    Finish(Engine::Scenes::FindFirst<Game::ActionLoaderManager>()->PostSceneLoadedInitialize({}));
  }

  void ClearLevel() {
    // Another scene becomes active first, so that the active scene isn't the one being unloaded.
    Engine::Scenes::SetActive(*Engine::Scenes::Find("Main"));
    Engine::Scenes::Unload(*level_);
    Game::AssetLoader::ReleaseAllAssets();
    Engine::FrameLoop::Step(0.02);
  }

  // The whole change of scene, with the HUD, and on to an empty one.
  void Visit() {
    BeginRun();
    Finish(Game::SceneChanger().LoadActionTask({}, "ModularLevel"));
    // A level that loaded without loot would make the memory figures meaningless, so it stops the
    // benchmark.
    if (!Engine::Scenes::FindFirst<Game::LootComponent>()) throw std::logic_error("The level is empty.");
    Game::Profile().Outing.SetCurrentEncounter(nullptr);
    Finish(Game::SceneChanger().LoadActionTask({}, "Studio"));
  }

 private:
  void BeginRun() {
    Game::Profile().Outing.SetCurrentEncounter(encounter_);
    encounter_->Initiate({}, {});
  }

  // There is no time limit: a task that never completes keeps this stepping for ever.
  static void Finish(Engine::Task<> task) {
    while (!task.IsCompleted()) Engine::FrameLoop::Step(1 / 60.0);
    task.Result();
  }

  Game::Encounter encounter_;
  Engine::Ref<Engine::Scene> level_;
};

void LevelBuilding(benchmark::State& state) {
  Outings outings;
  // The callback clears a level ahead of a measured turn, so one must exist before the first.
  outings.BuildLevel();
  Compare(
      state, /*limit=*/6, [&] { outings.BuildLevel(); },
      [] { Engine::Scenes::FindFirst<Engine::NavigationSurface>()->Build(); },
      [&](Turn turn) {
        // The other turn keeps the level that was built last, as it needs that level's surface to
        // rebuild.
        if (turn == Turn::Measured) outings.ClearLevel();
      });
}
BENCHMARK(LevelBuilding)->Name("A level built, against its navigation mesh alone")->Iterations(5);

double BytesInUse() {
  return static_cast<double>(Engine::AllocatedBytes());
}

void LevelVisits(benchmark::State& state) {
  Outings outings;
  for (auto _ : state) {
    for (int visit = 0; visit < 3; ++visit) outings.Visit();
    const double afterThree = BytesInUse();
    // Counting goes on from 3, so these are 17 more visits and twenty in all. With 100 MB after
    // three visits, 102 MB at the end is just within the limit.
    for (int visit = 3; visit < 20; ++visit) outings.Visit();
    Report(state, BytesInUse() / afterThree, /*limit=*/1.02);
  }
}
BENCHMARK(LevelVisits)->Name("Memory after twenty visits to a level, against three")->Iterations(1);

}  // namespace
