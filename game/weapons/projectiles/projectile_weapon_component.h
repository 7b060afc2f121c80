#pragma once

#include "game/weapons/behaviours/weapon_component.h"

namespace Engine {
class ParticleSystem;
}

namespace Game {

class DamagingColliderComponent;

// Leaves its holder when the attack ends, and creeps after the target until the holder dies.
class ProjectileWeaponComponent : public WeaponComponent {
 public:
  Engine::Ref<DamagingColliderComponent> damagingCollider;
  float FollowSpeed = 0;  // unless its item has one
  Engine::Ref<Engine::ParticleSystem> VFX;
  Engine::Ref<Engine::GameObject> effect;  // shown while it flies

  using WeaponComponent::Init;
  void Init(EntityWeaponManagerComponent& weaponManagerComponent, WeaponItem weaponInstance) override;
  void StatsChanged() override;
  bool IsReady() const override { return !isFlying_ && WeaponComponent::IsReady(); }
  void StopProjectile();

 private:
  void OnCreated() override;
  void OnLateFrame() override;
  void HitTriggered() override {}  // the zone makes the damage
  void Launch(WeaponComponent&);
  void ShowFlight(bool isFlying);

  Engine::Ref<ITargetable> target_;
  Engine::Ref<Engine::GameObject> previousParent_;
  bool isFlying_ = false;
};

}  // namespace Game
