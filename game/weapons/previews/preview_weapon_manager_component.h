#pragma once

#include "game/core/owned_things.h"
#include "game/weapons/managers/weapon_manager_base_component.h"

namespace Engine {
class Animator;
}

namespace Game {

// The weapon in the hand of the figure that menus show: one at a time. It follows what the player equips.
class PreviewWeaponManagerComponent : public WeaponManagerBaseComponent {
 public:
  Engine::Ref<Engine::Animator> animator;  // is told the pose; may be none

  void Initialize();
  void SetEquipedWeap(const Items& equippedWeapons);  // shows the last of them
  void ClearEquiped();
  void OnEquip(Item weaponInstance);
  void OnUnequip(Item weaponInstance);

 private:
  void OnStarted() override { Initialize(); }
  Engine::Task<> Show(WeaponItem item);

  WeaponItem wanted_;  // in the hand, or on its way there
  bool isInitialized_ = false;
};

}  // namespace Game
