// The loaders of the game's scenes. Those that need the UI hub stand in game/screens/start.
#pragma once

#include "game/loading/scene_parts.h"

namespace Game {

class StartFSMManually;

// A loader whose scene is ready when the graphs of all loaded scenes have completed.
class GraphsLoaderManager : public LoaderManager {
 protected:
  void StartFSM();

 private:
  void OnFSMCompleted();

  std::vector<Engine::Ref<StartFSMManually>> awaitedGraphs_;
};

// Ready when the level's controller says so.
class ActionLoaderManager : public LoaderManager {
 protected:
  Engine::Task<> OnPostSceneLoadedInitialize(LoadingOptions loadingOptions) override;

 private:
  bool isListening_ = false;
};

// Starts the scenes' graphs when world, buildings and party are there, in whatever order.
class HomebaseLoaderManager : public GraphsLoaderManager {
 protected:
  Engine::Task<> OnPostSceneLoadedInitialize(LoadingOptions loadingOptions) override;

 private:
  void WorldMapLoaded();
  void OnWorldMapLoaded();
  Engine::Task<> LoadCharacters();
  void OnMCInstantiated(CharacterComponent* character);
  void CheckLoadedAssets(bool& arrived);

  bool worldmapLoaded_ = false, buildingLoaded_ = false, mcLoaded_ = false;
};

class BaseDefenseLoaderManager : public LoaderManager {
 public:
  Engine::Ref<IBuildingPlacement> BuildingPlacement;  // may be none

 protected:
  Engine::Task<> OnPostSceneLoadedInitialize(LoadingOptions loadingOptions) override;
};

class UILoaderManager : public GraphsLoaderManager {
 protected:
  Engine::Task<> OnPostSceneLoadedInitialize(LoadingOptions loadingOptions) override;
};

// Ready at once.
class SplashLoaderManager : public LoaderManager {
 protected:
  void OnStarted() override;
};

// Ready at once.
// Waiting: for level designers.
class FTUELevelLoaderManager : public LoaderManager {
 protected:
  void OnStarted() override;
};

// Only runs the steps of its scene's components.
// Waiting: for level designers.
class NetworkActionLoaderManager : public LoaderManager {};

}  // namespace Game
