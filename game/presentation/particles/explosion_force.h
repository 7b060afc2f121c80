#pragma once

#include <memory>

#include "engine/scene/scene.h"

namespace Game {

// In its first frame it blows the rigid bodies around a centre away; a moment later it deactivates its object.
class ExplosionForce final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> explosionCenter;  // without one, its own object
  float explosionRadius = 0;
  float explosionForce = 0;
  std::shared_ptr<const Engine::Template> exploParticle;

 private:
  void OnStarted() override { (void)StartRoutine(Explode()); }
  Engine::Routine Explode();
};

}  // namespace Game
