#pragma once

#include "engine/base/date.h"
#include "engine/scene/component.h"

namespace Game {

// Sends the player back to the splash screen, where the game connects anew: when the backend has been away for too long
// or takes this version no more, and after a long pause.
class ReturnToSplash : public Engine::Component {
 private:
  void OnFrame() override;
  void OnPaused(bool paused) override;

  Engine::DateTime pauseTime_ = Engine::DeviceClock::Utc();
};

}  // namespace Game
