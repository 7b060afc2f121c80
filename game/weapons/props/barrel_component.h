#pragma once

#include "engine/scene/game_object.h"

namespace Game {

class BreakableComponent;

// Lets the breakable on its object explode when it breaks, once.
class BarrelComponent : public Engine::Component {
 public:
  Engine::Task<> AOETriggered();  // the player's target is hurt too, however far away

 private:
  void OnStarted() override;
  void OnFrame() override;

  Engine::Ref<BreakableComponent> breakable_;
  bool setOff_ = false;
};

}  // namespace Game
