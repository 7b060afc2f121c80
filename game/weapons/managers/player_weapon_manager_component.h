#pragma once

#include "game/weapons/managers/character_weapon_manager_component.h"

namespace Game {

// The weapons of a player's character, here or as another player's copy: bare hands first, then what his inventories
// hold. The lists follow every change of those.
class PlayerWeaponManagerComponent : public CharacterWeaponManagerComponent {
 public:
  using EntityWeaponManagerComponent::CreatePunch;
  void OnPlayerEquipWeapon(const IInventoryItem* weaponInstance);
  void OnPlayerUnequipWeapon();

 private:
  Engine::Task<> InitializeWeapons() override;
  void SetBackpackInventory(std::shared_ptr<CategoryInventory> inventory);
  Engine::Task<> LoadFromBackpack(std::optional<Engine::Task<>> earlierLoad);
  void TakeFirstWeapon();
  void OnWeaponInsertInBackpack(Item item, std::shared_ptr<InventoryBase> inventory);

  std::shared_ptr<CategoryInventory> weaponBackpackInventory_;  // carried, but not equipped
  WeaponItem punch_;
  std::optional<Engine::Task<>> lastLoad_;
};

}  // namespace Game
