#pragma once

#include "game/items/inventories/category_inventory.h"

namespace Game {

// Items that wait for their turn in a building: the first one in is the first one out. They lie in the lowest slots.
class InventoryQueue : public CategoryInventory {
 public:
  using CategoryInventory::CategoryInventory;

  Engine::Event<Item> OnItemEnqueue;  // with the item as it was given, not the copy that lies here
  Engine::Event<Item> OnItemDequeue;
  std::weak_ptr<InventoryBase> TargetInventory;  // where Dequeue puts the first item; without one, a unit is lost

  Item GetFirstItem() const { return GetItemAt(0); }
  virtual bool Enqueue(Item item);  // takes it out of the inventory that it lies in
  virtual bool Dequeue();
  bool Collect(std::shared_ptr<InventoryBase> toInventory);  // the first item
  bool Collect(Item item, std::shared_ptr<InventoryBase> toInventory);
  bool HasRoom() const { return CurrentCapacity() < DefaultMaximumCapacity(); }
  bool CanEnqueue(const UsableItemInstance& item) const;  // for whoever takes a payment first
  bool IsQueue() const override { return true; }

  static void Describe(Engine::ClassDescription<InventoryQueue>& about);

 protected:
  bool TakeIn(const Item& item, int quantity);
  void ReorderQueue();  // closes the gaps

 private:
  bool CanTakeIn(const UsableItemInstance& item) const;
  bool FitsWhole(const UsableItemInstance& item) const;  // exactly; IsFull is more careful
};

}  // namespace Game
