// Which inventory equips a kind of item decides who hears of it: the two of equipped items tell the whole game, those
// of the backpack only their own listeners.
#include "game/profile/equipment/player_equipment.h"

#include "engine/base/find.h"
#include "engine/base/log.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/tables/item_tables.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/kinds/consumable_instance.h"
#include "game/items/kinds/gear_instance.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_stock.h"

namespace Game {

PlayerEquipment::PlayerEquipment(ProfileChanges& changes, PlayerInventories& inventories, PlayerStock& stock)
    : ProfilePart(changes), inventories_(inventories), stock_(stock) {}

void PlayerEquipment::CreatePunchWeapon() {
  WeaponData* punch =
      MetaData().Items.GetWeaponBySubCategory(CategoryRoles().Punch(), 1, Rarity::None, /*logError=*/true);
  PunchWeapon = punch ? std::dynamic_pointer_cast<WeaponInstance>(CreateItem(punch)) : nullptr;
  if (PunchWeapon) PunchWeapon->UnlimitedUse = true;
}

static bool EquipThrough(const std::shared_ptr<Inventory>& inventory, const Item& item) {
  return inventory && inventory->Equip(item);
}
static bool UnequipThrough(const std::shared_ptr<Inventory>& inventory, const Item& item) {
  return inventory && inventory->Unequip(item);
}

bool PlayerEquipment::EquipWeapon(Item weapon) {
  if (const Items inHand = GetEquippedWeapons(); !inHand.empty()) UnequipWeapon(inHand.front());
  if (!EquipThrough(inventories_.EquippedWeapons, weapon)) return false;
  MarkProfileAsChanged();
  onEquipWeapon.Raise(std::dynamic_pointer_cast<WeaponInstance>(weapon));
  return true;
}

bool PlayerEquipment::UnequipWeapon(Item weapon) {
  if (!UnequipThrough(inventories_.EquippedWeapons, weapon)) return false;
  MarkProfileAsChanged();
  onUnequipWeapon.Raise(std::dynamic_pointer_cast<WeaponInstance>(weapon));
  return true;
}

bool PlayerEquipment::EquipGear(Item gear) {
  if (!gear) return false;
  const Item replaced = Engine::FirstOrNone(GetEquippedGears(), gear->SubCategory(), &UsableItemInstance::SubCategory);
  if (replaced) UnequipGear(replaced);
  if (!EquipThrough(inventories_.GetBackpackGears(), gear)) return false;
  MarkProfileAsChanged();
  onEquipGear.Raise(std::dynamic_pointer_cast<GearInstance>(gear));
  return true;
}

bool PlayerEquipment::UnequipGear(Item gear) {
  if (!gear || !UnequipThrough(inventories_.EquippedGears, gear)) return false;
  MarkProfileAsChanged();
  onUnequipGear.Raise(std::dynamic_pointer_cast<GearInstance>(gear));
  return true;
}

bool PlayerEquipment::EquipGear(std::string_view gearID) {
  const auto carried = inventories_.GetBackpackGears();
  return carried && EquipGear(carried->GetItemByID(gearID));
}

bool PlayerEquipment::UnequipGear(std::string_view gearID) {
  return inventories_.EquippedGears && UnequipGear(inventories_.EquippedGears->GetItemByID(gearID));
}

// Tools change with everything that is harvested, which is no reason to save.
bool PlayerEquipment::EquipTool(Item tool) {
  if (const Items inHand = GetEquippedTools(); !inHand.empty()) UnequipTool(inHand.front());
  if (!EquipThrough(inventories_.GetBackpackTools(), tool)) return false;
  onEquipTool.Raise(std::dynamic_pointer_cast<IWeaponItem>(tool));
  return true;
}

bool PlayerEquipment::UnequipTool(Item tool) {
  if (!UnequipThrough(inventories_.GetBackpackTools(), tool)) return false;
  onUnequipTool.Raise(std::dynamic_pointer_cast<IWeaponItem>(tool));
  return true;
}

bool PlayerEquipment::EquipConsumable(Item consumable) {
  if (const Items ready = GetEquippedConsumable(); !ready.empty()) UnequipConsumable(ready.front());
  if (!EquipThrough(inventories_.GetBackpackConsumbles(), consumable)) return false;
  MarkProfileAsChanged();
  onEquipComsumable.Raise(std::dynamic_pointer_cast<IConsumableItem>(consumable));
  return true;
}

bool PlayerEquipment::UnequipConsumable(Item consumable) {
  if (!UnequipThrough(inventories_.GetBackpackConsumbles(), consumable)) return false;
  MarkProfileAsChanged();
  onUnequipConsumable.Raise(std::dynamic_pointer_cast<IConsumableItem>(consumable));
  return true;
}

bool PlayerEquipment::BackpackEquip(Item item) {
  if (!item) return false;
  if (!item->IsEquippable()) {
    Engine::Log::Error(
        "[PlayerProfileComponent].BackpackEquip Trying to equip an item that's not equippable ! ItemID:[{0}]",
        item->ID());
    return false;
  }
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

bool PlayerEquipment::BackpackUnequip(Item item) {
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
    default:
      Engine::Log::Error("[PlayerProfileComponent.BackpackUnequip] Can NOT equip this item:[{0}]", item->ID());
      return false;
  }
}

}  // namespace Game
