#pragma once

#include "app/script/hand.h"
#include "engine/scene/game_object.h"
#include "game/hud/input/joystick.h"

namespace App {

// Steers the player's character with the stick on the screen, round what stands in the way. He runs where no enemy
// would hear it. The stick stays held from one step to the next.
class Walker {
 public:
  explicit Walker(Hand& hand) : hand_(hand) {}
  Walker(const Walker&) = delete;

  // Throws std::runtime_error when it doesn't get there.
  void WalkTo(Engine::Ref<Engine::GameObject> goal, Patience patience);

  void StepTowards(Engine::Vector3 goal);  // for a moment; he stands still when he is as near as he gets
  void Stop();

 private:
  bool SwaysAt(Engine::Vector3 here);
  Engine::Vector3 BesideGoal(Engine::Vector3 here, Engine::Vector3 goal);
  void Steer(Engine::Vector3 way, const Engine::Rect& ring);
  void SetRunning(bool runs);

  Hand& hand_;
  Engine::Ref<Game::Joystick> stick_;
  bool holdsStick_ = false, runs_ = false;
  Engine::Vector3 lastProgress_{0, 0, 0};
  int blockedSteps_ = 0, stepsAside_ = 0;  // the first since then
  size_t veer_ = 0;
  Engine::Vector3 lookedBackAt_{0, 0, 0};
  int stepsSinceLookBack_ = 0;
  Engine::Vector3 goal_{0, 0, 0}, aside_{0, 0, 0};  // the last one, and how far from it he tries to get
  int standingSteps_ = 0;
  size_t side_ = 0;
};

}  // namespace App
