#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/scene/component.h"
#include "game/data/item_contracts.h"

namespace Game {

class UsableItemInstance;

// A row of slots, each empty or with one stack of items.
//
// It stores copies: whoever adds, moves or trades a stack finds it again by its slot or by an identifier. An inventory
// is held by a std::shared_ptr, because its stacks know where they lie.
class InventoryBase : public virtual Engine::Referable, public std::enable_shared_from_this<InventoryBase> {
 public:
  using Item = std::shared_ptr<UsableItemInstance>;  // none for an empty slot, and where there is nothing to answer
  using Items = std::vector<Item>;

  InventoryBase() = default;  // without slots, for one that is read from a document
  InventoryBase(int maximumCapacity, int defaultCapacity);

  // Listeners move items on in the middle of the operation that they hear of. So an event comes when all is consistent,
  // and after it nobody may rely on a slot, an index, a reference or an iterator of before.
  Engine::Event<Item> onItemEquipped;
  Engine::Event<Item> onItemUnequipped;
  Engine::Event<Item> onItemUsed;
  Engine::Event<Item> onItemDestroyed;  // it left its slot, for whatever reason but a drop
  Engine::Event<Item> onItemDropped;
  Engine::Event<Item> onItemRepaired;
  Engine::Event<Item, std::shared_ptr<InventoryBase>> onItemInsert;  // with the inventory that it came from, if any
  Engine::Event<Item> onItemBroken;
  Engine::Event<Item> onItemDurabilityChanged;
  Engine::Event<Item, int> onItemRemoveQuantity;  // a part of a stack was taken
  Engine::Event<Item, int> onItemAddQuantity;     // units were merged into a stack
  Engine::Event<int> onCapacityExtended;          // with the new one
  Engine::Event<int> onCapacityReduced;

  bool IsStackable = true;               // else every item takes a slot of its own
  Engine::Ref<Engine::Component> Owner;  // hears when an item breaks

  // In slots
  int MaximumCapacity() const { return maximumCapacity_; }  // how far it can be extended
  int CurrentMaximumCapacity() const { return currentMaximumCapacity_; }
  int DefaultMaximumCapacity() const { return defaultMaximumCapacity_; }  // that it began with
  int CurrentCapacity() const;                                            // slots in use
  bool IsEmpty() const { return CurrentCapacity() == 0; }
  bool ExtendCapacity(int amount);
  bool ReduceCapacity(int amount);

  // Slots
  Item GetItemAt(int index) const;  // none outside the slots
  bool IsSlotEmpty(int index) const;
  Item InsertItemAt(Item item, int index) { return InsertAt(std::move(item), index); }  // answers what it refuses
  bool InsertItemWithNewSlot(Item item);
  void Empty();  // takes out every stack
  void Clear();  // drops the slots with all that is in them, and tells nobody

  // Adding answers what didn't fit.
  Items TryAdd(Item item);
  Items TryAddRange(std::span<const Item> items);
  // Takes units from the item's slot, or of the same item anywhere when it lies in none. -1 is the item's own quantity.
  bool TryRemoveItem(const IInventoryItem& item, int quantity);

  bool Use(Item item);
  bool Equip(Item item);
  bool Unequip(Item item);
  bool RepairAt(Item item);
  bool DropItem(Item item);
  bool DestroyItem(Item item);

  bool IsFull(bool checkStackable) const;
  bool IsFull(const IInventoryItem& item) const;
  bool IsFull(const IInventoryItem& item, int quantity) const;

  virtual bool IsQueue() const { return false; }  // of a building that works on the items

  static void Describe(Engine::ClassDescription<InventoryBase>& about);

 protected:
  virtual int FindFirstEmptySlot();  // -1 when there is none
  // Replaces what the slot holds. -1 is the first empty slot. Answers the item when it is refused.
  virtual Item InsertAt(Item item, int index);

  Items slots_;

 private:
  int maximumCapacity_ = 0;
  int currentMaximumCapacity_ = 0;
  int defaultMaximumCapacity_ = 0;
};

}  // namespace Game
