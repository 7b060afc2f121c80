// What the player pays or loses.
#include <algorithm>

#include "engine/base/log.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"
#include "game/items/currency_items.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/network/tracking/tracking_manager.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "game/profile/stock/unexpected_inventory_type.h"

namespace Game {

// From the item's own stack first, if it lies here, then from others of its kind. Answers how many there were.
int PlayerStock::TakeUnits(const std::shared_ptr<Inventory>& inventory, const IInventoryItem& item, int quantity) {
  // A category that has no inventory arrives here as a null pointer. It counts as nothing taken
  // and raises no event.
  if (!inventory) return 0;
  const InventoryChange change;
  const int held = inventory->GetQuantityOfType(item);
  // The request is cut down to what is held, and a negative one becomes 0. With 10 held, asking
  // for 7 takes 7 and asking for 15 takes 10.
  const int taken = std::clamp(quantity, 0, held);
  if (taken > 0) inventory->TryRemoveItem(item, taken);
  // held - taken is what must remain, so whatever lies above that is still to be removed. With 10
  // held and 7 asked, if the first call empties a stack of 4, then 6 are left where 3 should be,
  // and the second call takes the other 3.
  const int rest = inventory->GetQuantityOfType(item) - (held - taken);
  if (rest > 0) inventory->TryRemoveItem(item, rest);
  // The id and the amount are captured by value, so the event tells what was settled here even if
  // it is raised later. A loss is told as a negative number.
  InventoryChange::Report([this, id = item.ID(), taken] { inventories_.OnGainOrLoss.Raise(id, -taken); });
  return taken;
}

bool PlayerStock::TakeStack(const std::shared_ptr<Inventory>& inventory, const UsableItemInstance& item) {
  // True as soon as one unit was taken. The item's own quantity is the upper limit.
  return TakeUnits(inventory, item, item.Quantity()) > 0;
}

static Items DemandsOf(const ResourceList& resources) {
  Items demands;
  for (const auto& [resource, quantity] : resources) {
    // Amounts of zero or less ask for nothing, so wood 5 and stone 0 make a single demand, for
    // wood.
    if (quantity > 0) demands.push_back(CreateDemand(resource, quantity));
  }
  return demands;
}

// Listeners hear of it when all of it is gone: they can't spend a part of a price that was found to be there.
template <class Remove>
static Items RemoveEach(const Items& items, Remove remove) {
  const InventoryChange change;
  Items rests;
  for (const Item& item : items) {
    // Null from the remover means that this item is settled. Anything else is what is still owed
    // and goes back to the caller.
    if (const Item rest = remove(item)) rests.push_back(rest);
  }
  return rests;
}

// Null as an answer means that nothing is left to remove. A null item gives that answer too, since
// the removers refuse it and it is handed back as it came. A refused item comes back whole. A type
// outside these three throws before the profile is marked.
Item PlayerStock::TryRemoveItem(InventoryType type, Item item) {
  bool isRemoved = false;
  switch (type) {
    case InventoryType::stash:
      isRemoved = RemoveItemFromStash(item);
      break;
    case InventoryType::player:
      isRemoved = RemoveItemFromEquippedInventory(item);
      break;
    case InventoryType::backpack:
      isRemoved = RemoveItemFromBackpack(item);
      break;
    default:
      throw UnexpectedInventoryType(type);
  }
  MarkProfileAsChanged();
  return isRemoved ? nullptr : item;
}

Item PlayerStock::TryRemoveItem(InventoryType type, const Item& item, int quantity) {
  // The wanted amount travels in a clone and not in the caller's item. A negative amount becomes
  // 0, and a null item is passed on as null.
  return TryRemoveItem(type, item ? item->Clone(std::max(0, quantity)) : nullptr);
}
Item PlayerStock::TryRemoveItem(InventoryType type, UsableItemData* item, int quantity) {
  return TryRemoveItem(type, CreateDemand(item, quantity));
}
Items PlayerStock::TryRemoveItem(InventoryType type, const Items& items) {
  MarkProfileAsChanged();
  return RemoveEach(items, [&](const Item& item) { return TryRemoveItem(type, item); });
}
Items PlayerStock::TryRemoveItem(InventoryType type, const ResourceList& resources) {
  return TryRemoveItem(type, DemandsOf(resources));
}

bool PlayerStock::RemoveItemFromBackpack(Item item) {
  if (!item) return false;
  MarkProfileAsChanged();
  // Currency is a balance in resources_ and is not looked for in the backpack's inventories, so it
  // must be split off before the lookup by category.
  return IsCurrency(*item) ? resources_.SpendCurrency(*item)
                           : TakeStack(inventories_.GetBackpackByCategory(item->Category()), *item);
}

bool PlayerStock::RemoveItemFromBackpack(const std::string& itemID, int quantity) {
  if (UsableItemData* item = MetaData().GetItemByID(itemID)) {
    return RemoveItemFromBackpack(CreateDemand(item, quantity));
  }
  Engine::Log::Error("Cannot find usableItemData of ID:[{0}]", itemID);
  return false;
}

static void TrackSpent(const UsableItemInstance& currency) {
  TrackingManager* tracking = FindTracking();
  // Tracking may be absent, and the payment has been made by then, so this just leaves.
  if (!tracking) return;
  const std::string type = ToText(currency.ItemType());
  tracking->TrackTransaction("TRADE", currency.Category()->Name(), type,
                             {TrackingManager::CreateTransactionProduct(currency.Name(), type, currency.Quantity())},
                             {});
}

bool PlayerStock::RemoveItemFromStash(Item item) {
  if (!item) return false;
  // Ordinary items need a stash that is available. Currency skips that test, as its balance is not
  // kept there.
  if (!IsCurrency(*item)) {
    return inventories_.IsStashAvailble() && TakeStack(inventories_.GetStashByCategory(item->Category()), *item);
  }
  if (!resources_.SpendCurrency(*item)) return false;
  // Comes after the spending has succeeded, so a refused payment is not reported.
  TrackSpent(*item);
  return true;
}

bool PlayerStock::RemoveItemFromStash(ResourceData* resource, int quantity) {
  return resource && RemoveItemFromStash(CreateDemand(resource, quantity));
}
bool PlayerStock::RemoveItemFromStash(const Items& items) {
  // The remaining items are still tried after one has failed, so false can mean that some are
  // already gone. An empty list gives true.
  return RemoveEach(items, [&](const Item& item) { return RemoveItemFromStash(item) ? nullptr : item; }).empty();
}
bool PlayerStock::RemoveItemFromStash(const ResourceList& resources) {
  return RemoveItemFromStash(DemandsOf(resources));
}

Item PlayerStock::TryRemoveItemFromBackpackAndStash(Item item) {
  if (!item) return nullptr;
  const InventoryChange change;
  const int price = item->Quantity();
  int unpaid = price;
  if (IsCurrency(*item)) {
    // The balance has to be read before SpendCurrency can lower it. With 4 held and a price of 10,
    // 6 stay unpaid.
    unpaid -= std::min(price, resources_.GetQuantityByItem(*item));
    resources_.SpendCurrency(*item);
  } else {
    // The backpack pays first and the stash is asked for the rest. A price of 10 with 6 carried
    // and 3 in the stash leaves 10 - 6 - 3 = 1 unpaid.
    unpaid -= TakeUnits(inventories_.GetBackpackByCategory(item->Category()), *item, unpaid);
    unpaid -= TakeUnits(inventories_.GetStashByCategory(item->Category()), *item, unpaid);
  }
  MarkProfileAsChanged();
  if (unpaid == 0) return nullptr;
  // If nothing could be paid, the very same item goes back. After a part payment it is a clone
  // holding just the remainder.
  return unpaid == price ? item : item->Clone(unpaid);
}

Item PlayerStock::TryRemoveItemFromBackpackAndStash(ResourceData* resource, int quantity) {
  // An amount of 0 or less becomes a null demand, which counts as paid.
  return TryRemoveItemFromBackpackAndStash(quantity > 0 ? CreateDemand(resource, quantity) : nullptr);
}
Items PlayerStock::TryRemoveItemFromBackpackAndStash(const Items& items) {
  MarkProfileAsChanged();
  return RemoveEach(items, [&](const Item& item) { return TryRemoveItemFromBackpackAndStash(item); });
}
Items PlayerStock::TryRemoveItemFromBackpackAndStash(const ResourceList& resources) {
  return TryRemoveItemFromBackpackAndStash(DemandsOf(resources));
}

bool PlayerStock::PayHardCurrency(int price) {
  // The remover answers null when nothing stays unpaid, hence the negation. A price of 0 therefore
  // succeeds.
  return !TryRemoveItemFromBackpackAndStash(MetaData().Resources.HardCurrency, price);
}

bool PlayerStock::RemoveItemFromEquippedInventory(Item item) {
  if (!item) return false;
  // The category chooses between the two equipped inventories, and other categories give false.
  // One unit is asked for, whatever quantity the item carries.
  if (IsCategory(CategoryRoles().Weapon(), item->Category())) {
    return TakeUnits(inventories_.EquippedWeapons, *item, 1) > 0;
  }
  return IsCategory(CategoryRoles().Gear(), item->Category()) && TakeUnits(inventories_.EquippedGears, *item, 1) > 0;
}

bool PlayerStock::TryRemoveFromEquippedWeapons(const std::string& itemID, int quantity) {
  const UsableItemData* item = MetaData().GetItemByID(itemID);
  // The data record itself serves as the item, because TakeUnits matches units by kind and needs
  // no particular instance.
  return item && TakeUnits(inventories_.EquippedWeapons, *item, quantity) > 0;
}

bool PlayerStock::TryRemoveFromEquippedGears(const std::string& itemID, int quantity) {
  const UsableItemData* item = MetaData().GetItemByID(itemID);
  return item && TakeUnits(inventories_.EquippedGears, *item, quantity) > 0;
}

bool PlayerStock::BackpackDestroy(Item item) {
  if (!item) return false;
  if (!item->IsDestroyable()) {
    Engine::Log::Error(
        "[PlayerProfileComponent].BackpackDestroy Trying to destroy an item that's not destroyable ! ItemID:[{0}]",
        item->ID());
    return false;
  }
  const std::shared_ptr<InventoryBase> inventory = item->Inventory();
  // Read before the item is destroyed, so that the event tells the amount it had while it still
  // lay in the inventory.
  const int quantity = item->Quantity();
  if (!inventory || !inventory->DestroyItem(item)) return false;
  MarkProfileAsChanged();
  // Raised once the item is gone and the profile is marked, so listeners find the new state.
  inventories_.OnGainOrLoss.Raise(item->ID(), -quantity);
  onBackpackDestroyItem.Raise(item);
  return true;
}

bool PlayerStock::BackpackDrop(Item item) {
  if (!item) return false;
  if (!item->IsDroppable()) {
    Engine::Log::Error(
        "[PlayerProfileComponent].BackpackDrop Trying to drop an item that's not droppable ! ItemID:[{0}]", item->ID());
    return false;
  }
  // Looked up by category among the backpack's inventories, whereas BackpackDestroy asks the item
  // itself where it lies.
  const auto inventory = inventories_.GetBackpackByCategory(item->Category());
  if (!inventory || !inventory->DropItem(item)) return false;
  MarkProfileAsChanged();
  inventories_.OnGainOrLoss.Raise(item->ID(), -item->Quantity());
  onBackpackDropItem.Raise(item);
  return true;
}

}  // namespace Game
