#pragma once

#include "engine/base/handle.h"

namespace Game {

class IBuildingVisuals;

// What the screens do when the profile has changed a building.
class IBuildingScreens : public virtual Engine::Referable {
 public:
  virtual void ShowBuildingRevealed(IBuildingVisuals& /*buildingObject*/) {}
  virtual void CloseRecoveryMenu() {}  // pops the top menu, if that one is open
};

// Those of the UI. Until there is one, nothing happens.
IBuildingScreens& BuildingScreens();

}  // namespace Game
