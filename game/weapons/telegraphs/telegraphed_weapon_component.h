#pragma once

#include "game/weapons/telegraphs/predictable_weapon_component.h"

namespace Engine {
class ParticleSystem;
}

namespace Game {

class DamagingColliderComponent;
class MouvementProjectileComponent;
class TelegraphedAreaComponent;

// Marks the ground, and strikes whoever still stands there when the mark has run out.
class TelegraphedWeaponComponent : public PredictableWeaponComponent {
 public:
  Engine::Ref<TelegraphedAreaComponent> TelegraphedArea;
  Engine::Ref<DamagingColliderComponent> damagingCollider;
  Engine::Ref<Engine::ParticleSystem> VFX;  // of the blow; may be none
  float VFXDuration = 0;                    // 0 leaves it as it is
  float VFXActivationDeltaTime = 0;         // between the end of the mark and the blow

  Engine::Ref<MouvementProjectileComponent> projectile;  // that falls on the mark; may be none
  Engine::Ref<Engine::GameObject> projectileStartTransform;
  float ProjectileLaunchTime = 0;
  float ProjectileHitTime = 2;  // of its flight

  Engine::Event<TelegraphedWeaponComponent&> OnActivateTelegraph, OnActivateDamage;

  void StatsChanged() override;
  bool CanMove() const override { return false; }
  bool CanRotate() const override { return false; }
  bool IsEffective(const ITargetable* target) const override;  // it stands in the zone
  void Stop() override;

 protected:
  void OnCreated() override;
  void HitTriggered() override {}  // the zone makes the damage
  void PredictableWeaponComponent_OnAttackEnd(WeaponComponent& sender) override;
  virtual void TelegraphedArea_OnStop() {}
  virtual void ActivateTelegraphedAttack();
  virtual void DeactivateVFXAndDamage();
  void After(float seconds, std::function<void()> step);  // unless the attack is stopped, or another begins

 private:
  void TelegraphedWeaponComponent_OnStart();
  void LaunchProjectile();
  void HideProjectile();
  void ActivateVFXAndDamage();
  void PlayBlow();
  void OnZoneStopped();
};

}  // namespace Game
