#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/async/task.h"
#include "engine/base/enumeration.h"
#include "engine/base/event.h"

namespace Game {

GAME_ENUM(LoadingSceneResult, ContinueLoading, AbortLoading)

struct LoadingOptions {
  // Of a player who joins others. The change awaits it between its unloads and its loads, and ends when it says so.
  std::function<Engine::Task<LoadingSceneResult>()> DeferredNetworkInitialization = {};
};

// How the profile and the backend client send the player elsewhere.
class ISceneChanger : public virtual Engine::Referable {
 public:
  virtual bool IsLoading() const { return false; }  // a change is under way
  virtual bool IsInSplashScreen() const { return true; }
  virtual bool IsHomebaseLoaded() const { return false; }

  // While another change runs these are refused, unless they are forced and that one leads elsewhere.
  virtual Engine::Task<bool> LoadSplash(bool force);
  virtual Engine::Task<bool> LoadHomeBase(bool force);
  virtual Engine::Task<LoadingSceneResult> LoadActionTask(LoadingOptions options, std::string sceneName);

  Engine::Event<const std::vector<std::string>&> OnAllScenesUnloadedEvent;  // in each change, with those that went
  Engine::Event<> OnSceneLoadedEvent;  // at the end of the next change that succeeds; its listeners are dropped then
};

// That of the game. Without one, the player never leaves the splash screen.
ISceneChanger& SceneChanger();

}  // namespace Game
