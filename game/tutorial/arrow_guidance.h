#pragma once

#include "engine/scene/game_object.h"

namespace Game {

// Keeps its object level and turned to the target, and goes when that does.
class ArrowGuidance final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> currTarget;

 private:
  void OnLateFrame() override;
};

}  // namespace Game
