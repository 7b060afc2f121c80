#pragma once

#include <string>

#include "engine/scene/component.h"
#include "game/loading/scene_changer.h"

namespace Game {

// A component takes part in the set-up of its scene through one of these, or both.
class IRequiresPostSceneLoadedInitialize : public virtual Engine::Referable {
 public:
  virtual Engine::Task<> PostSceneLoadedInitialize(LoadingOptions loadingOptions) = 0;  // its own scene is there
};
class IRequiresPostAllScenesLoadedInitialize : public virtual Engine::Referable {
 public:
  virtual Engine::Task<> PostAllScenesLoadedInitialize(LoadingOptions loadingOptions) = 0;  // all of the change are
};

// Sets its scene up, behind the loading screen. In each of the two steps its own part comes first, then the components
// of the scene that ask for it, one after the other.
class LoaderManager : public Engine::Component {
 public:
  Engine::Task<> PostSceneLoadedInitialize(LoadingOptions loadingOptions);
  Engine::Task<> PostAllScenesLoadedInitialize(LoadingOptions loadingOptions);

 protected:
  LoaderManager() = default;

  void OnStarted() override;
  virtual void LoadingScene_OnSceneLoadedEvent() {}  // the change is over, and the player sees the scene
  virtual Engine::Task<> OnPostSceneLoadedInitialize(LoadingOptions) { co_return; }
  virtual Engine::Task<> OnAllScenesLoadedInitialize(LoadingOptions) { co_return; }
  virtual void OnAllLoaded() {}  // each loader calls it itself, when its scene counts as ready

 private:
  std::vector<Engine::Ref<Engine::GameObject>> Roots() const;
};

}  // namespace Game
