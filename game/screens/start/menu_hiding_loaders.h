#pragma once

#include "game/loading/loader_manager.h"

namespace Game {

// For a scene with a screen of its own: the hub's menus are hidden for as long as it is loaded.
class FactionSelectLoaderManager : public LoaderManager {
 protected:
  void OnStarted() override;
  void OnDestroyed() override;
};

// The same, and once more when the change is over: the hub may have come after it.
class EnterCharacterNameLoaderManager : public FactionSelectLoaderManager {
 protected:
  void LoadingScene_OnSceneLoadedEvent() override;
};

}  // namespace Game
