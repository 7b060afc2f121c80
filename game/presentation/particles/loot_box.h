#pragma once

#include <optional>

#include "engine/base/curve.h"
#include "engine/render/particles/particle_system.h"

namespace Game {

// The pointer's primary button makes the idle effect swell and burst; the secondary one brings it back.
// Waiting: for screen designers.
class LootBox final : public Engine::Component {
 public:
  Engine::Ref<Engine::ParticleSystem> Idle, Opening, Casting;
  Engine::Curve SizeCurve;
  float TimeMultiplier = 1;

 private:
  void OnFrame() override;

  std::optional<double> startTime_;  // while it swells
};

}  // namespace Game
