#pragma once

#include <memory>

#include "engine/scene/scene.h"

namespace Game {

// Lets the rigid body of its object fly ahead, and stick where it hits. It lasts five seconds at most.
// Waiting: for level designers.
class FlareGunProjectile final : public Engine::Component {
 public:
  float Speed = 15;
  float HitOffset = 0;  // it stops so far from what it hit, towards the emitter
  float LifeTimeAfterCollision = 0;
  bool AttachToCollider = false;
  std::shared_ptr<const Engine::Template> FlashFx, HitFx;
  Engine::Vector3 EmitterPosition{0, 0, 0};

 private:
  void OnStarted() override;
  void OnPhysicsStep() override;
  void OnContactBegan(const Engine::Contact& contact) override;

  bool canMove_ = true;
};

}  // namespace Game
