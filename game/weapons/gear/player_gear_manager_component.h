#pragma once

#include "game/weapons/gear/character_gear_manager_component.h"

namespace Game {

// On the main character it wears what the profile wears, and puts on gear that is found while its slot is free.
class PlayerGearManagerComponent : public CharacterGearManagerComponent {
 private:
  Engine::Task<> InitializeInventory() override;
  void EquipGear(Item item);
  void UnEquipGear(Item item);
  void OnGearInsertInBackpack(Item item, std::shared_ptr<InventoryBase> previousInventory);
};

}  // namespace Game
