/*
 * Moves whole stacks between the player's inventories and picks the place where each kind of item
 * belongs. MoveInto is the common path: it sends currency for the backpack to the purse and leaves
 * the rest to a trade. PutOn, TakeOff and MakeReady choose an inventory, and a place if need be,
 * and then call it. A false result does not prove that nothing moved, since a part of a currency
 * stack may have gone.
 */
#include "game/screens/items/slots/item_moves.h"

#include "game/items/currency_items.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/kinds/gear_instance.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_stock.h"
#include "game/ui/popups/global_event_manager.h"

namespace Game {

// What the player's buildings can't store stays where it is.
static bool MoveIntoPurse(const UsableItemInstance& currency) {
  const std::shared_ptr<InventoryBase> source = currency.Inventory();
  const int index = currency.Index();
  // Place and copy are taken before the removal, because afterwards the stack no longer lies
  // anywhere.
  const auto amount = currency.Clone(-1);
  if (!source || !source->TryRemoveItem(currency, -1)) return false;
  const auto rest = Profile().Stock.AddItemInBackpack(amount);
  // With 100 pieces and room for 60, the 40 left over go back to the old index and the result is
  // false.
  for (const auto& stack : rest) source->InsertItemAt(stack, index);
  return rest.empty();
}

bool MoveInto(std::shared_ptr<InventoryBase> inventory, const UsableItemInstance& item, int index) {
  // The inventories are compared by identity. Currency sent anywhere else is traded like other
  // items, and for the purse the index is ignored.
  if (IsCurrency(item) && inventory == Profile().Inventories.GetBackpackByCategory(item.Category())) {
    return MoveIntoPurse(item);
  }
  return InventoryBase::Trade(item.Inventory(), item.Index(), std::move(inventory), index, item.Quantity());
}

bool IsWeaponOrGear(const IInventoryItem& item) {
  return item.ItemType() == EItemType::Weapon || item.ItemType() == EItemType::Gear;
}

bool IsOnCharacter(const UsableItemInstance& item) {
  // The place decides, so carried weapons that are not in the hand count as well.
  const std::shared_ptr<InventoryBase> place = item.Inventory();
  return place == Profile().Inventories.GetPlayerEquippedInventoryWeapons() ||
         place == Profile().Inventories.GetPlayerEquippedInventoryGears();
}

// Of a full set, a worn-out weapon gives way before the first one.
static int PlaceToGiveUp(const InventoryBase& weapons) {
  const auto broken = weapons.GetAllBrokenItems();
  // With no broken weapon this is index 0; otherwise it is the index of the first in the list of
  // broken ones.
  return broken.empty() ? 0 : broken.front()->Index();
}

bool PutOn(const UsableItemInstance& item) {
  if (const auto* gear = dynamic_cast<const GearInstance*>(&item)) {
    const int place = EquippedGearInventory::GetGearSlot(gear->GearSlot());
    // A negative place has to be refused here, since MoveInto would take -1 to mean anywhere.
    return place >= 0 && MoveInto(Profile().Inventories.GetPlayerEquippedInventoryGears(), item, place);
  }
  const auto weapons = Profile().Inventories.GetPlayerEquippedInventoryWeapons();
  // The first call looks for a free place. Only if it fails is a place given up, and the weapon
  // there is traded.
  return MoveInto(weapons, item) || MoveInto(weapons, item, PlaceToGiveUp(*weapons));
}

bool TakeOff(const Item& item) {
  const auto backpack = Profile().Inventories.GetBackpackByCategory(item->Category());
  // Room is checked before BackpackUnequip, so that a full backpack leaves the weapon in the hand.
  if (!backpack || backpack->IsFull(/*checkStackable=*/false)) {
    GlobalEventManager::Events().InventoryIsFull.Raise(backpack);
    return false;
  }
  // Of the weapons that are carried, only the one in the hand counts as equipped.
  if (!item->IsMovable() || (item->IsEquipped() && !Profile().Equipment.BackpackUnequip(item))) return false;
  return MoveInto(backpack, *item);
}

bool MakeReady(const Item& item) {
  const auto backpack = Profile().Inventories.GetBackpackByCategory(item->Category());
  if (!backpack || item->Inventory() == backpack) return Profile().Equipment.BackpackEquip(item);
  MoveInto(backpack, *item);  // or as many as find room
  // Looked up by ID, because what arrives is a copy and the old item can't be equipped. If nothing
  // found room but some of the same kind were carried already, those are used.
  if (const auto carried = backpack->GetItemByID(item->ID())) return Profile().Equipment.BackpackEquip(carried);
  GlobalEventManager::Events().InventoryIsFull.Raise(backpack);
  return false;
}

}  // namespace Game
