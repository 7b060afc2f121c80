// The ways in which effects end themselves.
#pragma once

#include "engine/scene/game_object.h"

namespace Game {

// Counts from each time that it is enabled; the earliest end wins.
// Waiting: for level designers.
class TimedDestroy final : public Engine::Component {
 public:
  float destroyTime = 0;

 private:
  void OnEnabled() override { Engine::Destroy(Object(), destroyTime); }
};

// Counts from its first frame.
class SelfDestroyer final : public Engine::Component {
 public:
  float LifeTime = 1;

 private:
  void OnStarted() override { Engine::Destroy(Object(), LifeTime); }
};

// Waits until the particle system of its object, and all below that, have played. Without one it waits for ever.
// Waiting: for level designers.
class FireAndForget final : public Engine::Component {
  void OnFrame() override;
};

}  // namespace Game
