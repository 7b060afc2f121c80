// Starts the game with scene "Main" and drives its frames.

#include <chrono>
#include <csignal>
#include <cstdio>
#include <optional>
#include <span>
#include <stdexcept>

#include "engine/base/log.h"
#include "engine/device/assets.h"
#include "engine/device/files.h"
#include "engine/device/folder_lock.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/core/global_components_accessor.h"
#include "game/data/meta_data_manager_component.h"

static constexpr const char* help =
    "./play [--headless] [--frames N]\n"
    "  --headless   without a screen, frames run as fast as they can: 300, unless --frames says otherwise\n"
    "  --frames N   end after so many frames; without it, Ctrl-C ends the game\n"
    "  --help       print this\n";
static constexpr double framesPerSecond = 60;

struct Arguments {
  bool wantsHelp = false;
  bool isHeadless = false;
  std::optional<int64_t> frames;
};

static Arguments ReadArguments(std::span<char*> words) {
  Arguments arguments;
  for (size_t i = 0; i < words.size(); ++i) {
    const std::string_view word = words[i];
    if (word == "--help") {
      arguments.wantsHelp = true;
    } else if (word == "--headless") {
      arguments.isHeadless = true;
    } else if (word == "--frames") {
      arguments.frames = i + 1 < words.size() ? Engine::Parse<int64_t>(words[++i]) : std::nullopt;
      if (arguments.frames.value_or(-1) < 0) throw std::invalid_argument("--frames needs a number of frames.");
    } else {
      throw std::invalid_argument(Engine::Format("Unknown argument {0}: --help names those there are.", word));
    }
  }
  if (arguments.isHeadless && !arguments.frames) arguments.frames = 300;
  return arguments;
}

static volatile std::sig_atomic_t isInterrupted = 0;
static void Interrupt(int signal) {
  isInterrupted = 1;
  std::signal(signal, SIG_DFL);  // asked twice, the game ends where it stands
}

class Stopwatch {
 public:
  double Seconds() const { return std::chrono::duration<double>(std::chrono::steady_clock::now() - start_).count(); }

 private:
  std::chrono::steady_clock::time_point start_ = std::chrono::steady_clock::now();
};

static void LoadMainScene() {
  const Stopwatch watch;
  const Engine::Scene& scene = Engine::Scenes::Load("Main");
  const size_t components = Engine::Scenes::FindAll<Engine::Component>(Engine::GameObject::Which::All).size();
  Engine::Log::Information("Scene {0}: {1} components, loaded in {2:0.000} s", scene.Name(), components,
                           watch.Seconds());
}

// Tells what the start-up load has read. The load itself takes a missing table for empty; a game without it is no game.
class DataLoadReport : public Engine::Referable {
 public:
  DataLoadReport() : data_(Game::GlobalComponentsAccessor::GetGlobalComponent<Game::MetaDataManagerComponent>()) {
    data_->onReady.Subscribe<&DataLoadReport::Tell>(*this);
  }

 private:
  void Tell() {
    if (!data_->MissingTables.empty()) {
      const std::string error = "Missing tables: " + Engine::Join(data_->MissingTables, ", ");
      Engine::FrameLoop::Fail(std::make_exception_ptr(std::runtime_error(error)));
      return;
    }
    const Game::Database::Statistics read = data_->Database.GetStatistics();
    Engine::Log::Information("Data: {0} tables, {1} records, read in {2:0.000} s over {3} frames", read.tables,
                             read.records, watch_.Seconds(), Engine::Time::Frame());
  }

  Engine::Ref<Game::MetaDataManagerComponent> data_;
  Stopwatch watch_;
};

static void RunFrames(const Arguments& arguments) {
  const Stopwatch watch;
  const DataLoadReport report;
  const auto goesOn = [&] { return !isInterrupted && Engine::Time::Frame() < arguments.frames.value_or(INT64_MAX); };
  if (arguments.isHeadless) {
    while (goesOn()) Engine::FrameLoop::Step(1 / framesPerSecond);
  } else {
    Engine::FrameLoop::Run(goesOn, framesPerSecond);
  }
  Engine::Log::Information("{0} frames in {1:0.000} s", Engine::Time::Frame(), watch.Seconds());
}

int main(int count, char** words) {
  std::setvbuf(stdout, nullptr, _IOLBF, BUFSIZ);  // whoever reads it through a pipe sees each line at once
  int exitCode = 0;
  try {
    const Arguments arguments = ReadArguments(std::span(words, static_cast<size_t>(count)).subspan(1));
    if (arguments.wantsHelp) {
      std::fputs(help, stdout);
      return 0;
    }
    std::signal(SIGINT, Interrupt);
    std::signal(SIGTERM, Interrupt);
    Engine::Assets::SetFolder(CONTENT_FOLDER);
    const Engine::FolderLock oneGameAtATime(Engine::DataFiles().Folder());
    LoadMainScene();
    RunFrames(arguments);
    Engine::FrameLoop::SetPaused(true);  // the player leaves, so the game saves
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    exitCode = 1;
  }
  Engine::EndGame();
  return exitCode;
}
