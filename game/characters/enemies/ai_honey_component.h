#pragma once

#include "game/characters/enemies/ai_base_enemy_component.h"

namespace Game {

class HealthComponent;
class TargetedTelegraphedWeaponComponent;
struct HealthChangedEventArgs;

// Drives an enemy that stays where it is and sends one swarm after its target. A hit scatters the swarm, and another
// follows.
class AIHoneyComponent : public AIBaseEnemyComponent {
 private:
  void OnCreated() override;
  void EnemyAction() override;
  void OnStartAggro() override;
  void DoAttack() override;
  void Health_HealthChangedEvent(HealthComponent&, const HealthChangedEventArgs&);
  Engine::Routine NextAttackCoroutine();
  TargetedTelegraphedWeaponComponent* Swarm() const;

  bool canShootBees_ = true;
};

}  // namespace Game
