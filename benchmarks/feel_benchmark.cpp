/*
 * Measures delays that a player would notice: a drawn frame with the backpack open, the longest
 * frame while a menu first opens, and a frame that saves while the disk is slow. The first two
 * play in Home, which loads a small scene and draws it off screen. The last needs no drawing: it
 * switches the fsync defined here between quick and slow.
 */
#include <filesystem>
#include <unistd.h>

#include "comparison.h"
#include "content/kit/scenery/landscape.h"
#include "content/screens/ui_hub.h"
#include "engine/assets/catalogue.h"
#include "engine/async/worker.h"
#include "engine/device/files.h"
#include "engine/gpu/display.h"
#include "engine/render/cameras/camera.h"
#include "game/ui/hub/ui_manager.h"
#include "profile_game.h"

static bool isDiskSlow = false;

// The system's own has another name, too. All that the game saves goes through this one.
extern "C" int fsync(int file) {
  if (isDiskSlow) usleep(100'000);
  // This must be another function than fsync, which would call itself here.
  return fdatasync(file);
}

namespace {

const Engine::SceneContent homeOfBenchmarks("Benchmarks/Home", [](Engine::Scene& scene) {
  Game::AddUiHub(scene);
  Engine::GameObject& eye = Game::Kit::AddSun(scene.Add("Sky")).Parent()->AddChild("Camera");
  eye.Tag = "MainCamera";
  eye.Transform.SetRotation(Engine::FromAngles({45, 0, 0}));
  // The rotation comes first because Forward follows it. The eye then stands 40 units back along
  // its own view and looks at the origin.
  eye.Transform.SetPosition(eye.Transform.Forward() * -40.f);
  eye.Add<Engine::Camera>().FarDistance = 150;
  Game::AddPicturesAhead(scene);
});

// A player at home, some time after he has arrived.
class Home : ProfileGame {
 public:
  Home() {
    if (!Engine::Gpu::OpenOffScreen()) throw std::runtime_error("There is no graphics driver.");
    Engine::Scenes::Load("Benchmarks/Home");
    Engine::Instantiate(*Engine::Catalogue::Find<Engine::Template>("Artzones/Homebase_forest"));
    Engine::FrameLoop::Step(0.02);
    Game::Hub().ShowAllMenu();
    Rest();
  }

  // Until screens have slid in, and all pictures that are taken ahead are there.
  static void Rest() {
    // 200 steps of 0.02 are four seconds of game time.
    for (int frame = 0; frame < 200; ++frame) Engine::FrameLoop::Step(0.02);
    Draw(3);
  }

  static void Draw(int frames = 1) {
    for (int frame = 0; frame < frames; ++frame) {
      Engine::FrameLoop::Step(0.02);
      Engine::Display::Draw();
      // Waits for the graphics work, so that a clock around Draw covers it too.
      Engine::Gpu::Finish();
    }
  }
};

void FullScreen(benchmark::State& state) {
  const Home home;
  const auto draw = [] { Home::Draw(5); };
  // Both sides draw the same five frames. What differs is the menu that is pushed or popped before
  // a turn, with a rest after it so that its sliding isn't measured.
  Compare(state, /*limit=*/0.6, draw, draw, [](Turn turn) {
    turn == Turn::Measured ? Game::Menus().Push(Game::UIManager::BackpackMenu) : Game::Menus().Pop();
    Home::Rest();
  });
}
BENCHMARK(FullScreen)
    ->Name("a drawn frame of the backpack with its turning figure, against the bare world")
    ->Iterations(9);

// Returns the worst single frame, since one stutter would vanish in an average.
double LongestOf(int frames) {
  double longest = 0;
  for (int frame = 0; frame < frames; ++frame) {
    const auto start = std::chrono::steady_clock::now();
    Home::Draw();
    longest = std::max(longest, std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
  }
  return longest;
}

// The first time counts, and that is one in each game. The least of them is the least disturbed.
void OpeningScreen(benchmark::State& state, const char* address) {
  double opening = INFINITY, usual = INFINITY;
  for (auto _ : state) {
    // A new game for each iteration, or the menu would open for the first time only once.
    const Home home;
    usual = std::min(usual, LongestOf(10));
    Game::Menus().Push(address);
    opening = std::min(opening, LongestOf(20));
  }
  Report(state, opening / usual, /*limit=*/3);
}
BENCHMARK_CAPTURE(OpeningScreen, backpack, Game::UIManager::BackpackMenu)
    ->Name("the longest frame while the backpack first opens, against the bare world")
    ->Iterations(3);
BENCHMARK_CAPTURE(OpeningScreen, buildings, Game::UIManager::BuildingMenu)
    ->Name("the same for the build menu")
    ->Iterations(3);

void SlowDisk(benchmark::State& state) {
  // The process number keeps runs at the same time out of each other's saves. The folder is set
  // before the game is made.
  const auto folder = std::filesystem::temp_directory_path() / Engine::Format("game.{0}", ::getpid());
  Engine::SetDataFolder(folder);
  const ProfileGame game;
  Game::PlayerSave& save = Game::Profile().Save;
  save.Debug_DisableAllSaving = false;
  Engine::WorkInTurn::UseThread();
  const auto saveInAFrame = [&] {
    if (!save.SaveToStorage()) throw std::logic_error("Nothing is saved");
    Engine::FrameLoop::Step(0.02);
  };
  Compare(state, /*limit=*/2, saveInAFrame, saveInAFrame, [](Turn turn) {
    // Work still under way has to end before the switch, or a save of one turn would meet the disk
    // of the other.
    Engine::WorkInTurn::Finish();
    isDiskSlow = turn == Turn::Measured;
  });
  // The last saves must be done before their folder is removed.
  Engine::WorkInTurn::Finish();
  isDiskSlow = false;
  std::filesystem::remove_all(folder);
}
BENCHMARK(SlowDisk)
    ->Name("a frame that saves while the disk takes a tenth of a second, against a quick one")
    ->Iterations(9);

}  // namespace
