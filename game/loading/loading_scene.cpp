// Where the game can go. How it gets there stands in loading_scene_change.cpp.
#include "game/loading/loading_scene.h"

#include "engine/base/log.h"
#include "game/core/async/more_async.h"
#include "game/core/log/slog.h"
#include "game/core/services.h"
#include "game/loading/task_manager_component.h"
#include "game/loading/ui_loading_screen.h"

namespace Game {

LoadingScene::SceneNames LoadingScene::Scenes() {
  return {MainScene,
          SplashScene,
          HomebaseScene,
          UIScene,
          BaseDefenseScene,
          WorldScene,
          NetworkTestScene,
          HomebaseVisitScene,
          BaseDefenseVisitScene,
          EnterCharacterNameScene};
}

LoadingScene* FindSceneLoader() {
  return GlobalService<LoadingScene>();
}

LoadingScene& SceneLoader() {
  return Existing(FindSceneLoader());
}

void LoadingScene::OnCreated() {
  if (!loadingScreen) return;
  // Forced, because a failed change leaves IsLoading set and an unforced request would be refused.
  loadingScreen->WayOutChosen.Subscribe(*this, [this] { MoreAsync::FireAndForgetTask(LoadSplash(/*force=*/true)); });
}

void LoadingScene::AfterSceneLoad() {
  LoadingScene& changer = SceneLoader();
  auto& tasks = Tasks();
  if (changer.loadingScreen) changer.loadingScreen->ShowLoading();
  // With the start-up already over there is nothing to wait for, so the handler is called
  // directly.
  if (tasks.IsLoaded()) return changer.TaskManager_LoadingTaskCompleted();
  tasks.LoadingTaskCompleted.Subscribe<&LoadingScene::TaskManager_LoadingTaskCompleted>(changer);
}

void LoadingScene::TaskManager_LoadingTaskCompleted() {
  auto& tasks = Tasks();
  // Makes the handler run once: a later LoadingTaskCompleted doesn't lead back to the splash.
  tasks.LoadingTaskCompleted.Unsubscribe<&LoadingScene::TaskManager_LoadingTaskCompleted>(*this);
  MoreAsync::FireAndForgetTask(LoadSplash(/*force=*/false));
}

Engine::Task<bool> LoadingScene::LoadSplash(bool force) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this, {force});
  if (Refuses(force, SplashScene)) co_return false;
  co_return co_await LoggingFailure(LeaveForTask({{SplashScene}, AllButMain()}));
}

Engine::Task<bool> LoadingScene::LoadHomeBase(bool force) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this, {force});
  if (Refuses(force, HomebaseScene)) co_return false;
  // The order of the names to load matters: the first one is what Refuses compares and what ends
  // up as the active scene, here Homebase.
  co_return co_await LoggingFailure(LeaveForTask({{HomebaseScene, BaseDefenseScene}, AllButMain()}));
}

Engine::Task<LoadingSceneResult> LoadingScene::LoadActionTask(LoadingOptions loadingOptions, std::string sceneName) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this, {sceneName});
  if (IsLoading()) co_return LoadingSceneResult::AbortLoading;

  const bool isVisit = sceneName == "LoadHomeBaseVisit";  // the record of a visited base names the operation
  // The level's own name is among the unloads, so that an earlier copy of it goes before the
  // assets are released. actionScene_ still names the previous level here.
  const Change change{
      {sceneName, UIScene},
      {sceneName, SplashScene, actionScene_, HomebaseScene, UIScene, BaseDefenseScene, EnterCharacterNameScene},
      loadingOptions};
  if (!co_await LoggingFailure(isVisit ? LoadHomeBaseVisit(loadingOptions) : ChangeSceneTask(change))) {
    co_return LoadingSceneResult::AbortLoading;
  }
  // Set only after the change has arrived, so that later changes know which level to unload. A
  // visit has already cleared it in LeaveForTask.
  if (!isVisit) actionScene_ = sceneName;
  co_return LoadingSceneResult::ContinueLoading;
}

Engine::Task<bool> LoadingScene::ReloadHomeBase() {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  if (IsLoading()) co_return false;
  // Both scenes stand in both lists: the old copies are unloaded before the new ones are loaded.
  co_return co_await LeaveForTask(
      {{HomebaseScene, BaseDefenseScene},
       {HomebaseScene, BaseDefenseScene, SplashScene, actionScene_, UIScene, NetworkTestScene}});
}

