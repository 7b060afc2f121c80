// What the player gains.
#include <algorithm>
#include <iterator>

#include "engine/online/backend/records.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/gear_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/tables/resource_tables.h"
#include "game/items/currency_items.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/slot_inventory/inventory_instance.h"
#include "game/network/store/item_classes.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "game/profile/stock/unexpected_inventory_type.h"

namespace Game {

PlayerStock::PlayerStock(ProfileChanges& changes, PlayerInventories& inventories, PlayerResources& resources,
                         PlayerInbox& inbox)
    : ProfilePart(changes), inventories_(inventories), resources_(resources), inbox_(inbox) {}

// A null item gives no leftovers for any of the four types, so callers can't tell it from one that
// was added.
Items PlayerStock::TryAddItem(InventoryType type, const Item& item) {
  Items leftovers;
  switch (type) {
    case InventoryType::stash:
      leftovers = AddItemInStash(item);
      break;
    case InventoryType::backpack:
      leftovers = AddItemInBackpack(item);
      break;
    case InventoryType::transform:
      if (item && !AddItemInTransform(item, 1)) leftovers = {item};
      break;
    case InventoryType::tradeToSell:
      if (item && !AddItemInTradeToSell(item, 1)) leftovers = {item};
      break;
    default:
      // Thrown before anything is added or marked. A list fails at its first item, so none of it
      // is added halfway.
      throw UnexpectedInventoryType(type);
  }
  MarkProfileAsChanged();
  return leftovers;
}

// The list is copied: it may be one that a listener changes, such as the inbox.
Items PlayerStock::TryAddItem(InventoryType type, Items items) {
  Items leftovers;
  // Each item is tried on its own, so one that finds no room doesn't keep the later ones out. The
  // leftovers keep the order of the list.
  for (const Item& item : items) std::ranges::move(TryAddItem(type, item), std::back_inserter(leftovers));
  return leftovers;
}

Items PlayerStock::TryAddItem(InventoryType type, UsableItemData* item, int quantity) {
  return TryAddItem(type, CreateItems(item, quantity));
}
Items PlayerStock::TryAddItem(InventoryType type, const ResourceList& resources) {
  return TryAddItem(type, CreateItems(resources));
}
Items PlayerStock::TryAddItem(InventoryType type, const LootList& loot) {
  return TryAddItem(type, CreateItems(loot));
}
Items PlayerStock::TryAddItem(InventoryType type, const std::vector<UsableItemData*>& oneOfEach) {
  Items items;
  // A record that is listed twice gives two items of one unit, not one of two.
  for (UsableItemData* item : oneOfEach) std::ranges::move(CreateItems(item, 1), std::back_inserter(items));
  return TryAddItem(type, std::move(items));
}

Items PlayerStock::TryAddItemIntoBackpackAndStash(Items items) {
  // The inner call runs first, so the stash is offered only what the backpack gave back. Of 10
  // units with room for 6 and then 3, one is left over. Currencies go to the purse in the first
  // pass, and what exceeds its room is offered to the purse once more in the second.
  Items leftovers = TryAddItem(InventoryType::stash, TryAddItem(InventoryType::backpack, std::move(items)));
  // TryAddItem marks once per item, so for an empty list this is the only mark.
  MarkProfileAsChanged();
  return leftovers;
}

Items PlayerStock::TryAddItemIntoBackpackAndStash(const Item& item) {
  return TryAddItemIntoBackpackAndStash(Items{item});
}
Items PlayerStock::TryAddItemIntoBackpackAndStash(UsableItemData* item, int quantity) {
  return TryAddItemIntoBackpackAndStash(CreateItems(item, quantity));
}
Items PlayerStock::TryAddItemIntoBackpackAndStash(const ResourceList& resources) {
  return TryAddItemIntoBackpackAndStash(CreateItems(resources));
}
Items PlayerStock::TryAddItemIntoBackpackAndStash(const LootList& loot) {
  return TryAddItemIntoBackpackAndStash(CreateItems(loot));
}

// False doesn't mean that something was lost: every leftover has become an inbox message by then.
// Callers must not deliver the leftovers again.
bool PlayerStock::Deliver(Items items) {
  const Items leftovers = TryAddItemIntoBackpackAndStash(std::move(items));
  for (const Item& item : leftovers) inbox_.AddInboxInventoryMessages(item);
  return leftovers.empty();
}

Items PlayerStock::AddItemInBackpack(const Item& item) {
  if (!item) return {};
  MarkProfileAsChanged();
  return PutInto(inventories_.GetBackpackByCategory(item->Category()), item);
}

Items PlayerStock::AddItemInStash(const Item& item) {
  if (!item) return {};
  // Currencies pass even without a stash, since PutInto sends them to the purse. Anything else
  // comes back untouched.
  if (!IsCurrency(*item) && !inventories_.IsStashAvailble()) return {item};
  return PutInto(inventories_.GetStashByCategory(item->Category()), item);
}

// The common end of adding to backpack and stash. It asks neither whether the stash is available
// nor marks the profile; the methods above do that. A caller that goes straight here gets past the
// availability check.
Items PlayerStock::PutInto(const std::shared_ptr<CategoryInventory>& inventory, const Item& item) {
  // Comes before the look at the inventory, so a currency needs none, and the pointer may be null
  // for it.
  if (IsCurrency(*item)) return resources_.GainCurrency(item);
  if (inventory) return inventory->TryAdd(item);
  // A box among loot has been opened already. Handed back, it would give its contents again.
  return IsCategory(CategoryRoles().Gacha(), item->Category()) ? Items() : Items{item};
}

bool PlayerStock::AddItemInTransform(const Item& item, int quantity) {
  // Any answer but -1 counts as added, index 0 included.
  return inventories_.TransformInventory->AddItem(item, quantity) != -1;
}

bool PlayerStock::AddItemInTradeToSell(const Item& item, int quantity) {
  return inventories_.TradeToSell->AddItem(item, quantity) != -1;
}

static bool TryAddEquipped(const std::shared_ptr<Inventory>& inventory, const std::string& itemID, int quantity) {
  UsableItemData* item = MetaData().GetItemByID(itemID);
  // The record is tested before it is used, so an unknown id or an item that can't be equipped is
  // refused without touching the inventory. True needs the whole quantity to fit: with 1 of 3 left
  // over the answer is false.
  return inventory && item && item->IsEquippable() && inventory->TryAddRange(CreateItems(item, quantity)).empty();
}

bool PlayerStock::TryAddToEquippedWeapons(const std::string& itemID, int quantity) {
  return TryAddEquipped(inventories_.EquippedWeapons, itemID, quantity);
}
bool PlayerStock::TryAddToEquippedGears(const std::string& itemID, int quantity) {
  return TryAddEquipped(inventories_.EquippedGears, itemID, quantity);
}

// A new player has no stash yet: what is meant for it waits there until it is built.
void PlayerStock::RedeemStarterPack() {
  // The flag is set before the first item is added, so a call that comes in while the pack is
  // being handed out does nothing either.
  if (std::exchange(IsStarterPackRedeem, true)) return;
  for (const Item& item : CreateItems(MetaData().Resources.StartupResources)) {
    const bool isCarried = dynamic_cast<WeaponData*>(item->Data()) || dynamic_cast<GearData*>(item->Data());
    // Calls PutInto and not AddItemInStash, which would hand the items back as long as the stash
    // isn't available. Currencies among them reach the purse whichever inventory is chosen here.
    PutInto(isCarried ? inventories_.GetBackpackByCategory(item->Category())
                      : inventories_.GetStashByCategory(item->Category()),
            item);
  }
}

bool PlayerStock::RedeemPurchase(const Engine::Backend::ItemInstance& purchase) {
  const std::string id = GameItemID(purchase.ItemId, purchase.ItemClass);
  // The item class decides where the id is looked up: classes with levels among all items, the
  // others among the resources only. An id that isn't found there leaves the record null, and the
  // purchase fails below.
  UsableItemData* record =
      HasLevels(purchase.ItemClass) ? MetaData().GetItemByID(id) : MetaData().Resources.GetResource(id);
  const Item item = record ? CreateItem(record, purchase.ItemInstanceId) : nullptr;
  // Unlike Deliver, this sends no leftovers to the inbox. False may also mean that a part was
  // added and the rest wasn't.
  return item && TryAddItemIntoBackpackAndStash(item).empty();
}

bool PlayerStock::HasItemBeenCollected(std::string_view itemID) const {
  // An empty id never counts as collected, and AddCollectedItems never stores one.
  return !itemID.empty() && std::ranges::find(CollectedItemsIds, itemID) != CollectedItemsIds.end();
}

void PlayerStock::AddCollectedItems(const std::vector<std::string>& ids) {
  for (const std::string& id : ids) {
    // Looks at the list as it grows, so an id that comes twice in the same call is stored once.
    if (!id.empty() && !HasItemBeenCollected(id)) CollectedItemsIds.push_back(id);
  }
  MarkProfileAsChanged();
}

}  // namespace Game
