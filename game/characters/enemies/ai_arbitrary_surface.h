#pragma once

#include "engine/navigation/globe/path_follower.h"
#include "engine/scene/layer_mask.h"

namespace Game {

// Follows paths over uneven ground, and keeps track of how the ground under it is tilted.
// Waiting: for level designers.
class AIArbitrarySurface : public Engine::PathFollower {
 public:
  Engine::LayerMask groundMask = Engine::allLayers;

  Engine::Vector3 interpolatedUp() const { return interpolatedUp_; }

 private:
  void OnFrame() override;

  Engine::Vector3 interpolatedUp_ = Engine::up;
};

}  // namespace Game