Engine::Task<bool> LoadingScene::LoadHomeBaseVisit(LoadingOptions loadingOptions) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  if (IsLoading()) co_return false;
  co_return co_await LeaveForTask({{HomebaseVisitScene, BaseDefenseVisitScene},
                                   {HomebaseScene, BaseDefenseScene, UIScene, NetworkTestScene},
                                   loadingOptions});
}

Engine::Task<bool> LoadingScene::LoadEnterCharacterNameScene() {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  if (IsLoading()) co_return false;
  co_return co_await LeaveForTask({{EnterCharacterNameScene, UIScene}, AllButMain()});
}

Engine::Task<bool> LoadingScene::LoadUI() {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  if (IsLoading()) co_return false;
  // Nothing is listed for unloading, but LoadSceneAdditiveTask still replaces a UI scene that was
  // loaded before. This goes past LeaveForTask, so actionScene_ keeps its level.
  co_return co_await ChangeSceneTask({{UIScene}, {}});
}

// Picks the load function by name and drops its result, so a refused change looks the same as one
// that arrived. A name without a branch, such as "World", throws.
Engine::Task<> LoadingScene::LoadingPredifineScene(std::string scene) {
  if (scene == HomebaseVisitScene) {
    co_await LoadHomeBaseVisit();
  } else if (scene == HomebaseScene) {
    co_await LoadHomeBase(/*force=*/false);
  } else if (scene == SplashScene) {
    co_await LoadSplash(/*force=*/false);
  } else if (scene == EnterCharacterNameScene) {
    co_await LoadEnterCharacterNameScene();
  } else if (scene == UIScene) {
    co_await LoadUI();
  } else {
    throw std::out_of_range("Scene " + scene + " as not specific funtion for it !");
  }
}

// Unforced, a request is refused while a change runs or is stranded. Forced, it is refused only
// while a change to the same first scene runs: a second forced LoadSplash doesn't restart the
// first, but a forced LoadHomeBase overtakes it.
bool LoadingScene::Refuses(bool force, std::string_view target) const {
  return force ? state_ == State::Changing && currentLoadingScene_ == target : IsLoading();
}

// The active scene's name brings in scenes that aren't listed, such as EnterCharacterName while it
// is active. Duplicates, an empty actionScene_ and names that weren't loaded through this class do
// no harm, since ClearAway skips whatever loadedScenes_ doesn't hold.
LoadingScene::SceneNames LoadingScene::AllButMain() const {
  return {Engine::Scenes::Active().Name(),
          HomebaseScene,
          BaseDefenseScene,
          SplashScene,
          actionScene_,
          UIScene,
          NetworkTestScene,
          HomebaseVisitScene,
          BaseDefenseVisitScene};
}

// A change to somewhere that is no action level.
Engine::Task<bool> LoadingScene::LeaveForTask(Change change) {
  // After a false or an exception actionScene_ keeps its name, so the next change can still list
  // that level for unloading.
  if (!co_await ChangeSceneTask(std::move(change))) co_return false;
  actionScene_.clear();
  co_return true;
}

// The change is awaited inside the try, so its exceptions end here and become false. An overtaken
// change doesn't get this far with its cancellation: ChangeSceneTask has already turned that into
// false.
Engine::Task<bool> LoadingScene::LoggingFailure(Engine::Task<bool> change) {
  try {
    co_return co_await change;
  } catch (const Engine::OperationCanceled&) {
    // the game ends
  } catch (...) {
    Engine::Log::Error("The change of scene failed: {0}", Engine::CaughtErrorText());
  }
  co_return false;
}

void LoadingScene::AddListenerOnSceneLoaded(const std::function<void()>& listener) {
  // Calling an empty std::function would throw.
  if (listener) listener();
}

bool LoadingScene::IsInSplashScreen() const {
  // Asks the engine for the scene instead of looking at state_, so this can be true while the
  // change that loads the splash is still running.
  return Engine::Scenes::Find(SplashScene);
}

bool LoadingScene::IsHomebaseLoaded() const {
  return Engine::Scenes::Find(HomebaseScene);
}

bool LoadingScene::IsEnterCharacterNameSceneLoaded() const {
  return Engine::Scenes::Find(EnterCharacterNameScene);
}

}  // namespace Game
