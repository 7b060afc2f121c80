/*
 * Keeps items in the order of their arrival, with the next one to leave in slot 0. Enqueue takes
 * an item from the inventory it lies in or adds a loose one, while Dequeue and Collect hand items
 * on. Gaps are closed before an item is taken in and after one has left, so slot order stays
 * waiting order. Events are told only after a move has succeeded.
 */
#include "game/items/queues/inventory_queue.h"

#include "engine/reflect/description.h"
#include "game/items/usable_item_instance.h"

namespace Game {

static const Engine::Described<InventoryQueue> inventoryQueueClass("Game.InventoryQueue");

void InventoryQueue::Describe(Engine::ClassDescription<InventoryQueue>& about) {
  about.Base<CategoryInventory>();
}

bool InventoryQueue::Enqueue(Item item) {
  const InventoryChange change;
  if (!item || !HasRoom() || !TakeIn(item, item->Quantity())) return false;
  Tell(OnItemEnqueue, item);
  return true;
}

bool InventoryQueue::CanEnqueue(const UsableItemInstance& item) const {
  return HasRoom() && CanTakeIn(item);
}

bool InventoryQueue::CanTakeIn(const UsableItemInstance& item) const {
  const std::shared_ptr<InventoryBase> inventory = item.Inventory();
  if (!inventory) return FitsWhole(item);
  if (inventory.get() == this) return false;  // it waits already
  // The slot is looked up again, since the item's inventory and index must still lead to a movable
  // stack of the same ID.
  const Item stack = inventory->GetItemAt(item.Index());
  return stack && stack->ID() == item.ID() && stack->IsMovable();
}

bool InventoryQueue::TakeIn(const Item& item, int quantity) {
  ReorderQueue();  // an item may have been taken out of the middle
  if (!CanTakeIn(*item)) return false;
  const std::shared_ptr<InventoryBase> inventory = item->Inventory();
  // The quantity limits only what comes out of an inventory; a loose item is added as a whole, and
  // nothing may be left over.
  return inventory ? Trade(inventory, item->Index(), shared_from_this(), -1, quantity) : TryAdd(item).empty();
}

// A part of it would be here twice, because whoever gave it keeps what is refused.
bool InventoryQueue::FitsWhole(const UsableItemInstance& item) const {
  // Without merging, the item needs one empty slot, whatever its quantity.
  if (!MergesStacks() || !item.IsStackable()) return GetCountOfEmptySlots() > 0;
  // With 2 empty slots, stacks of up to 10 and 5 places free in stacks that lie here, 25 fit and
  // 26 don't. The product is taken in 64 bits so that it can't overflow.
  const int64_t inEmptySlots = int64_t{GetCountOfEmptySlots()} * item.MaximumStack();
  return item.Quantity() <= inEmptySlots + GetStackableSlotAvailable(item.ID());
}

bool InventoryQueue::Dequeue() {
  const InventoryChange change;
  const Item first = GetFirstItem();
  if (!first) return false;
  const std::shared_ptr<InventoryBase> target = TargetInventory.lock();
  const bool hasLeft = target ? Trade(shared_from_this(), 0, target, -1, first->Quantity()) : TryRemoveType(*first, 1);
  if (!hasLeft) return false;
  ReorderQueue();
  Tell(OnItemDequeue, first);
  return true;
}

bool InventoryQueue::Collect(std::shared_ptr<InventoryBase> toInventory) {
  // The target is kept for later calls of Dequeue. A null one clears it, but then nothing is
  // dequeued, so no unit is lost.
  TargetInventory = toInventory;
  return toInventory && Dequeue();
}

bool InventoryQueue::Collect(Item item, std::shared_ptr<InventoryBase> toInventory) {
  const InventoryChange change;
  if (!toInventory || !item || !HasItem(item.get())) return false;
  if (!Trade(shared_from_this(), item->Index(), toInventory, -1, item->Quantity())) return false;
  ReorderQueue();
  Tell(OnItemDequeue, item);
  return true;
}

// Items in slots 0, 2 and 3 move to 0, 1 and 2. This counts on GetAllItems going by slot: each
// place is then free when its item is put there.
void InventoryQueue::ReorderQueue() {
  int place = 0;
  for (const Item& item : GetAllItems()) {
    if (item->Index() != place) {
      TakeOut(item);
      Put(item, place);
    }
    ++place;
  }
}

}  // namespace Game
