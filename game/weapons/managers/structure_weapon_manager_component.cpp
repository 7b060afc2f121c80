/*
 * Points the manager at the structure's own weapon spot before the weapons are loaded, and passes
 * each item that is added through Unlimited().
 */
#include "game/weapons/managers/structure_weapon_manager_component.h"

#include "game/characters/structures/non_living_component.h"

namespace Game {

Engine::Task<> StructureWeaponManagerComponent::LoadWeapons() {
  const auto* structure = dynamic_cast<const NonLivingComponent*>(Entity.Get());
  // An entity of another kind loads nothing, and its task is finished at once.
  if (!structure) return Engine::Task<>::Completed();
  weapons = structure->weaponSpot;
  return EntityWeaponManagerComponent::LoadWeapons();
}

StructureWeaponManagerComponent::AddedWeapon StructureWeaponManagerComponent::AddEquippable(
    WeaponItem equipableInstance) {
  return EntityWeaponManagerComponent::AddEquippable(Unlimited(std::move(equipableInstance)));
}

}  // namespace Game
