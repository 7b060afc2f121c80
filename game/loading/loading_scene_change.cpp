// The one routine behind all changes of scene.
#include "engine/scene/scene.h"
#include "game/core/events/scene_event_dispatcher.h"
#include "game/core/log/slog.h"
#include "game/loading/asset_loader.h"
#include "game/loading/loader_manager.h"
#include "game/loading/loading_scene.h"
#include "game/loading/ui_loading_screen.h"

namespace Game {

static constexpr float coverSeconds = 0.5f, uncoverSeconds = 1;

// A forced change overtakes the one that runs, which ends at its next step, without events. What that one had loaded
// goes with the unloads of the forced one, which may have been called from inside it and so can't wait.
Engine::Task<bool> LoadingScene::ChangeSceneTask(Change change) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this, {change.ToLoad, change.ToUnload});
  // The number tells a change whether it is still the latest: change 4 that wakes from an await
  // and finds latestChange_ at 5 has been overtaken.
  change.Number = ++latestChange_;
  state_ = State::Changing;
  currentLoadingScene_ = change.ToLoad.front();
  try {
    if (loadingScreen) co_await loadingScreen->FadeInTask(coverSeconds);
    GiveWayIfOvertaken(change.Number);
    if (!co_await InternalChangeSceneTask(change)) {
      // InternalChangeSceneTask checks the number right before it returns false, so this is still
      // the latest change and may set the shared state.
      Strand();
      co_return false;
    }
    if (loadingScreen) co_await loadingScreen->FadeOutTask(uncoverSeconds);
    GiveWayIfOvertaken(change.Number);
    // Comes after the fade-out, so unforced requests are refused until the screen is clear again.
    Arrive();
    co_return true;
  } catch (...) {
    // Whatever an overtaken change throws is dropped, because state_ and the loading screen now
    // belong to the newer one.
    if (change.Number != latestChange_) co_return false;
    Strand();
    throw;
  }
}

void LoadingScene::GiveWayIfOvertaken(int changeNumber) const {
  // Needed after an await and before shared state is touched, as a forced change may have begun in
  // the meantime.
  if (changeNumber != latestChange_) throw Engine::OperationCanceled();
}

// False when the network's part has aborted it.
Engine::Task<bool> LoadingScene::InternalChangeSceneTask(Change change) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this, {change.ToLoad, change.ToUnload});
  Event::SceneEventDispatcher::RaiseStartLoadingScene(Engine::Scenes::Active().Name());
  if (!unfinishedScenes_.empty()) {
    // This change may have been started from inside a loader of one of these scenes, so a frame
    // passes before they are unloaded.
    co_await Engine::NextFrame{};
    GiveWayIfOvertaken(change.Number);
    for (const std::string& leftOver : std::exchange(unfinishedScenes_, {})) UnloadScene(leftOver);
  }
  co_await ClearAway(change.ToUnload, change.Number);

  // Runs between the unloads and the loads, so an abort here leaves the listed old scenes gone and
  // the new ones not yet loaded.
  if (change.Options.DeferredNetworkInitialization) {
    const LoadingSceneResult result = co_await change.Options.DeferredNetworkInitialization();
    GiveWayIfOvertaken(change.Number);
    if (result == LoadingSceneResult::AbortLoading) co_return false;
    co_await Engine::NextFrame{};
  }

  // With {"", "UI"} only UI is loaded, and it becomes the front name that is made active below.
  std::erase_if(change.ToLoad, [](const std::string& name) { return Engine::Trim(name).empty(); });
  Loaders loaders;
  for (const std::string& name : change.ToLoad) {
    const Loaders ofScene = co_await LoadSceneAdditiveTask(change, name);
    loaders.insert(loaders.end(), ofScene.begin(), ofScene.end());
  }
  // A second pass, begun only when all scenes of the change are loaded and have had their own
  // set-up. A loader may be gone by now.
  for (const Engine::Ref<LoaderManager>& loader : loaders) {
    if (!loader) continue;
    Engine::Scenes::SetActive(loader->Object().Scene());
    co_await loader->PostAllScenesLoadedInitialize(change.Options);
    GiveWayIfOvertaken(change.Number);
  }
  // The loop leaves the last loader's scene active; the change ends with its first one, Homebase
  // and not BaseDefense for example.
  Engine::Scenes::SetActive(*loadedScenes_[change.ToLoad.front()]);
  co_return true;
}

