#pragma once

#include "engine/async/task.h"
#include "engine/base/handle.h"

namespace Game {

// How the profile and the backend client send the player elsewhere.
class ISceneChanger : public virtual Engine::Referable {
 public:
  virtual bool IsLoading() const { return false; }  // a change is under way
  virtual bool IsInSplashScreen() const { return true; }
  virtual bool IsHomebaseLoaded() const { return false; }

  // While another change runs these are refused, unless they are forced and that one leads elsewhere.
  virtual Engine::Task<> LoadSplash(bool force);
  virtual Engine::Task<bool> LoadHomeBase(bool force);
};

// That of the game. Without one, the player never leaves the splash screen.
ISceneChanger& SceneChanger();

}  // namespace Game
