// Starts the game with scene "Main" and drives its frames.

#include <chrono>
#include <cstdio>
#include <span>
#include <stdexcept>

#include "app/play/arguments.h"
#include "app/play/game_driver.h"
#include "app/play/script_file.h"
#include "app/play/server_choice.h"
#include "engine/base/log.h"
#include "engine/device/allocator.h"
#include "engine/device/assets.h"
#include "engine/device/files.h"
#include "engine/device/folder_lock.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/data/meta_data_manager_component.h"
#include "game/loading/loading_scene.h"

class Stopwatch {
 public:
  // The steady clock keeps running evenly when the date of the system is changed.
  double Seconds() const { return std::chrono::duration<double>(std::chrono::steady_clock::now() - start_).count(); }

 private:
  std::chrono::steady_clock::time_point start_ = std::chrono::steady_clock::now();
};

static void LoadScene(const std::string& name) {
  const Stopwatch watch;
  const Engine::Scene& scene = Engine::Scenes::Load(name);
  const size_t components = Engine::Scenes::FindAll<Engine::Component>(Engine::GameObject::Which::All).size();
  Engine::Log::Information("Scene {0}: {1} components, loaded in {2:0.000} s", scene.Name(), components,
                           watch.Seconds());
}

// Tells what the start-up load has read. The load itself takes a missing table for empty; a game without it is no game.
class DataLoadReport : public Engine::Referable {
 public:
  // Subscribes in the body, when watch_ is already running, so Tell finds every member ready. The
  // seconds it reports count from here, not from the loading of the scene.
  DataLoadReport() : data_(Game::FindMetaData()) { data_->onReady.Subscribe<&DataLoadReport::Tell>(*this); }

 private:
  void Tell() {
    if (!data_->MissingTables.empty()) {
      const std::string error = "Missing tables: " + Engine::Join(data_->MissingTables, ", ");
      // Hands the error to the frame loop as an exception pointer instead of throwing it through
      // the event that called.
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

static void RunFrames(const App::Arguments& arguments, App::GameDriver& driver) {
  const Stopwatch watch;
  // Has to live as long as the frames run, for the data may become ready during any of them.
  const DataLoadReport report;
  if (arguments.Script) {
    App::PlayScriptFile(*arguments.Script, driver);
  } else {
    while (driver.GoesOn()) driver.RunFrame();
  }
  Engine::Log::Information("{0} frames in {1:0.000} s", Engine::Time::Frame(), watch.Seconds());
}

int main(int count, char** words) {
  std::setvbuf(stdout, nullptr, _IOLBF, BUFSIZ);  // whoever reads it through a pipe sees each line at once
  Engine::PrepareHeap();
  int exitCode = 0;
  try {
    // The first word is the program's own name.
    const auto arguments = App::Arguments::Read(std::span(words, static_cast<size_t>(count)).subspan(1));
    if (arguments.WantsHelp) {
      std::fputs(App::Arguments::Help().c_str(), stdout);
      // Leaves before a folder is chosen or locked, and without the EndGame below.
      return 0;
    }
    Engine::Assets::SetFolder(CONTENT_FOLDER);
    App::ChooseDataFolder(arguments);
    // Locks whatever folder is current, so the choice has to come first. The lock is held until
    // the try block ends, and the driver, declared after it, is destroyed before it is released.
    const Engine::FolderLock oneGameAtATime(Engine::DataFiles().Folder());
    App::GameDriver driver(arguments);
    App::LinkToServer(arguments);
    LoadScene("Main");
    for (const std::string& scene : arguments.Scenes) {
      // Checked for each scene in turn, so those named before a refused one have been loaded by
      // then.
      if (std::ranges::count(Game::LoadingScene::Scenes(), scene) > 0) {
        throw std::runtime_error(Engine::Format("{0} needs a player, so the game opens it by itself.", scene));
      }
      LoadScene(scene);
    }
    // Any --scene takes the place of the title, so this step is left out then.
    if (arguments.Scenes.empty()) Game::LoadingScene::AfterSceneLoad();
    RunFrames(arguments, driver);
    // Reached only when the frames end without an exception; after an error the game skips this
    // and goes straight to the message.
    Engine::FrameLoop::SetPaused(true);  // the player leaves, so the game saves
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    exitCode = 1;
  }
  // Runs after a failure too, once the driver and the lock are gone.
  Engine::EndGame();
  return exitCode;
}
