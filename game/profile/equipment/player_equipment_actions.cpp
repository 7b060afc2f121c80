/*
 * Runs an equip, unequip, repair, drop or destroy action on one item as a request, then brings the
 * local state into line with it. The Sync methods lead through Synchronize, PerformInventoryAction
 * and ItemActionTask to ItemActionRequest, which finds the item again by its ids, checks it once
 * more and hands it to ApplyItemAction. The Validate methods only read the item, while the Apply
 * methods change items and stock and expect an item that has passed its check. Equipping and
 * unequipping end in BackpackEquip and BackpackUnequip, which do the work for both the request and
 * the local step.
 */
#include "engine/base/log.h"
#include "game/core/events/player_inventory_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/data/records/items/category_data.h"
#include "game/items/usable_item_instance.h"
#include "game/network/net_manager.h"
#include "game/network/store/net_inventory.h"
#include "game/profile/crafting/timed_work.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/operations/operation_tasks.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_stock.h"

namespace Game {

// Drop asks only that there is an item, while equip and unequip also look at whether it is
// equipped already.
ResponseStatus PlayerEquipment::ValidateItemAction(ItemSlotAction action, const Item& item) {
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

ResponseStatus PlayerEquipment::ValidateBasicItemAction(const Item& item) {
  return item ? ResponseStatus::Success : ResponseStatus::InvalidItem;
}
// The null test comes first so that IsEquipped is never asked of a missing item. A null item falls
// through to the basic check and gives InvalidItem, an equipped one gives ItemAlreadyEquiped, and
// an unequipped one gives Success.
ResponseStatus PlayerEquipment::ValidateItemEquipAction(const Item& item) {
  return item && item->IsEquipped() ? ResponseStatus::ItemAlreadyEquiped : ValidateBasicItemAction(item);
}
// The mirror of the equip check. WeaponNotEquiped is the answer for an unequipped item of whatever
// kind, not just for weapons.
ResponseStatus PlayerEquipment::ValidateItemUnequipAction(const Item& item) {
  return item && !item->IsEquipped() ? ResponseStatus::WeaponNotEquiped : ValidateBasicItemAction(item);
}

// Only repair uses startTime, and only drop and destroy use quantity. The item is taken by value,
// so this shared pointer keeps it alive while the stock lets go of it.
void PlayerEquipment::ApplyItemAction(ItemSlotAction action, Item item, int quantity, Engine::DateTime startTime) {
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
  // Reached only when the action matches none of the cases, since each of them returns.
  Engine::Log::Error(
      "[PlayerProfileComponent.ApplyItemAction] Action perforn ignore on item:[{0}] with quantity:[{1}] !",
      item ? item->ID() : "", quantity);
}

// The bool results of the two calls are not passed on. Synchronize looks at IsEquipped afterwards
// to learn whether the item really changed.
void PlayerEquipment::ApplyItemEquipAction(const Item& item, bool equip) {
  if (equip) {
    BackpackEquip(item);
  } else {
    BackpackUnequip(item);
  }
}

void PlayerEquipment::ApplyItemRepairAction(Item item, Engine::DateTime startTime) {
  const UsableItemData* data = item->Data();
  // Timer and recipe both come from the data, so without it the item is left as it was and no
  // event is raised.
  if (!data) return;
  item->Repair();
  item->SetTimer(CreateTimer(TimerType::Constructing, *data, /*instant=*/false, startTime));
  Event::PlayerInventoryEventDispatcher::RaiseItemOperation(ItemOperation::Repair, item);
  // The price of a repair is the item's own recipe, taken from the stash after listeners have
  // heard of the repair.
  stock_.RemoveItemFromStash(data->Recipe());
}

void PlayerEquipment::ApplyItemDropAction(Item item, int quantity) {
  ApplyItemDropOrDestroyAction(item, quantity);
  // Raised after the removal, so listeners that look at the backpack find it already updated. The
  // item itself is still valid because this method holds its own pointer.
  Event::PlayerInventoryEventDispatcher::RaiseItemOperation(ItemOperation::Drop, item);
}

void PlayerEquipment::ApplyItemDestroyAction(Item item, int quantity) {
  ApplyItemDropOrDestroyAction(item, quantity);
  Event::PlayerInventoryEventDispatcher::RaiseItemOperation(ItemOperation::Destroy, item);
}

void PlayerEquipment::ApplyItemDropOrDestroyAction(const Item& item, int quantity) {
  // The network side is told first, and only if there is a manager; without one the removal is
  // purely local. The item is dereferenced here, so it must not be null.
  if (NetManager* net = FindNet()) net->Inventory.ConsumeItem(*item);
  stock_.TryRemoveItem(InventoryType::backpack, item, quantity);
}

// The ids are taken by value because a coroutine keeps its parameters in its own frame, whereas
// references to the caller's temporaries could dangle after a suspension.
Engine::Task<DateTimeServerResponse> PlayerEquipment::ItemActionRequest(Token, ItemSlotAction action,
                                                                        std::string categoryID, std::string instanceID,
                                                                        int quantity) {
  // The lookup goes by id, so the check and the change below work on what the inventories hold
  // now, not on the pointer the caller had.
  const Item item = inventories_.GetItemFromCategory(categoryID, instanceID);
  const ResponseStatus status =
      co_await ApplyIfValid(ValidateItemAction(action, item), [&] { ApplyItemAction(action, item, quantity); });
  co_return DateTimeServerResponse{{status}, StartOfWork(item.get())};
}

// Checks the item before a request is made; ItemActionRequest repeats the check on the item it
// finds. The item is reduced to its category and instance ids here, with an empty category for a
// null item.
Engine::Task<ServerResponse> PlayerEquipment::ItemActionTask(Token token, ItemSlotAction action, const Item& item,
                                                             int quantity) {
  return ValidatingTask(token, ValidateItemAction(action, item), [&] {
    return ItemActionRequest(token, action, item ? IDOf(item->Category()) : "", InstanceIDOf(item.get()), quantity);
  });
}

Engine::Task<ServerResponse> PlayerEquipment::ItemActionTask(ItemSlotAction action, const Item& item, int quantity) {
  return ItemActionTask({}, action, item, quantity);
}

// Acts on a single item, quantity 1. An exception is logged and becomes false, so callers see one
// kind of failure whether the request was refused or threw.
Engine::Task<bool> PlayerEquipment::PerformInventoryAction(ItemSlotAction action, Item item) {
  try {
    const ServerResponse response = co_await ItemActionTask(action, item, 1);
    co_return response.Status == ResponseStatus::Success;
  } catch (...) {
    Engine::Log::Error("{0}", Engine::CaughtErrorText());
  }
  co_return false;
}

// The operation has usually changed the item already; a second change would raise its events again.
Engine::Task<bool> PlayerEquipment::Synchronize(ItemSlotAction action, Item item, LocalStep localStep) {
  if (!co_await PerformInventoryAction(action, item)) co_return false;
  // Meant for equip and unequip only, as any other action would count as unequip. After an equip
  // that worked, true == true ends it and localStep is not run. If an item to unequip is still
  // equipped, true == false makes localStep run, and its result is the answer.
  co_return item->IsEquipped() == (action == ItemSlotAction::equip) || (this->*localStep)(item);
}

// This and the wrappers below differ only in the action and in the local step, which must be the
// one for that kind of item and that direction.
Engine::Task<bool> PlayerEquipment::SyncEquipWeapon(Item weapon) {
  return Synchronize(ItemSlotAction::equip, weapon, &PlayerEquipment::EquipWeapon);
}
Engine::Task<bool> PlayerEquipment::SyncUnequipWeapon(Item weapon) {
  return Synchronize(ItemSlotAction::unequip, weapon, &PlayerEquipment::UnequipWeapon);
}
Engine::Task<bool> PlayerEquipment::SyncEquipGear(Item gear) {
  return Synchronize(ItemSlotAction::equip, gear, &PlayerEquipment::EquipGear);
}
Engine::Task<bool> PlayerEquipment::SyncUnequipGear(Item gear) {
  return Synchronize(ItemSlotAction::unequip, gear, &PlayerEquipment::UnequipGear);
}
Engine::Task<bool> PlayerEquipment::SyncEquipTool(Item tool) {
  return Synchronize(ItemSlotAction::equip, tool, &PlayerEquipment::EquipTool);
}
Engine::Task<bool> PlayerEquipment::SyncUnequipTool(Item tool) {
  return Synchronize(ItemSlotAction::unequip, tool, &PlayerEquipment::UnequipTool);
}
Engine::Task<bool> PlayerEquipment::SyncEquipConsumable(Item consumable) {
  return Synchronize(ItemSlotAction::equip, consumable, &PlayerEquipment::EquipConsumable);
}
Engine::Task<bool> PlayerEquipment::SyncUnequipConsumable(Item consumable) {
  return Synchronize(ItemSlotAction::unequip, consumable, &PlayerEquipment::UnequipConsumable);
}

// A null item is turned down silently, while an item of another kind is logged.
static bool IsOfAKindToEquip(const Item& item) {
  if (!item) return false;
  const EItemType type = item->ItemType();
  if (type == EItemType::Weapon || type == EItemType::Gear || type == EItemType::Tool ||
      type == EItemType::Consumable) {
    return true;
  }
  Engine::Log::Error("[PlayerProfileComponent.BackpackEquip] Can NOT equip this item:[{0}]", item->ID());
  return false;
}

Engine::Task<bool> PlayerEquipment::SyncBackpackEquip(Item item) {
  // Turned down before Synchronize, so an item of the wrong kind never leads to a request.
  if (!IsOfAKindToEquip(item)) co_return false;
  co_return co_await Synchronize(ItemSlotAction::equip, item, &PlayerEquipment::BackpackEquip);
}

Engine::Task<bool> PlayerEquipment::SyncBackpackUnequip(Item item) {
  if (!IsOfAKindToEquip(item)) co_return false;
  co_return co_await Synchronize(ItemSlotAction::unequip, item, &PlayerEquipment::BackpackUnequip);
}

}  // namespace Game
