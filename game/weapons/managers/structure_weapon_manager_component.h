#pragma once

#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game {

// The weapons of a tower, which stand on its weapon spot. Those that are added later never wear out.
class StructureWeaponManagerComponent : public EntityWeaponManagerComponent {
 public:
  Engine::Task<> LoadWeapons() override;
  AddedWeapon AddEquippable(WeaponItem equipableInstance) override;
};

}  // namespace Game
