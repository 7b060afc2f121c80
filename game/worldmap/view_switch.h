#pragma once

#include "engine/async/task.h"
#include "engine/base/event.h"
#include "game/profile/map/map_enumerations.h"

namespace Game {

// What the world map needs of the scene that shows either it or the base. It looks for one in the loaded scenes.
class IViewSwitch : public virtual Engine::Referable {
 public:
  Engine::Event<CameraViewMode> CameraViewChanged;  // the profile has recorded the view

  virtual bool IsHomebase() const = 0;  // the base is shown, or about to be
  // Without switching the camera it sends the avatar home, whose arrival asks again.
  virtual Engine::Task<> SwitchToHomebase(bool switchCamera) = 0;
};

}  // namespace Game
