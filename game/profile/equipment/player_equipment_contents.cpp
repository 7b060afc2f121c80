// What the player has in hand and wears.
#include <algorithm>
#include <iterator>

#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/stock/player_inventories.h"

namespace Game {

// The answers of those inventories that exist, one after the other.
static Items Gather(const PlayerEquipment::List<CategoryInventory>& inventories, Items (Inventory::*ask)() const) {
  // The order of the result follows the order of the inventories passed in, which callers can rely
  // on.
  Items items;
  for (const auto& inventory : inventories) {
    // The asked method returns its list by value, so the pointers are moved out of that temporary
    // and the inventory keeps its own.
    if (inventory) std::ranges::move(((*inventory).*ask)(), std::back_inserter(items));
  }
  return items;
}

Items PlayerEquipment::GetEquippedWeapons() const {
  return Gather({inventories_.EquippedWeapons}, &Inventory::GetEquippedWeapons);
}
// Asks the backpack's gear inventory for what it counts as equipped, not EquippedGears. Tools and
// consumables below are read from the backpack in the same way.
Items PlayerEquipment::GetEquippedGears() const {
  return Gather({inventories_.GetBackpackGears()}, &Inventory::GetEquippedGears);
}
Items PlayerEquipment::GetEquippedTools() const {
  return Gather({inventories_.GetBackpackTools()}, &Inventory::GetEquippedTools);
}
Items PlayerEquipment::GetEquippedConsumable() const {
  return Gather({inventories_.GetBackpackConsumbles()}, &Inventory::GetEquippedConsumables);
}
// Takes the whole content of the two inventories of equipped items. Tools and consumables are not
// asked for here, even when they are equipped.
Items PlayerEquipment::GetEquippedItems() const {
  return Gather({inventories_.EquippedWeapons, inventories_.EquippedGears}, &Inventory::GetAllItems);
}
Items PlayerEquipment::GetNonEquippedItems() const {
  // A copy of the list, so that adding the backpack's inventories leaves Stash itself unchanged.
  // Only pointers are copied, not the items.
  List<CategoryInventory> inventories = inventories_.Stash;
  inventories.insert(inventories.end(), inventories_.Backpack.begin(), inventories_.Backpack.end());
  return Gather(inventories, &Inventory::GetAllItems);
}

bool PlayerEquipment::OwnsSoundWeapon() const {
  const auto isSoundWeapon = [](const Item& item) {
    // A weapon counts only if it can break and has not done so; one that cannot break does not
    // count.
    return IsCategory(CategoryRoles().Weapon(), item->Category()) && item->IsBreakable() && !item->IsBroken();
  };
  // The stash and backpack are gathered only if no equipped item answers the question.
  return std::ranges::any_of(GetEquippedItems(), isSoundWeapon) ||
         std::ranges::any_of(GetNonEquippedItems(), isSoundWeapon);
}

// The four lookups by id search only within the category of their kind, so the id of a gear finds
// nothing among weapons.
Item PlayerEquipment::GetWeaponByInstanceID(std::string_view id) const {
  return inventories_.GetItemFromCategory(CategoryRoles().Weapon(), id);
}
Item PlayerEquipment::GetGearByInstanceID(std::string_view id) const {
  return inventories_.GetItemFromCategory(CategoryRoles().Gear(), id);
}
Item PlayerEquipment::GetToolByInstanceID(std::string_view id) const {
  return inventories_.GetItemFromCategory(CategoryRoles().Tool(), id);
}
Item PlayerEquipment::GetConsumableByInstanceID(std::string_view id) const {
  return inventories_.GetItemFromCategory(CategoryRoles().Consumable(), id);
}

PlayerEquipment::List<WeaponInstance> PlayerEquipment::GetWeaponsWithPunch() const {
  List<WeaponInstance> weapons;
  // The punch goes first and needs no place in an inventory; it is left out when it could not be
  // created.
  if (PunchWeapon) weapons.push_back(PunchWeapon);
  for (const Item& item : Gather({inventories_.GetBackpackWeapons()}, &Inventory::GetAllWeapons)) {
    const auto weapon = std::dynamic_pointer_cast<WeaponInstance>(item);
    // Items that are not a WeaponInstance drop out through the cast, and those still being built
    // at the current server time are skipped. Broken weapons stay in.
    if (weapon && !weapon->IsBuilding(ServerClock::GetServerTime())) weapons.push_back(weapon);
  }
  return weapons;
}

PlayerEquipment::List<WeaponInstance> PlayerEquipment::GetAvailableWeaponsWithPunch() const {
  List<WeaponInstance> weapons = GetWeaponsWithPunch();
  // The punch is recognised by pointer and kept whatever its state. From punch, a broken weapon
  // and a sound one, the punch and the sound one remain.
  std::erase_if(weapons, [&](const auto& weapon) { return weapon != PunchWeapon && weapon->IsBroken(); });
  return weapons;
}

}  // namespace Game
