/*
 * Builds a full settlement from the offline game's content and reports the draw calls and
 * triangles of one of its frames. FullSettlement opens the graphics, loads the game, places sun,
 * camera and landscape, and raises the buildings before the walls, which fill up what is left to
 * 300 pieces. Time then passes without drawing, so that what starts up has settled. The scene is
 * global state, so Draw is static but needs a living FullSettlement.
 */
#include "comparison.h"
#include "content/buildings/measures.h"
#include "content/kit/scenery/landscape.h"
#include "engine/assets/catalogue.h"
#include "engine/gpu/display.h"
#include "engine/render/cameras/camera.h"
#include "engine/scene/frame_loop.h"
#include "game/homebase/buildings/building_component.h"
#include "game/profile/player_profile_component.h"
#include "offline_game.h"

namespace {

// The hearth hall, one of every other trade at work, and walls up to 300 pieces, all in view in their clearing.
class FullSettlement {
 public:
  FullSettlement() {
    if (!Engine::Gpu::OpenOffScreen()) throw std::runtime_error("There is no graphics driver.");
    LoadOfflineGame();
    Engine::GameObject& eye = Game::Kit::AddSun(Engine::Scenes::Active().Add("Sky")).Parent()->AddChild("Camera");
    eye.Transform.SetRotation(Engine::FromAngles({45, 0, 0}));
    // Stepping back along the view keeps the origin in the middle of the picture.
    eye.Transform.SetPosition(eye.Transform.Forward() * -52.f);
    eye.Add<Engine::Camera>().FarDistance = 150;
    Engine::Instantiate(*Engine::Catalogue::Find<Engine::Template>("Artzones/Homebase_forest"));
    RaiseBuildings();
    RaiseWalls();
    Pass(3);
  }
  ~FullSettlement() { Engine::EndGame(); }

  static Engine::DrawCounts Draw() {
    Engine::FrameLoop::Step(0.016);
    Engine::Display::Draw();
    Engine::Gpu::Finish();
    return Engine::Gpu::Counts();
  }

 private:
  static void Pass(int seconds) {
    for (int frame = 0; frame < 50 * seconds; ++frame) Engine::FrameLoop::Step(0.02);
  }

  Game::BuildingComponent& Raise(const std::string& row, Engine::Vector3 position, float heading = 0) {
    // Counted here for buildings and walls alike, since RaiseWalls goes by the total: 21 buildings
    // leave 279 pieces for it.
    ++pieces_;
    const auto from = Engine::Catalogue::Find<Engine::Template>("Buildings/" + row);
    return *Engine::Instantiate(*from, position, Engine::FromAngles({0, heading, 0})).Get<Game::BuildingComponent>();
  }

  void RaiseBuildings() {
    Raise("Headquarters_5", {3, 0, 15});
    int place = 0;
    for (const char* row :
         {"Well_5",         "Garden_4",   "Garden_3",  "Garden_2",          "Stash_2",      "Workbench_5", "Sawpit_3",
          "Furnace_3",      "Gunsmith_4", "Armory_4",  "RecoveryStation_1", "WarRoom_1",    "Caravan_1",   "Mailbox_1",
          "TradeStation_1", "Bench_1",    "Lantern_1", "Watchtower_5",      "Watchtower_4", "SpikeRow_2"}) {
      // Five to a row, 6 apart: place 7 is column 2 of row 1 and stands at x = 1, z = 1.
      Raise(row, {-11 + 6 * (place % 5), 0, 7 - 6 * (place / 5)}).StartBuildingInActionVFX();
      ++place;
    }
  }

  void RaiseWalls() {
    using Game::Buildings::cellsAcross, Game::Buildings::cellSize, Game::Buildings::plotReach;
    for (int edge = 0; pieces_ < 300; ++edge) {
      // Goes through the cells row by row, from the corner at minus plotReach on both axes.
      const Engine::Vector2 corner = Engine::Vector2(edge % cellsAcross, edge / cellsAcross) * cellSize - plotReach;
      // Every third piece is a pillar, and the two levels alternate: edge 3 gives Pillar_2, edge 4
      // gives Wall_1.
      const std::string kind = (edge % 3 == 0 ? "Pillar_" : "Wall_") + std::to_string(1 + edge % 2);
      Raise(kind, {corner.x + cellSize / 2, 0, corner.y}, 90).AddPillar();
    }
  }

  int pieces_ = 0;
};

void SettlementDrawCalls(benchmark::State& state) {
  const FullSettlement settlement;
  Engine::DrawCounts counts;
  // Each turn overwrites the counts, so the last frame is the one reported.
  for (auto _ : state) counts = FullSettlement::Draw();
  Report(state, static_cast<double>(counts.DrawCalls), /*limit=*/150);
  state.counters["triangles"] = static_cast<double>(counts.Triangles);
}
BENCHMARK(SettlementDrawCalls)->Name("draw calls for a base of 300 buildings and wall pieces")->Iterations(3);

}  // namespace
