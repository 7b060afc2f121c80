#include "app/play/game_driver.h"

#include <algorithm>
#include <chrono>
#include <csignal>

#include "app/play/repeatable_run.h"
#include "engine/async/worker.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/device/allocator.h"
#include "engine/device/screen.h"
#include "engine/gpu/gpu.h"
#include "engine/scene/frame_loop.h"
#include "engine/sound/mixer.h"
#include "game/core/async/more_async.h"
#include "game/loading/loading_scene.h"
#include "game/loading/ui_loading_screen.h"

namespace App {

static constexpr double headlessFrameSeconds = 1.0 / 60;

static volatile std::sig_atomic_t isInterrupted = 0;
static void Interrupt(int signal) {
  isInterrupted = 1;
  std::signal(SIGPIPE, SIG_IGN);  // whoever reads its lines may have been interrupted too, and it has yet to save
  if (signal == SIGHUP) return;   // that comes twice from a terminal that closes
  std::signal(signal, SIG_DFL);   // asked twice, the game ends where it stands
}

// For what the player will open next. Not before the screen has uncovered: the first pictures there are halted by
// whatever else wants memory from the system.
static Engine::Task<> TakeMemoryInAdvance() {
  co_await Engine::RealSeconds{1};
  co_await Engine::RunElsewhere(&Engine::TakeHeapInAdvance);
}

GameDriver::GameDriver(const Arguments& arguments) : lastFrame_(arguments.Frames), clock_(ChooseClock(arguments)) {
  std::signal(SIGINT, Interrupt);
  std::signal(SIGTERM, Interrupt);
  if (std::signal(SIGHUP, Interrupt) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);  // so nohup wants it
  MakeRepeatable(arguments);
  if (arguments.Size) Engine::Screen::Set({arguments.Size->Width, arguments.Size->Height});
  if (arguments.IsHeadless) {
    if (arguments.Script) Engine::Gpu::OpenOffScreen();  // its pictures may show pictures that were taken of models
    return;
  }
  try {
    window_.emplace("Rovazoda", arguments.Size);
  } catch (const Engine::NoDisplay& error) {
    throw std::runtime_error(Engine::Format("{0} With --headless the game runs without one.", error.what()));
  }
  Engine::WorkInTurn::UseThread();
  Engine::Mixer::Open(Engine::SoundDevice::OpenSpeakers());
  if (!Engine::Mixer::Current()) Engine::Log::Information("There is no sound device: the game plays in silence.");
}

bool GameDriver::GoesOn() const {
  return !isInterrupted && !(window_ && window_->IsClosed()) && Engine::Time::Frame() != lastFrame_;
}

// Loads wait for the next frame at each of their steps, and the loading screen loses little.
static bool IsBehindLoadingScreen() {
  const Game::LoadingScene* scenes = Game::FindSceneLoader();
  return scenes && scenes->loadingScreen && scenes->loadingScreen->HidesLoading();
}

// More frames, or more than the display can show, would only heat the machine.
int GameDriver::UsefulFrameRate() const {
  constexpr int enoughForTitle = 60;
  const bool isTitle = Game::FindSceneLoader() && Game::SceneLoader().IsInSplashScreen();
  const int wanted = std::min(Engine::Screen::TargetFrameRate(), window_->RefreshRate());
  return isTitle ? std::min(wanted, enoughForTitle) : wanted;
}

void GameDriver::RunFrame() {
  if (clock_) return clock_->Step(headlessFrameSeconds);
  if (!window_) {
    pace_.WaitForNext(1 / headlessFrameSeconds);  // the frames must not run away from the server's answers
    return Engine::FrameLoop::Step(headlessFrameSeconds);
  }
  constexpr auto longestWithoutPicture = std::chrono::milliseconds(10);
  constexpr int mostLoadingFrames = 1000;  // a second
  const auto start = std::chrono::steady_clock::now();
  const bool wasLoading = IsBehindLoadingScreen();
  do {
    const double seconds = pace_.WaitForNext(IsBehindLoadingScreen() ? mostLoadingFrames : UsefulFrameRate());
    if (!TakeEvents()) return;
    Engine::FrameLoop::Step(seconds);
  } while (GoesOn() && IsBehindLoadingScreen() && std::chrono::steady_clock::now() - start < longestWithoutPicture);
  if (wasLoading && !IsBehindLoadingScreen()) Game::MoreAsync::FireAndForgetTask(TakeMemoryInAdvance());
  window_->Show();
}

void GameDriver::StandStill() {
  if (!window_) return;
  if (TakeEvents()) window_->Show();
  pace_ = {};
}

bool GameDriver::TakeEvents() {
  window_->TakeEvents();
  const bool isPaused = window_->IsMinimised();
  if (Engine::Mixer* mixer = Engine::Mixer::Current()) mixer->Device().SetPaused(isPaused);
  return !isPaused;
}

}  // namespace App
