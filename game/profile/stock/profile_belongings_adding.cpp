// What the player gains.
#include <algorithm>
#include <iterator>

#include "engine/online/backend/records.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/gear_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/items/currency_items.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/older_inventory/inventory_instance.h"
#include "game/network/store/item_classes.h"
#include "game/profile/profile_belongings.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/unexpected_inventory_type.h"

namespace Game {

// What comes back is what found no place, so an empty list means success. A null item leaves
// nothing over. An unsupported type throws before the profile is marked as changed.
ProfileBelongings::Items ProfileBelongings::TryAddItem(InventoryType type, const Item& item) {
  Items leftovers;
  switch (type) {
    case InventoryType::stash:
      leftovers = AddItemInStash(item);
      break;
    case InventoryType::backpack:
      leftovers = AddItemInBackpack(item);
      break;
    case InventoryType::transform:
      // One unit is passed on, and a refusal hands the item back as a leftover. The null test
      // keeps a null from being counted as one.
      if (item && !AddItemInTransform(item, 1)) leftovers = {item};
      break;
    case InventoryType::tradeToSell:
      if (item && !AddItemInTradeToSell(item, 1)) leftovers = {item};
      break;
    default:
      throw UnexpectedInventoryType(type);
  }
  MarkProfileAsChanged();
  return leftovers;
}

// The list is copied: it may be one that a listener changes, such as the inbox.
ProfileBelongings::Items ProfileBelongings::TryAddItem(InventoryType type, Items items) {
  Items leftovers;
  // Each item is placed on its own and its leftovers are appended, so they keep the order of the
  // list.
  for (const Item& item : items) std::ranges::move(TryAddItem(type, item), std::back_inserter(leftovers));
  return leftovers;
}

ProfileBelongings::Items ProfileBelongings::TryAddItem(InventoryType type, UsableItemData* item, int quantity) {
  return TryAddItem(type, CreateItems(item, quantity));
}
ProfileBelongings::Items ProfileBelongings::TryAddItem(InventoryType type, const ResourceList& resources) {
  return TryAddItem(type, CreateItems(resources));
}
ProfileBelongings::Items ProfileBelongings::TryAddItem(InventoryType type, const LootList& loot) {
  return TryAddItem(type, CreateItems(loot));
}
ProfileBelongings::Items ProfileBelongings::TryAddItem(InventoryType type,
                                                       const std::vector<UsableItemData*>& oneOfEach) {
  Items items;
  // Each record in the list asks for one unit, so a record listed twice is given twice.
  for (UsableItemData* item : oneOfEach) std::ranges::move(CreateItems(item, 1), std::back_inserter(items));
  return TryAddItem(type, std::move(items));
}

ProfileBelongings::Items ProfileBelongings::TryAddItemIntoBackpackAndStash(Items items) {
  // The inner call runs first: the backpack gets everything, and the stash is offered just what
  // the backpack handed back. What is returned fitted in neither.
  Items leftovers = TryAddItem(InventoryType::stash, TryAddItem(InventoryType::backpack, std::move(items)));
  MarkProfileAsChanged();
  return leftovers;
}

ProfileBelongings::Items ProfileBelongings::TryAddItemIntoBackpackAndStash(const Item& item) {
  return TryAddItemIntoBackpackAndStash(Items{item});
}
ProfileBelongings::Items ProfileBelongings::TryAddItemIntoBackpackAndStash(UsableItemData* item, int quantity) {
  return TryAddItemIntoBackpackAndStash(CreateItems(item, quantity));
}
ProfileBelongings::Items ProfileBelongings::TryAddItemIntoBackpackAndStash(const ResourceList& resources) {
  return TryAddItemIntoBackpackAndStash(CreateItems(resources));
}
ProfileBelongings::Items ProfileBelongings::TryAddItemIntoBackpackAndStash(const LootList& loot) {
  return TryAddItemIntoBackpackAndStash(CreateItems(loot));
}

bool ProfileBelongings::Deliver(Items items) {
  // Leftovers of both places end in the inbox, so nothing handed back is dropped. True means that
  // the inbox wasn't needed.
  const Items leftovers = TryAddItemIntoBackpackAndStash(std::move(items));
  for (const Item& item : leftovers) AddInboxInventoryMessages(item);
  return leftovers.empty();
}

ProfileBelongings::Items ProfileBelongings::AddItemInBackpack(const Item& item) {
  if (!item) return {};
  MarkProfileAsChanged();
  return PutInto(GetBackpackByCategory(item->Category()), item);
}

ProfileBelongings::Items ProfileBelongings::AddItemInStash(const Item& item) {
  if (!item) return {};
  // Currency passes without a stash, as it goes to a balance. Other items are handed back as
  // leftovers, which lets Deliver send them to the inbox.
  if (!IsCurrency(*item) && !IsStashAvailble()) return {item};
  return PutInto(GetStashByCategory(item->Category()), item);
}

// The item must not be null, since it is read at once; the callers that take an item from outside
// test it first. The inventory may be null.
ProfileBelongings::Items ProfileBelongings::PutInto(const InventoryPointer& inventory, const Item& item) {
  // Must come before the test of the inventory: currency needs none, and would otherwise be handed
  // back when its category has no inventory.
  if (IsCurrency(*item)) return GainCurrency(item);
  if (inventory) return inventory->TryAdd(item);
  // A box among loot has been opened already. Handed back, it would give its contents again.
  return IsCategory(CategoryRoles().Gacha(), item->Category()) ? Items() : Items{item};
}

bool ProfileBelongings::AddItemInTransform(const Item& item, int quantity) {
  // AddItem answers -1 when it didn't take the item.
  return TransformInventory->AddItem(item, quantity) != -1;
}

bool ProfileBelongings::AddItemInTradeToSell(const Item& item, int quantity) {
  return TradeToSell->AddItem(item, quantity) != -1;
}

static bool TryAddEquipped(const std::shared_ptr<Inventory>& inventory, const std::string& itemID, int quantity) {
  UsableItemData* item = MetaData().GetItemByID(itemID);
  // The pointer tests come first because the later parts use them. An unknown id, an item that
  // can't be equipped or anything handed back by TryAddRange gives false.
  return inventory && item && item->IsEquippable() && inventory->TryAddRange(CreateItems(item, quantity)).empty();
}

bool ProfileBelongings::TryAddToEquippedWeapons(const std::string& itemID, int quantity) {
  return TryAddEquipped(EquippedWeapons, itemID, quantity);
}
bool ProfileBelongings::TryAddToEquippedGears(const std::string& itemID, int quantity) {
  return TryAddEquipped(EquippedGears, itemID, quantity);
}

// A new player has no stash yet: what is meant for it waits there until it is built.
void ProfileBelongings::RedeemStarterPack() {
  // The flag is set before the first item is given, so a further call, even one made by a listener
  // during the loop, gives nothing.
  if (std::exchange(IsStarterPackRedeem, true)) return;
  for (const Item& item : CreateItems(MetaData().StartupResources)) {
    const bool isCarried = dynamic_cast<WeaponData*>(item->Data()) || dynamic_cast<GearData*>(item->Data());
    // Weapons and gear go to the backpack, the rest to the stash. PutInto is called directly
    // because AddItemInStash would hand items back as long as the stash building is missing.
    PutInto(isCarried ? GetBackpackByCategory(item->Category()) : GetStashByCategory(item->Category()), item);
  }
}

bool ProfileBelongings::RedeemPurchase(const Engine::Backend::ItemInstance& purchase) {
  const std::string id = GameItemID(purchase.ItemId, purchase.ItemClass);
  // The class of the purchase decides where its id is looked up: classes with levels among all
  // items, the others among the resources.
  UsableItemData* record = HasLevels(purchase.ItemClass) ? MetaData().GetItemByID(id) : MetaData().GetResource(id);
  // The new item keeps the instance id of the purchase. An id without a record makes no item, and
  // the answer is then false.
  const Item item = record ? CreateItem(record, purchase.ItemInstanceId) : nullptr;
  return item && TryAddItemIntoBackpackAndStash(item).empty();
}

void ProfileBelongings::AddCollectedItems(const std::vector<std::string>& ids) {
  for (const std::string& id : ids) {
    // Each id added is seen by the next test, so repeats within the list are dropped as well: "a",
    // "", "a" adds "a" once.
    if (!id.empty() && !HasItemBeenCollected(id)) CollectedItemsIds.push_back(id);
  }
  MarkProfileAsChanged();
}

}  // namespace Game
