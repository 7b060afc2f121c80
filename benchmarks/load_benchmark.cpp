/*
 * Times two loads against the mere parsing of the same kind of text: the start-up load of the
 * game's tables, and one generated table of 20,000 rows. A load can be timed once per object, so
 * the callback makes a new game or database before a measured turn, and the timed function finds
 * the work still to be done.
 */
#include <filesystem>

#include "comparison.h"
#include "engine/base/log.h"
#include "engine/device/assets.h"
#include "engine/device/files.h"
#include "engine/json/json.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/recipe_data.h"

namespace {

using namespace Game;

// The game with the tables that ship.
class ShippedGame {
 public:
  ShippedGame() {
    StartOver();
    Engine::Scenes::Load("Main");
  }
  ~ShippedGame() { StartOver(); }

  // Loading advances with the frames, so the time measured includes the frames stepped while
  // waiting.
  void LoadData() {
    const auto* data = FindMetaData();
    while (!data->IsInitialized) Engine::FrameLoop::Step(0.02);
  }

 private:
  static void StartOver() {
    Engine::EndGame();
    Engine::Log::SetQuiet(true);
  }
};

void LoadShippedTables(benchmark::State& state) {
  // The optional lets the callback replace the game in place: emplace destroys the old one, which
  // ends its game, before it constructs the next.
  std::optional<ShippedGame> game(std::in_place);
  const std::vector<Engine::TextAsset> tables = Engine::Assets::All("tables");
  Compare(
      state, 2.5, [&] { game->LoadData(); },
      [&] {
        for (const Engine::TextAsset& table : tables) benchmark::DoNotOptimize(Engine::ParseJson(table.Text).size());
      },
      [&](Turn turn) {
        if (turn == Turn::Measured) game.emplace();
      });
}
BENCHMARK(LoadShippedTables)->Name("the start-up load, against parsing its tables into tokens alone")->MinTime(2);

std::string GenerateRecipes(int count) {
  Engine::Json rows = Engine::Json::array();
  for (int i = 0; i < count; ++i) {
    // Row 61 is Recipe_61 for the Sawpit at level 11, costs "Wood:8,Stone:3" and takes "1m1s".
    rows.push_back({{"ID", Engine::Format("Recipe_{0}", i)},
                    {"SubCategory", i % 2 ? "Sawpit" : "Furnace"},
                    {"BuildingLevel", i % 50},
                    {"Recipe", Engine::Format("Wood:{0},Stone:3", i % 9 + 1)},
                    {"Output", "Plank:4"},
                    {"TransformationTime", Engine::Format("1m{0}s", i % 60)}});
  }
  return Engine::PrintJson(rows);
}

void LoadLargeTable(benchmark::State& state) {
  ShippedGame game;
  game.LoadData();  // the resources that the recipes name
  const std::string text = GenerateRecipes(20'000);
  // The process number keeps two runs at the same time out of each other's folder.
  const auto folder = std::filesystem::temp_directory_path() / Engine::Format("game.{0}", ::getpid());
  Engine::SetDataFolder(folder);
  Engine::DataFiles().Write("DB/Recipes.json", text);
  std::optional<Database> database;
  Compare(
      state, 2.5, [&] { benchmark::DoNotOptimize(database->GetTable<TransformationData>("Recipes")->size()); },
      [&] { benchmark::DoNotOptimize(Engine::ParseJson(text).size()); },
      [&](Turn turn) {
        // Initialize runs here and not in the timed function, which is left with the first request
        // for the table.
        if (turn == Turn::Measured) database.emplace().Initialize();
      });
  std::filesystem::remove_all(folder);
}
BENCHMARK(LoadLargeTable)->Name("a table of 20,000 recipes, against parsing it into tokens alone")->MinTime(2);

}  // namespace