static std::vector<Engine::Ref<LoaderManager>> LoadersOf(const Engine::Scene& scene) {
  std::vector<Engine::Ref<LoaderManager>> loaders;
  for (const auto& root : scene.Roots()) {
    for (LoaderManager* loader : root->GetAllBelow<LoaderManager>()) loaders.emplace_back(loader);
  }
  return loaders;
}

Engine::Task<LoadingScene::Loaders> LoadingScene::LoadSceneAdditiveTask(Change change, std::string sceneName) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this, {sceneName});
  co_await Engine::NextFrame{};
  GiveWayIfOvertaken(change.Number);
  // loadedScenes_ holds one scene per name, so an earlier copy has to go first.
  UnloadScene(sceneName);
  const Engine::Ref<Engine::Scene> before = Engine::Scenes::Active();
  const Engine::Ref<Engine::Scene> scene = Engine::Scenes::Load(sceneName);
  loadedScenes_[sceneName] = scene;
  // Entered before the set-up is awaited, so that if it fails or is overtaken the next change
  // finds this scene to unload.
  unfinishedScenes_.push_back(sceneName);

  Engine::Scenes::SetActive(*scene);
  for (const Engine::Ref<LoaderManager>& loader : LoadersOf(*scene)) {
    GiveWayIfOvertaken(change.Number);
    if (loader) co_await loader->PostSceneLoadedInitialize(change.Options);
  }
  GiveWayIfOvertaken(change.Number);
  if (before) Engine::Scenes::SetActive(*before);
  // Searched again, because the set-up may have added or removed loaders.
  co_return LoadersOf(*scene);
}

Engine::Task<> LoadingScene::UnloadScenes(SceneNames scenesToUnload) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this, {scenesToUnload});
  if (loadingScreen) co_await loadingScreen->FadeInTask(coverSeconds);
  // This takes no number of its own: a change that starts during these unloads makes it throw
  // OperationCanceled to the caller.
  co_await ClearAway(std::move(scenesToUnload), latestChange_);
}

Engine::Task<> LoadingScene::ClearAway(SceneNames scenesToUnload, int changeNumber) {
  for (const std::string& name : scenesToUnload) {
    if (!loadedScenes_.contains(name)) continue;
    co_await Engine::NextFrame{};
    GiveWayIfOvertaken(changeNumber);
    UnloadScene(name);
  }
  // Follows the unloads, so that the scenes just cleared no longer need what is released. It also
  // runs for an empty list, as with LoadUI.
  AssetLoader::ReleaseAllAssets();
  // Listeners get the whole list as it was asked for, including names that were skipped.
  OnAllScenesUnloadedEvent.Raise(scenesToUnload);
}

// Only what was loaded here.
void LoadingScene::UnloadScene(const std::string& sceneName) {
  // Takes the entry out even if its scene is already gone; a name that isn't in the map changes
  // nothing.
  const auto entry = loadedScenes_.extract(sceneName);
  if (!entry || !entry.mapped()) return;
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this, {sceneName});
  Engine::Scene& scene = *entry.mapped();
  // The scene this component lives in takes over, so that the active scene is not the one being
  // unloaded.
  if (&Engine::Scenes::Active() == &scene) Engine::Scenes::SetActive(Object().Scene());
  Engine::Scenes::Unload(scene);
}

// The listeners run while the change still counts as running.
void LoadingScene::Arrive() {
  const int changeNumber = latestChange_;
  // Emptied before the listeners run, so that a change forced by one of them doesn't treat the
  // arrived scenes as leftovers.
  unfinishedScenes_.clear();
  Event::SceneEventDispatcher::RaiseSceneLoaded(Engine::Scenes::Active().Name());
  OnSceneLoadedEvent.Raise();
  OnSceneLoadedEvent.Clear();
  // A listener may have forced a new change, and then state_ must stay Changing for that one.
  if (changeNumber == latestChange_) state_ = State::Resting;
}

void LoadingScene::Strand() {
  state_ = State::Stranded;
  if (loadingScreen) loadingScreen->ShowFailure();
}

}  // namespace Game
