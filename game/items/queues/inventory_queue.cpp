#include "game/items/queues/inventory_queue.h"

#include "engine/reflect/description.h"
#include "game/items/usable_item_instance.h"

namespace Game {

static const Engine::Described<InventoryQueue> described("Game.InventoryQueue");

void InventoryQueue::Describe(Engine::ClassDescription<InventoryQueue>& about) {
  about.Base<CategoryInventory>();
}

bool InventoryQueue::Enqueue(Item item) {
  return InventoryNews::TellAfter([&] {
    if (!item || !HasRoom() || !TakeIn(item, item->Quantity())) return false;
    Tell(OnItemEnqueue, item);
    return true;
  });
}

bool InventoryQueue::TakeIn(const Item& item, int quantity) {
  ReorderQueue();  // an item may have been taken out of the middle
  if (const auto inventory = item->Inventory()) {
    return Trade(inventory, item->Index(), shared_from_this(), -1, quantity);
  }
  return TryAdd(item).empty();
}

bool InventoryQueue::Dequeue() {
  return InventoryNews::TellAfter([&] {
    const Item first = GetFirstItem();
    if (!first) return false;
    const bool hasLeft = TargetInventory ? Trade(shared_from_this(), 0, TargetInventory, -1, first->Quantity())
                                         : TryRemoveType(*first, 1);
    if (!hasLeft) return false;
    ReorderQueue();
    Tell(OnItemDequeue, first);
    return true;
  });
}

bool InventoryQueue::Collect(std::shared_ptr<InventoryBase> toInventory) {
  TargetInventory = std::move(toInventory);
  return TargetInventory && Dequeue();
}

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
