#pragma once

#include "engine/base/handle.h"
#include "game/core/owned_things.h"

namespace Game {

// What the screens do when the profile or the base has changed a building.
class IBuildingScreens : public virtual Engine::Referable {
 public:
  virtual void ShowBuildingRevealed(const Building&) {}  // it has an object in the scene
  virtual void ShowBuildingCreated(const Building&) {}   // it has got an object
  virtual void ShowBuildingUpgradeStarted(const Building&) {}
  virtual void ShowMetaHUD(bool) {}
  virtual void CloseRecoveryMenu() {}  // pops the top menu, if that one is open
};

// Those of the UI. Without one, nothing happens.
IBuildingScreens& BuildingScreens();

}  // namespace Game
