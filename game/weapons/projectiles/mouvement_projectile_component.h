#pragma once

#include "engine/scene/game_object.h"

namespace Game {

// Carries its object along an arc, whose top lies one metre above the straight line.
class MouvementProjectileComponent : public Engine::Component {
 public:
  bool DestroyAtStop = true;
  bool DisableAtStop = true;
  Engine::Event<> OnEndMovement;

  void move(Engine::Vector3 startPos, Engine::Vector3 endPos, float timeMove);
  void stop();

 private:
  void OnFrame() override;

  Engine::Vector3 startPosition_{0, 0, 0};
  Engine::Vector3 directionProjectile_{0, 0, 0};  // the whole way
  float timeMovement_ = 0;
  float time_ = 0;
  bool isMoving_ = false;
};

}  // namespace Game
