#pragma once

#include "game/characters/enemies/ai_base_enemy_component.h"

namespace Game {

// Backs off between its shots when its target has come too near.
class AIKitingEnemyComponent : public AIBaseEnemyComponent {
 public:
  float MostFleeSeconds = 1.5f;  // then it turns and shoots, however near he is

 private:
  void Engage() override;
  void OnStartAttack() { hasShot_ = true; }
  void OnCreated() override;

  bool hasShot_ = false;
  double fleesUntil_ = 0;
};

}  // namespace Game
