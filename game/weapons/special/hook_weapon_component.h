#pragma once

#include "game/weapons/behaviours/weapon_component.h"

namespace Game {

// Its hit jerks a character to its holder.
class HookWeaponComponent : public WeaponComponent {
 public:
  float hookedCharacterEndDistance = 2;

 private:
  void HitTriggered() override;
};

}  // namespace Game
