#pragma once

#include <memory>

#include "engine/base/handle.h"

namespace Game {

class HomebaseItemInstance;

// What the screens do when the profile or the base has changed a building.
class IBuildingScreens : public virtual Engine::Referable {
 public:
  virtual void ShowBuildingRevealed(const std::shared_ptr<HomebaseItemInstance>&) {}  // it has an object in the scene
  virtual void ShowBuildingCreated(const std::shared_ptr<HomebaseItemInstance>&) {}   // it has got an object
  virtual void ShowBuildingUpgradeStarted(const std::shared_ptr<HomebaseItemInstance>&) {}
  virtual void ShowMetaHUD(bool) {}
  virtual void CloseRecoveryMenu() {}  // pops the top menu, if that one is open
};

// Those of the UI. Without one, nothing happens.
IBuildingScreens& BuildingScreens();

}  // namespace Game
