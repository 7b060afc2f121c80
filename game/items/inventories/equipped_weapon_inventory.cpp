/*
 * Lets a weapon in only where a slot is empty, and puts each arrival in the hand in place of the
 * one held before.
 */
#include "game/items/inventories/equipped_weapon_inventory.h"

#include "engine/reflect/description.h"
#include "game/items/usable_item_instance.h"

namespace Game {

static const Engine::Described<EquippedWeaponInventory> equippedWeaponInventoryClass("Game.EquippedWeaponInventory");

void EquippedWeaponInventory::Describe(Engine::ClassDescription<EquippedWeaponInventory>& about) {
  about.Base<CategoryInventory>();
}

int EquippedWeaponInventory::ChooseSlot(const UsableItemInstance& item, int index) {
  const int slot = CategoryInventory::ChooseSlot(item, index);
  // The base class picks the slot, and a taken one is turned into -1 so that the newcomer can't
  // displace its weapon.
  return GetItemAt(slot) ? -1 : slot;
}

void EquippedWeaponInventory::OnInserted(const Item& item, const std::shared_ptr<InventoryBase>&) {
  // The newcomer is left out of the search because it may arrive already marked as equipped, and
  // would then be taken for the old weapon.
  const Item inHand =
      FirstWhere([&](const UsableItemInstance& weapon) { return weapon.IsEquipped() && &weapon != item.get(); });
  if (inHand) Unequip(inHand);
  Equip(item);
}

}  // namespace Game
