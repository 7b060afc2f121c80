/*
 * Ties the main character's worn gear to the profile's equipped inventory. InitializeInventory
 * subscribes to it and to the backpack, whose insertions may send found gear into a free slot. The
 * equipped and unequipped events lead to EquipGear and UnEquipGear, which dress or undress the
 * character. Other characters, or a game without a profile, get the base class's inventory.
 */
#include "game/weapons/gear/player_gear_manager_component.h"

#include "game/characters/character/character_component.h"
#include "game/core/async/more_async.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/kinds/gear_instance.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"

namespace Game {

// The main character puts on what it begins with by itself, once it is prepared.
Engine::Task<> PlayerGearManagerComponent::InitializeInventory() {
  const PlayerProfileComponent* profile = FindProfile();
  if (!character_->IsMainCharacter() || !profile) return CharacterGearManagerComponent::InitializeInventory();
  // When this runs again the same inventory is already followed, and a second subscription would
  // handle its events twice.
  if (gearInventory_ == profile->Inventories.EquippedGears) return Engine::Task<>::Completed();

  gearInventory_ = profile->Inventories.EquippedGears;
  gearInventory_->onItemEquipped.Subscribe<&PlayerGearManagerComponent::EquipGear>(*this);
  gearInventory_->onItemUnequipped.Subscribe<&PlayerGearManagerComponent::UnEquipGear>(*this);
  if (const auto carried = profile->Inventories.GetBackpackGears()) {
    carried->onItemInsert.Subscribe<&PlayerGearManagerComponent::OnGearInsertInBackpack>(*this);
  }
  return Engine::Task<>::Completed();
}

void PlayerGearManagerComponent::EquipGear(Item item) {
  if (!IsWorn(item)) MoreAsync::FireAndForgetTask(Equip(std::move(item)));
}

void PlayerGearManagerComponent::UnEquipGear(Item item) {
  if (IsWorn(item)) Unequip(std::move(item));
}

static bool WasMovedByPlayer(const InventoryBase* previousInventory) {
  // No previous inventory, or one that is no Inventory, gives null here and counts as not moved by
  // the player.
  const auto* source = dynamic_cast<const Inventory*>(previousInventory);
  return source && (source->Type == InventoryType::stash || source->Type == InventoryType::player ||
                    source->Type == InventoryType::recoverItem || source->Type == InventoryType::repairUpgradeItem);
}

void PlayerGearManagerComponent::OnGearInsertInBackpack(Item item, std::shared_ptr<InventoryBase> previousInventory) {
  const auto* gear = dynamic_cast<const GearInstance*>(item.get());
  // Gear that the player moved here himself stays in the backpack, and an item that has left its
  // inventory has nothing to be traded from.
  if (!gear || !item->Inventory() || WasMovedByPlayer(previousInventory.get())) return;
  if (Profile().Inventories.EquippedGears->GetGear(gear->GearSlot())) return;
  InventoryBase::Trade(item->Inventory(), item->Index(), gearInventory_, -1, item->Quantity());
}

}  // namespace Game
