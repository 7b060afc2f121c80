#pragma once

#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game {

class CharacterAnimatorComponent;
class CharacterComponent;

// The weapons of a living character: they lie in its hand, and its animator knows which one is there.
class CharacterWeaponManagerComponent : public EntityWeaponManagerComponent {
 public:
  Engine::Task<> LoadWeapons() override;
  bool IsChangingAiming() const override;
  bool EquipWeapon(WeaponComponent* weapon) override;
  bool EquipTool(WeaponComponent* tool) override;
  using EntityWeaponManagerComponent::EquipTool;

 protected:
  CharacterWeaponManagerComponent() = default;

 private:
  void Initialize();
  CharacterAnimatorComponent* Animator() const;

  Engine::Ref<CharacterComponent> characterComponent_;
};

// Of an ally that the computer controls. Its weapons never wear out.
class AIWeaponManagerComponent : public CharacterWeaponManagerComponent {
 public:
  AddedWeapon AddEquippable(WeaponItem equipableInstance) override;
};

// Of an enemy. Not even the weapons of its template wear out.
class EnemyWeaponManagerComponent : public CharacterWeaponManagerComponent {
 public:
  AddedWeapon AddEquippable(WeaponItem equipableInstance) override;
  WeaponItem CreateWeaponInstance(const WeaponComponent& weaponComponent) override;
};

}  // namespace Game
