#pragma once

#include <vector>

#include "game/data/enumerations/target_class.h"
#include "game/weapons/zones/damage_inflictor.h"

namespace Game {

class GameplayWeaponStatsComponent;

// A trigger that knows who stands in it. While it is switched on it hurts them: when it is switched on or they walk in,
// and then step by step.
class DamagingColliderComponent : public Engine::Component, public IDamageInflictor {
 public:
  std::vector<TargetClass> targetedClasses;
  bool activeAtStart = false;
  float Damage = 5;
  float Duration = 2;        // until it switches itself off; 0 is never
  float DamagePerStep = 0;   // 0 is no steps
  float DamageStepTime = 0;  // 0 is every frame
  int maxTargets = 0;        // 0 is any number

  Engine::Event<HealthComponent&> OnFirstDamage;  // just before it
  Engine::Event<> OnStopDamage;

  void ToggleActivation(bool toggle, float duration = -1);  // one above 0 is the new Duration
  void TakeNumbersOf(const GameplayWeaponStatsComponent& weapon);
  bool IsDamaging() const { return isDamaging_; }
  bool HasDamageOverTime() const { return DamagePerStep > 0; }
  TargetClass TargetedClasses() const;
  bool IsTargetInCollider(const ITargetable* target) const;

 private:
  struct CollidingHealth {
    Engine::Ref<HealthComponent> healthComponent;
    float TimeElapsed = 0;  // since it was last hurt
  };

  void OnStarted() override;
  void OnFrame() override;
  void OnDisabled() override;
  void OnContactBegan(const Engine::Contact& contact) override;
  void OnContactEnded(const Engine::Contact& contact) override;
  void OnHealthChanged(HealthComponent& health, const HealthChangedEventArgs& change);

  CollidingHealth* Find(const HealthComponent* health);
  void Remove(HealthComponent& health);
  void DealFirstDamage(HealthComponent& health);
  void DealDamage(HealthComponent& health, float amount);

  std::vector<CollidingHealth> collidingHealths_;
  bool isDamaging_ = false;
  bool wasToggled_ = false;
};

// Shows hidden objects whenever the source of damage beside it has hurt somebody.
class OnDamageSpawnerComponent : public Engine::Component {
 public:
  std::vector<Engine::Ref<Engine::GameObject>> objectsToSpawn;

 private:
  void OnCreated() override;
  void Reveal(HealthComponent&, const Damage&);
};

}  // namespace Game
