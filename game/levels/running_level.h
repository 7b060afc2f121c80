#pragma once

#include <functional>

#include "engine/scene/component.h"

namespace Game {

// What the UI hub needs of the controller of an action level. It looks for one in the loaded scenes.
class IRunningLevel : public virtual Engine::Referable {
 public:
  virtual void RegisterForGameReadyEvent(std::function<void()> onReady) = 0;  // runs at once when the level is ready
  virtual void ClearTargetPlayer() = 0;

  Engine::Event<Engine::Component&> ChestOpened, TradePostOpened;
  Engine::Event<float> ScreenFadeInRequested, ScreenFadeOutRequested;  // within so many seconds
};

}  // namespace Game
