/*
 * Ends the work on an item: its wait is cleared, it is repaired or upgraded, and the operation is
 * noted on it and reported. Queues get here through ItemWork(), which falls back on a plain
 * IItemWork when there is no global component.
 */
#include "game/items/queues/item_work.h"

#include "game/core/events/player_inventory_event_dispatcher.h"
#include "game/core/global_components_accessor.h"
#include "game/data/meta_data_manager_component.h"
#include "game/items/inventories/inventory_change.h"
#include "game/items/usable_item_instance.h"

namespace Game {

IItemWork& ItemWork() {
  static IItemWork withoutProfile;
  return GlobalComponentsAccessor::GetGlobalComponentOr(withoutProfile);
}

// The missing timer is what marks an item as finished in the queues.
void EndWait(UsableItemInstance& item) {
  item.SetTimer(std::nullopt);
  item.ProductionDuration = 0;
}

static void Tell(ItemOperation operation, Item item) {
  // Captures by value, so the report doesn't depend on the caller's variables.
  InventoryChange::Report([=] { Event::PlayerInventoryEventDispatcher::RaiseItemOperation(operation, item); });
}

bool IItemWork::ApplyItemRepairAction(Item item) {
  if (!item) return false;
  EndWait(*item);
  item->Repair();
  item->LastItemOperationExecuted = ItemOperation::Repair;
  Tell(ItemOperation::Repair, item);
  return true;
}

// Listeners get a copy: the item itself may be upgraded further.
bool IItemWork::ApplyItemUpgradeAction(Item item) {
  if (!item) return false;
  // Done before the lookup, so the wait ends even without meta data.
  EndWait(*item);
  if (auto* metaData = FindMetaData()) {
    item->Upgrade(*metaData, std::nullopt);
  }
  item->LastItemOperationExecuted = ItemOperation::Upgrade;
  Tell(ItemOperation::Upgrade, item->Clone(-1));
  return true;
}

}  // namespace Game
