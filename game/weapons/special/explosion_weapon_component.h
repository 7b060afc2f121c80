#pragma once

#include "game/weapons/behaviours/weapon_component.h"

namespace Game {

// Blows its holder up, once. His target takes the damage; the blast hurts the enemies around, and takes him away.
class ExplosionWeaponComponent : public WeaponComponent {
 public:
  std::string ExplosionKey;

  bool WeaponTriggered(Callback onCompleted) override;

 private:
  Engine::Task<> Explode();

  bool wasTriggered_ = false;
};

}  // namespace Game
