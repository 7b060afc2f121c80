#pragma once

#include "engine/scene/component.h"

namespace Game {

// Lets a tester choose the gym's ground by its switches. With none set it is the gym's own.
class GymGameplayManager final : public Engine::Component {
 public:
  bool useForestShell = false, useTundraShell = false, useMyGround = false;
  Engine::Ref<Engine::GameObject> forestShell, tundraShell;
  Engine::Ref<Engine::GameObject> OwnGround;  // makes way for a shell; may be none

  void SetGymShell(Engine::GameObject& shellToEnable, Engine::GameObject& shellToDisable, bool disableBoth) const;

 private:
  enum class Ground { Own, Forest, Tundra };

  void OnFrame() override;

  Ground groundChoice_ = Ground::Own;
};

}  // namespace Game
