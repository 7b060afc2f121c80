/*
 * Takes an item action from check to request to local change, for equipping, unequipping,
 * repairing, dropping and destroying. ItemActionTask checks the item and passes its ids on;
 * ItemActionRequest looks the item up, checks again and lets ApplyItemAction change it.
 * PerformInventoryAction turns the response into a bool, and Synchronize follows up with a local
 * step only where the item has not yet reached the wanted state. The Sync methods are the entry
 * points that pair an action with its local step.
 */
#include "engine/base/log.h"
#include "game/core/events/player_inventory_event_dispatcher.h"
#include "game/data/records/items/category_data.h"
#include "game/items/usable_item_instance.h"
#include "game/network/net_manager.h"
#include "game/profile/crafting/timed_work.h"
#include "game/profile/operations/operation_tasks.h"
#include "game/profile/profile_work.h"

namespace Game {

// Only reads the item, so it can run both before the request and again within it.
ResponseStatus ProfileWork::ValidateItemAction(ItemSlotAction action, const Item& item) {
  switch (action) {
    case ItemSlotAction::equip:
      return ValidateItemEquipAction(item);
    case ItemSlotAction::unequip:
      return ValidateItemUnequipAction(item);
    case ItemSlotAction::repair:
      return ValidateItemRepairAction(item);
    case ItemSlotAction::drop:
      return ValidateBasicItemAction(item);
    case ItemSlotAction::destroy:
      return ValidateItemDestroyAction(item);
  }
  return ResponseStatus::Success;
}

// The least that is asked of an item: that it exists. The checks for equip and unequip fall back
// on it for their last answer.
ResponseStatus ProfileWork::ValidateBasicItemAction(const Item& item) {
  return item ? ResponseStatus::Success : ResponseStatus::InvalidItem;
}
// Equipping twice is refused here, before an inventory is touched. For a null item the condition
// is false and the basic check answers InvalidItem.
ResponseStatus ProfileWork::ValidateItemEquipAction(const Item& item) {
  return item && item->IsEquipped() ? ResponseStatus::ItemAlreadyEquiped : ValidateBasicItemAction(item);
}
// An item that exists but is not equipped gives WeaponNotEquiped, an equipped one Success, and a
// null one InvalidItem.
ResponseStatus ProfileWork::ValidateItemUnequipAction(const Item& item) {
  return item && !item->IsEquipped() ? ResponseStatus::WeaponNotEquiped : ValidateBasicItemAction(item);
}

void ProfileWork::ApplyItemAction(ItemSlotAction action, Item item, int quantity, Engine::DateTime startTime) {
  // Comes before the switch, so the profile counts as changed whatever the chosen step then does.
  MarkProfileAsChanged();
  switch (action) {
    case ItemSlotAction::equip:
      return ApplyItemEquipAction(item, /*equip=*/true);
    case ItemSlotAction::unequip:
      return ApplyItemEquipAction(item, /*equip=*/false);
    case ItemSlotAction::repair:
      return ApplyItemRepairAction(item, startTime);
    case ItemSlotAction::drop:
      return ApplyItemDropAction(item, quantity);
    case ItemSlotAction::destroy:
      return ApplyItemDestroyAction(item, quantity);
  }
  Engine::Log::Error(
      "[PlayerProfileComponent.ApplyItemAction] Action perforn ignore on item:[{0}] with quantity:[{1}] !",
      item ? item->ID() : "", quantity);
}

// Success is not reported back from here; the item's own IsEquipped shows it, and Synchronize
// relies on that.
void ProfileWork::ApplyItemEquipAction(const Item& item, bool equip) {
  if (equip) {
    BackpackEquip(item);
  } else {
    BackpackUnequip(item);
  }
}

// The item must not be null. Its data gives both the length of the work and the price, so an item
// without data is left untouched.
void ProfileWork::ApplyItemRepairAction(Item item, Engine::DateTime startTime) {
  const UsableItemData* data = item->Data();
  if (!data) return;
  item->Repair();
  // Starts the work as of startTime and not as an instant one, so a repaired item goes through a
  // construction timer.
  item->SetTimer(CreateTimer(TimerType::Constructing, *data, /*instant=*/false, startTime));
  Event::PlayerInventoryEventDispatcher::RaiseItemOperation(ItemOperation::Repair, item);
  RemoveItemFromStash(data->Recipe());
}

// Shares its removal with destroying; the two differ in the operation that listeners are told of.
// Taking the item by value keeps it alive for the event after the stock has released it.
void ProfileWork::ApplyItemDropAction(Item item, int quantity) {
  ApplyItemDropOrDestroyAction(item, quantity);
  Event::PlayerInventoryEventDispatcher::RaiseItemOperation(ItemOperation::Drop, item);
}

void ProfileWork::ApplyItemDestroyAction(Item item, int quantity) {
  ApplyItemDropOrDestroyAction(item, quantity);
  Event::PlayerInventoryEventDispatcher::RaiseItemOperation(ItemOperation::Destroy, item);
}

void ProfileWork::ApplyItemDropOrDestroyAction(const Item& item, int quantity) {
  // The manager may be absent, in which case only the local stock changes. It is told before the
  // removal below.
  if (NetManager* net = NetManager::Instance()) net->ConsumeItem(*item);
  // Takes from the backpack only, not from the stash.
  TryRemoveItem(InventoryType::backpack, item, quantity);
}

// Category and instance ids are held by value, since they must outlive the caller's strings while
// the coroutine is suspended.
Engine::Task<DateTimeServerResponse> ProfileWork::ItemActionRequest(Token, ItemSlotAction action,
                                                                    std::string categoryID, std::string instanceID,
                                                                    int quantity) {
  // From here on the item found by id counts. If none is found, the pointer is null and the checks
  // for equip, unequip and drop answer InvalidItem.
  const Item item = GetItemFromCategory(categoryID, instanceID);
  const ResponseStatus status =
      co_await ApplyIfValid(ValidateItemAction(action, item), [&] { ApplyItemAction(action, item, quantity); });
  // Passes on the status together with the start of the item's work, read after the action so that
  // a timer set by a repair is taken into account.
  co_return DateTimeServerResponse{{status}, StartOfWork(item.get())};
}

Engine::Task<ServerResponse> ProfileWork::ItemActionTask(Token token, ItemSlotAction action, const Item& item,
                                                         int quantity) {
  return ValidatingTask(token, ValidateItemAction(action, item), [&] {
    // The category is read only if there is an item, as the lambda must also cope with a null one.
    return ItemActionRequest(token, action, item ? IDOf(item->Category()) : "", InstanceIDOf(item.get()), quantity);
  });
}

// For callers with nothing to cancel: it passes a default token.
Engine::Task<ServerResponse> ProfileWork::ItemActionTask(ItemSlotAction action, const Item& item, int quantity) {
  return ItemActionTask(CancellationToken(), action, item, quantity);
}

// Failure arrives as a status or as an exception; both end as false, and the exception is logged
// as well. The quantity is fixed at 1.
Engine::Task<bool> ProfileWork::PerformInventoryAction(ItemSlotAction action, Item item) {
  try {
    const ServerResponse response = co_await ItemActionTask(action, item, 1);
    co_return response.Status == ResponseStatus::Success;
  } catch (...) {
    Engine::Log::Error("{0}", Engine::CaughtErrorText());
  }
  co_return false;
}

// The operation has usually changed the item already; a second change would raise its events again.
Engine::Task<bool> ProfileWork::Synchronize(ItemSlotAction action, Item item, LocalStep localStep) {
  if (!co_await PerformInventoryAction(action, item)) co_return false;
  // The right side is true for equip and false for unequip. An item to equip that is still
  // unequipped gives false == true, so localStep runs and decides the result; one already
  // unequipped after an unequip gives false == false and is done.
  co_return item->IsEquipped() == (action == ItemSlotAction::equip) || (this->*localStep)(item);
}

// The wrappers return the task of Synchronize directly. A step for the wrong kind would go
// unnoticed as long as the request does the work, since it runs only when the item has not
// changed.
Engine::Task<bool> ProfileWork::SyncEquipWeapon(Item weapon) {
  return Synchronize(ItemSlotAction::equip, weapon, &ProfileWork::EquipWeapon);
}
Engine::Task<bool> ProfileWork::SyncUnequipWeapon(Item weapon) {
  return Synchronize(ItemSlotAction::unequip, weapon, &ProfileWork::UnequipWeapon);
}
Engine::Task<bool> ProfileWork::SyncEquipGear(Item gear) {
  return Synchronize(ItemSlotAction::equip, gear, &ProfileWork::EquipGear);
}
Engine::Task<bool> ProfileWork::SyncUnequipGear(Item gear) {
  return Synchronize(ItemSlotAction::unequip, gear, &ProfileWork::UnequipGear);
}
Engine::Task<bool> ProfileWork::SyncEquipTool(Item tool) {
  return Synchronize(ItemSlotAction::equip, tool, &ProfileWork::EquipTool);
}
Engine::Task<bool> ProfileWork::SyncUnequipTool(Item tool) {
  return Synchronize(ItemSlotAction::unequip, tool, &ProfileWork::UnequipTool);
}
Engine::Task<bool> ProfileWork::SyncEquipConsumable(Item consumable) {
  return Synchronize(ItemSlotAction::equip, consumable, &ProfileWork::EquipConsumable);
}
Engine::Task<bool> ProfileWork::SyncUnequipConsumable(Item consumable) {
  return Synchronize(ItemSlotAction::unequip, consumable, &ProfileWork::UnequipConsumable);
}

// Lets through the four kinds that BackpackEquip and BackpackUnequip can handle, so the list here
// and their switches must be kept in step.
static bool IsOfAKindToEquip(const ProfileContents::Item& item) {
  if (!item) return false;
  const EItemType type = item->ItemType();
  if (type == EItemType::Weapon || type == EItemType::Gear || type == EItemType::Tool ||
      type == EItemType::Consumable) {
    return true;
  }
  Engine::Log::Error("[PlayerProfileComponent.BackpackEquip] Can NOT equip this item:[{0}]", item->ID());
  return false;
}

Engine::Task<bool> ProfileWork::SyncBackpackEquip(Item item) {
  // Ends here with false for a null item too, so Synchronize can read IsEquipped without a test of
  // its own.
  if (!IsOfAKindToEquip(item)) co_return false;
  co_return co_await Synchronize(ItemSlotAction::equip, item, &ProfileWork::BackpackEquip);
}

Engine::Task<bool> ProfileWork::SyncBackpackUnequip(Item item) {
  if (!IsOfAKindToEquip(item)) co_return false;
  // BackpackUnequip finds the right method by the item's kind, so this serves callers that do not
  // know what they hold.
  co_return co_await Synchronize(ItemSlotAction::unequip, item, &ProfileWork::BackpackUnequip);
}

}  // namespace Game
