// What the player has in hand, wears and has researched.
#include <algorithm>
#include <iterator>

#include "engine/base/find.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/items/blueprint_instance.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/profile/profile_contents.h"

namespace Game {

// The answers of those inventories that exist, one after the other.
static ProfileContents::Items Gather(const ProfileContents::List<CategoryInventory>& inventories,
                                     ProfileContents::Items (Inventory::*ask)() const) {
  ProfileContents::Items items;
  for (const auto& inventory : inventories) {
    // Missing inventories are skipped, so callers may pass pointers that are null. What is moved
    // is the temporary list the call returns, not the inventory's own content.
    if (inventory) std::ranges::move(((*inventory).*ask)(), std::back_inserter(items));
  }
  return items;
}

// Weapons are read from the inventory of equipped items, unlike gears, tools and consumables
// below, which are filtered out of the backpack.
ProfileContents::Items ProfileContents::GetEquippedWeapons() const {
  return Gather({EquippedWeapons}, &Inventory::GetEquippedWeapons);
}
ProfileContents::Items ProfileContents::GetEquippedGears() const {
  return Gather({GetBackpackGears()}, &Inventory::GetEquippedGears);
}
ProfileContents::Items ProfileContents::GetEquippedTools() const {
  return Gather({GetBackpackTools()}, &Inventory::GetEquippedTools);
}
ProfileContents::Items ProfileContents::GetEquippedConsumable() const {
  return Gather({GetBackpackConsumbles()}, &Inventory::GetEquippedConsumables);
}
// Covers weapons and gears only; equipped tools and consumables have to be asked for through their
// own methods.
ProfileContents::Items ProfileContents::GetEquippedItems() const {
  return Gather({EquippedWeapons, EquippedGears}, &Inventory::GetAllItems);
}
ProfileContents::Items ProfileContents::GetNonEquippedItems() const {
  // Works on a copy, because the insert below would otherwise add the backpack's inventories to
  // Stash for good. Stash items come first in the result.
  List<CategoryInventory> inventories = Stash;
  inventories.insert(inventories.end(), Backpack.begin(), Backpack.end());
  return Gather(inventories, &Inventory::GetAllItems);
}

// An id is looked up within one category only, here and in the three methods below, so the caller
// must know the kind of item.
ProfileContents::Item ProfileContents::GetWeaponByInstanceID(std::string_view id) const {
  return GetItemFromCategory(CategoryRoles().Weapon(), id);
}
ProfileContents::Item ProfileContents::GetGearByInstanceID(std::string_view id) const {
  return GetItemFromCategory(CategoryRoles().Gear(), id);
}
ProfileContents::Item ProfileContents::GetToolByInstanceID(std::string_view id) const {
  return GetItemFromCategory(CategoryRoles().Tool(), id);
}
ProfileContents::Item ProfileContents::GetConsumableByInstanceID(std::string_view id) const {
  return GetItemFromCategory(CategoryRoles().Consumable(), id);
}

ProfileContents::List<WeaponInstance> ProfileContents::GetWeaponsWithPunch() const {
  List<WeaponInstance> weapons;
  // Comes before the carried weapons, so when a punch exists it is the first element.
  if (PunchWeapon) weapons.push_back(PunchWeapon);
  for (const Item& item : Gather({GetBackpackWeapons()}, &Inventory::GetAllWeapons)) {
    const auto weapon = std::dynamic_pointer_cast<WeaponInstance>(item);
    // A weapon whose building has not finished by server time is not offered yet. Being broken
    // does not matter here; GetAvailableWeaponsWithPunch filters that.
    if (weapon && !weapon->IsBuilding(GetServerTime())) weapons.push_back(weapon);
  }
  return weapons;
}

ProfileContents::List<WeaponInstance> ProfileContents::GetAvailableWeaponsWithPunch() const {
  List<WeaponInstance> weapons = GetWeaponsWithPunch();
  // Compares pointers, so exactly the punch is exempt from the test for broken weapons. If there
  // is no punch, PunchWeapon is null and matches none of the weapons in the list.
  std::erase_if(weapons, [&](const auto& weapon) { return weapon != PunchWeapon && weapon->IsBroken(); });
  return weapons;
}

// Gives the level of the first blueprint researching this sub-category. With blueprints for A at
// level 3 and B at level 5, asking for B gives 5, and asking for C gives 0.
int ProfileContents::GetWeaponUnlockLevel(CategoryData* subCategory) const {
  for (const Blueprint& blueprint : Blueprints) {
    const ResearchData* research = blueprint->Data();
    // Sub-categories are compared by address, so the caller must pass the same CategoryData object
    // that the research data refers to. Blueprints without data are passed over.
    if (research && research->SubCategory() == subCategory) return research->Level();
  }
  return 0;
}

ProfileContents::Blueprint ProfileContents::GetFirstWeaponUpgrading() const {
  // The time is read once, when the lambda is made, so each blueprint is measured against the same
  // moment. The result is none if no blueprint is upgrading.
  return Engine::FirstOrNone(
      Blueprints, [now = GetServerTime()](const Blueprint& blueprint) { return blueprint->IsUpgrading(now); });
}

}  // namespace Game
