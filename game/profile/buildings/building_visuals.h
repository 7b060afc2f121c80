#pragma once

#include "engine/base/handle.h"

namespace Game {

// How a building's object in the scene shows what the building is doing.
class IBuildingVisuals : public virtual Engine::Referable {
 public:
  virtual void StartBuildingInActionVFX() {}  // it is at work
  virtual void PlayReadyVFX() {}              // something is finished
  virtual void PlayRevealInUseVFX() {}        // it stands idle
};

}  // namespace Game
