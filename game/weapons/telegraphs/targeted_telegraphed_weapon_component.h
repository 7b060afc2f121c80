#pragma once

#include "game/weapons/telegraphs/telegraphed_weapon_component.h"

namespace Engine {
class SphereCollider;
}

namespace Game {

// Its mark leaps to the feet of the target, and may creep after him.
class TargetedTelegraphedWeaponComponent : public TelegraphedWeaponComponent {
 public:
  bool FollowTarget = true;
  bool StopWhenHit = true;  // it follows only as long as the mark shows

  // With alternateActive, the sphere is as wide as the weapon's range between attacks, and has aoeRadius under the
  // mark.
  bool alternateActive = false;
  Engine::Ref<Engine::SphereCollider> sphereCollider;
  float aoeRadius = 3;
  float attackEndDelay = 1;  // after the attack's duration, until it comes back to its holder

  Engine::Ref<ITargetable> target;

  void StatsChanged() override;
  void Stop() override;

 private:
  void OnLateFrame() override;
  void ActivateTelegraphedAttack() override;
  void TelegraphedArea_OnStop() override;
  void DeactivateVFXAndDamage() override;
  bool Alternates() const;
  void ReturnToHolder();

  bool followTarget_ = false;
};

}  // namespace Game
