#pragma once

#include <map>

#include "engine/scene/component.h"
#include "game/loading/scene_changer.h"

namespace Engine {
class Scene;
}

namespace Game {

class LoaderManager;
class UILoadingScreen;

// Moves the game between its scenes, one change at a time and behind the loading screen. "Main" stays throughout.
// A change that fails or is aborted leaves IsLoading set, so that only a forced one leads on; see docs/scenes.md.
class LoadingScene : public Engine::Component, public ISceneChanger {
 public:
  using SceneNames = std::vector<std::string>;

  static constexpr char MainScene[] = "Main", SplashScene[] = "Splash", HomebaseScene[] = "Homebase", UIScene[] = "UI",
                        BaseDefenseScene[] = "BaseDefense", WorldScene[] = "World",
                        NetworkTestScene[] = "MultiplayerTest", HomebaseVisitScene[] = "HomebaseVisit",
                        BaseDefenseVisitScene[] = "BaseDefenseVisit", EnterCharacterNameScene[] = "EnterCharacterName";
  static SceneNames Scenes();

  static void AfterSceneLoad();  // the program calls it once: the splash follows the start-up

  Engine::Ref<UILoadingScreen> loadingScreen;  // without one there are no fades

  // False, or AbortLoading, when the change is refused or doesn't arrive.
  Engine::Task<bool> LoadSplash(bool force) override;
  Engine::Task<bool> LoadHomeBase(bool force) override;
  Engine::Task<LoadingSceneResult> LoadActionTask(LoadingOptions loadingOptions, std::string sceneName) override;
  // Likewise, but the error of a failed change reaches the caller.
  Engine::Task<bool> ReloadHomeBase();
  Engine::Task<bool> LoadHomeBaseVisit(LoadingOptions loadingOptions = {});
  Engine::Task<bool> LoadEnterCharacterNameScene();
  Engine::Task<bool> LoadUI();
  Engine::Task<> LoadingPredifineScene(std::string scene);

  // No change: the loading screen stays until the end of the next one.
  Engine::Task<> UnloadScenes(SceneNames scenesToUnload);

  void AddListenerOnSceneLoaded(const std::function<void()>& listener);  // calls it at once
  void RemoveListenerOnSceneLoaded(Engine::Referable& owner) { OnSceneLoadedEvent.Unsubscribe(owner); }

  bool IsLoading() const override { return state_ != State::Resting; }
  bool IsInSplashScreen() const override;
  bool IsHomebaseLoaded() const override;
  bool IsEnterCharacterNameSceneLoaded() const;
  const std::string& CurrentLoadingScene() const { return currentLoadingScene_; }  // of the latest change

 private:
  enum class State { Resting, Changing, Stranded };
  struct Change {
    SceneNames ToLoad, ToUnload;
    LoadingOptions Options{};
    int Number = 0;
  };
  using Loaders = std::vector<Engine::Ref<LoaderManager>>;

  void OnCreated() override;
  void TaskManager_LoadingTaskCompleted();

  bool Refuses(bool force, std::string_view target) const;
  SceneNames AllButMain() const;
  Engine::Task<bool> LeaveForTask(Change change);
  static Engine::Task<bool> LoggingFailure(Engine::Task<bool> change);

  Engine::Task<bool> ChangeSceneTask(Change change);
  Engine::Task<bool> InternalChangeSceneTask(Change change);
  Engine::Task<Loaders> LoadSceneAdditiveTask(Change change, std::string sceneName);
  Engine::Task<> ClearAway(SceneNames scenesToUnload, int changeNumber);
  void UnloadScene(const std::string& sceneName);
  void Arrive();
  void Strand();
  void GiveWayIfOvertaken(int changeNumber) const;

  State state_ = State::Resting;
  int latestChange_ = 0;
  std::string currentLoadingScene_;
  std::string actionScene_;
  std::map<std::string, Engine::Ref<Engine::Scene>> loadedScenes_;
  SceneNames unfinishedScenes_;  // loaded by a change that hasn't arrived
};

LoadingScene* FindSceneLoader();
LoadingScene& SceneLoader();

}  // namespace Game
