// Which inventory equips a kind of item decides who hears of it: the two of equipped items tell the whole game, those
// of the backpack only their own listeners.
#include "engine/base/find.h"
#include "engine/base/log.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/kinds/consumable_instance.h"
#include "game/items/kinds/gear_instance.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/profile/profile_belongings.h"
#include "game/profile/stock/item_stacks.h"

namespace Game {

void ProfileBelongings::CreatePunchWeapon() {
  WeaponData* punch = MetaData().GetWeaponBySubCategory(CategoryRoles().Punch(), 1, Rarity::None, /*logError=*/true);
  // Stays null if there is no data for the punch or the created item is not a WeaponInstance, so
  // users of PunchWeapon have to test it.
  PunchWeapon = punch ? std::dynamic_pointer_cast<WeaponInstance>(CreateItem(punch)) : nullptr;
  if (PunchWeapon) PunchWeapon->UnlimitedUse = true;
}

// A missing inventory counts as a refusal, so callers handle it just like an inventory that will
// not take the item.
static bool EquipThrough(const std::shared_ptr<Inventory>& inventory, const ProfileContents::Item& item) {
  return inventory && inventory->Equip(item);
}
static bool UnequipThrough(const std::shared_ptr<Inventory>& inventory, const ProfileContents::Item& item) {
  return inventory && inventory->Unequip(item);
}

bool ProfileBelongings::EquipWeapon(Item weapon) {
  // One weapon at a time: the one in hand is put away first, with its own onUnequipWeapon, so
  // listeners hear of the old weapon before the new one. This happens even if the new one is then
  // refused.
  if (const Items inHand = GetEquippedWeapons(); !inHand.empty()) UnequipWeapon(inHand.front());
  if (!EquipThrough(EquippedWeapons, weapon)) return false;
  MarkProfileAsChanged();
  onEquipWeapon.Raise(std::dynamic_pointer_cast<WeaponInstance>(weapon));
  return true;
}

bool ProfileBelongings::UnequipWeapon(Item weapon) {
  // A refusal ends here, so the profile is marked and listeners are told only after a real change.
  if (!UnequipThrough(EquippedWeapons, weapon)) return false;
  MarkProfileAsChanged();
  onUnequipWeapon.Raise(std::dynamic_pointer_cast<WeaponInstance>(weapon));
  return true;
}

bool ProfileBelongings::EquipGear(Item gear) {
  if (!gear) return false;
  // Only a gear of the same sub-category gives way. With one piece of sub-category A and one of B
  // on, equipping another A takes off the first A and leaves B alone.
  const Item replaced = Engine::FirstOrNone(GetEquippedGears(), gear->SubCategory(), &UsableItemInstance::SubCategory);
  if (replaced) UnequipGear(replaced);
  // Gear is equipped through the backpack's inventory but unequipped through EquippedGears, so the
  // two directions do not reach the same listeners.
  if (!EquipThrough(GetBackpackGears(), gear)) return false;
  MarkProfileAsChanged();
  onEquipGear.Raise(std::dynamic_pointer_cast<GearInstance>(gear));
  return true;
}

bool ProfileBelongings::UnequipGear(Item gear) {
  if (!gear || !UnequipThrough(EquippedGears, gear)) return false;
  MarkProfileAsChanged();
  onUnequipGear.Raise(std::dynamic_pointer_cast<GearInstance>(gear));
  return true;
}

// Finds the gear among those carried in the backpack. If the lookup gives null, the overload that
// takes an item answers false.
bool ProfileBelongings::EquipGear(std::string_view gearID) {
  const InventoryPointer carried = GetBackpackGears();
  return carried && EquipGear(carried->GetItemByID(gearID));
}

// Looks only among the equipped gears, so the id of a piece that is merely carried is no match.
bool ProfileBelongings::UnequipGear(std::string_view gearID) {
  return EquippedGears && UnequipGear(EquippedGears->GetItemByID(gearID));
}

// Tools change with everything that is harvested, which is no reason to save.
bool ProfileBelongings::EquipTool(Item tool) {
  // The tool in use is put away before the new one is equipped, as only one is meant to be in
  // hand.
  if (const Items inHand = GetEquippedTools(); !inHand.empty()) UnequipTool(inHand.front());
  if (!EquipThrough(GetBackpackTools(), tool)) return false;
  // Listeners get the tool as an IWeaponItem, and a null pointer if it does not implement that
  // interface.
  onEquipTool.Raise(std::dynamic_pointer_cast<IWeaponItem>(tool));
  return true;
}

bool ProfileBelongings::UnequipTool(Item tool) {
  if (!UnequipThrough(GetBackpackTools(), tool)) return false;
  onUnequipTool.Raise(std::dynamic_pointer_cast<IWeaponItem>(tool));
  return true;
}

bool ProfileBelongings::EquipConsumable(Item consumable) {
  // Just as with weapons, the consumable that is ready makes room first and raises its own event.
  if (const Items ready = GetEquippedConsumable(); !ready.empty()) UnequipConsumable(ready.front());
  if (!EquipThrough(GetBackpackConsumbles(), consumable)) return false;
  MarkProfileAsChanged();
  onEquipComsumable.Raise(std::dynamic_pointer_cast<IConsumableItem>(consumable));
  return true;
}

bool ProfileBelongings::UnequipConsumable(Item consumable) {
  if (!UnequipThrough(GetBackpackConsumbles(), consumable)) return false;
  MarkProfileAsChanged();
  onUnequipConsumable.Raise(std::dynamic_pointer_cast<IConsumableItem>(consumable));
  return true;
}

// Picks the method for the item's kind, so callers need not know it. False can mean a null item,
// one that is not equippable, a kind without a slot, or a refusal by the inventory.
bool ProfileBelongings::BackpackEquip(Item item) {
  if (!item) return false;
  if (!item->IsEquippable()) {
    Engine::Log::Error(
        "[PlayerProfileComponent].BackpackEquip Trying to equip an item that's not equippable ! ItemID:[{0}]",
        item->ID());
    return false;
  }
  // Marked before the kind is looked at. A tool equipped this way therefore does mark the profile,
  // while a direct call of EquipTool does not.
  MarkProfileAsChanged();
  switch (item->ItemType()) {
    case EItemType::Weapon:
      return EquipWeapon(item);
    case EItemType::Gear:
      return EquipGear(item);
    case EItemType::Tool:
      return EquipTool(item);
    case EItemType::Consumable:
      return EquipConsumable(item);
    default:
      Engine::Log::Error("[PlayerProfileComponent.BackpackEquip] Can NOT equip this item:[{0}]", item->ID());
      return false;
  }
}

// Applies the same tests as BackpackEquip, so an item that is not equippable is turned down here
// too, before anything is marked.
bool ProfileBelongings::BackpackUnequip(Item item) {
  if (!item) return false;
  if (!item->IsEquippable()) {
    Engine::Log::Error(
        "[PlayerProfileComponent].BackpackUnequip Trying to unequip an item that's not equippable ! ItemID:[{0}]",
        item->ID());
    return false;
  }
  MarkProfileAsChanged();
  switch (item->ItemType()) {
    case EItemType::Weapon:
      return UnequipWeapon(item);
    case EItemType::Gear:
      return UnequipGear(item);
    case EItemType::Tool:
      return UnequipTool(item);
    case EItemType::Consumable:
      return UnequipConsumable(item);
    // Other kinds have no slot, so they are logged and nothing is unequipped.
    default:
      Engine::Log::Error("[PlayerProfileComponent.BackpackUnequip] Can NOT equip this item:[{0}]", item->ID());
      return false;
  }
}

}  // namespace Game
