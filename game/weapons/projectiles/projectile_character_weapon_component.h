#pragma once

#include <limits>

#include "game/weapons/behaviours/weapon_component.h"

namespace Game {

// A weapon that a character throws at his target, where it bursts. It plays its own animation.
class ProjectileCharacterWeaponComponent : public WeaponComponent {
 public:
  std::string ProjectileKey;  // of a template with a MouvementProjectileComponent
  std::string ExplosionKey;
  float timer = 0.3f;                          // seconds in the hand
  Engine::Ref<Engine::GameObject> Projectile;  // without a key, this one is thrown

  bool WeaponTriggered(Callback onCompleted) override;
  bool SpawnCooldownOver() const { return lastSpawnTimeElapsed_ >= 2; }

 private:
  void OnLateFrame() override;
  void OnDisabled() override { DropThrow(); }
  Engine::Task<> SpawnProjectile();
  Engine::Vector3 HandPosition() const;
  void Throw();
  void DropThrow();
  Engine::Task<> Land(Engine::Ref<Engine::GameObject> projectile);

  bool stillInHand_ = false;
  float currentTime_ = 0;
  float lastSpawnTimeElapsed_ = std::numeric_limits<float>::infinity();
};

}  // namespace Game
