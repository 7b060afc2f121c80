#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/scene/component.h"
#include "game/items/inventories/inventory_change.h"
#include "game/items/inventories/inventory_contents.h"

namespace Engine {
class Value;
}

namespace Game {

// What can be done with the stacks in a row of slots. See InventoryContents for what can be asked about them.
//
// It stores copies: whoever adds or trades a stack finds it again by its slot or by an identifier. A stack lies in one
// slot at most and knows which. So an inventory is held by a std::shared_ptr, also while it is being filled.
class InventoryBase : public InventoryContents,
                      public virtual Engine::Referable,
                      public std::enable_shared_from_this<InventoryBase> {
 public:
  InventoryBase() = default;  // without slots, for one that is read from a document
  InventoryBase(int maximumCapacity, int defaultCapacity);

  // Listeners may move items on. They hear of an operation when all of it is done, before it returns.
  Engine::Event<Item> onItemEquipped;
  Engine::Event<Item> onItemUnequipped;
  Engine::Event<Item> onItemUsed;
  Engine::Event<Item> OnItemUsedUp;     // a use took a unit of it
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
  bool ExtendCapacity(int amount);                                        // that is granted; the slots stay as they are
  bool ReduceCapacity(int amount);                                        // gives up empty slots at the end

  // Adding answers what didn't fit.
  Items TryAdd(Item item);
  Items TryAddRange(std::span<const Item> items);
  // These store the item itself. The first one replaces what the slot holds, and answers the item when it refuses it.
  Item InsertItemAt(Item item, int index);
  bool InsertItemWithNewSlot(Item item);

  // Takes units out of the item's slot. For an item that doesn't lie here, they come from the stacks of the same item;
  // false when there is none. -1 is the item's own quantity.
  bool TryRemoveItem(const IInventoryItem& item, int quantity);
  void Empty();  // takes out every stack
  void Clear();  // drops the slots with all that is in them, and tells nobody
  void RestoreSlots(int maximumCapacity, int defaultCapacity);  // of one that has none left

  // What can be done with an item. A copy stands for the stack in its slot when it is used, destroyed or dropped; the
  // others change the very item that they are given.
  bool Use(Item item);  // true even when the item refuses
  bool Equip(Item item);
  bool Unequip(Item item);
  bool RepairAt(Item item);
  bool DestroyItem(Item item);
  bool DropItem(Item item);
  bool UseAt(int index) { return Use(GetItemAt(index)); }
  bool EquipAt(int index) { return Equip(GetItemAt(index)); }
  bool UnequipAt(int index) { return Unequip(GetItemAt(index)); }
  bool RepairAt(int index) { return RepairAt(GetItemAt(index)); }
  bool DestroyAt(int index) { return DestroyItem(GetItemAt(index)); }
  Item DropAt(int index);  // answers what was dropped

  // Moves units to another slot, here or in another inventory. The same item takes as many as fit on top of it; any
  // other changes places. A negative quantity goes the other way, and index -1 stands for any slot. False when a side
  // refuses, or when index -1 found no room for a rest.
  //
  // Only a trade asks whether an item may be moved. A whole stack that only changes its place in an inventory is no
  // news: it stays equipped, and in the hand of whoever holds it.
  bool MoveTo(int fromIndex, int toIndex, int quantity);
  static bool Trade(std::shared_ptr<InventoryBase> fromInventory, int fromItemIndex,
                    std::shared_ptr<InventoryBase> toInventory, int toItemIndex, int quantity);

  // Whether there is no room for so many units. It is careful: ten of an item that stacks to ten ask for three slots.
  bool IsFull(bool checkStackable) const;  // no slot is empty, and with checkStackable no stack has room either
  bool IsFull(const IInventoryItem& item) const;
  bool IsFull(const IInventoryItem& item, int quantity) const { return !Grows() && !HasRoomFor(item, quantity); }
  bool IsFull(std::span<const Item> items) const;
  template <class T>
  bool IsFull(T*) const = delete;  // it would pass for the flag

  virtual bool IsQueue() const { return false; }  // of a building that works on the items
  virtual bool MergesStacks() const { return IsStackable; }

  static void Describe(Engine::ClassDescription<InventoryBase>& about);

 protected:
  // How the kinds of inventories differ
  virtual bool Grows() const { return false; }  // by a slot whenever it has none left
  virtual bool HasRoomFor(const IInventoryItem& item, int64_t quantity) const;
  virtual int ChooseSlot(const UsableItemInstance& item, int index);  // for one that is put there; -1 refuses it
  virtual void OnInserted(const Item& item, const std::shared_ptr<InventoryBase>& source);

  // These keep the slots right and tell nobody.
  void Put(const Item& item, int index);
  static void TakeOut(Item item);  // of the slot that it lies in, if any

  int FindFirstEmptySlot();  // -1 when there is none

  // The steps of changes, each of which begins with an InventoryChange.
  Item InsertAt(Item item, int index);                         // -1 is any slot
  bool TryRemove(Item stack, int quantity, bool unequip);      // a negative quantity, or one that doesn't stack, is all
  void TakeFrom(const Items& stacks, int quantity);            // of one after the other; as many as there are
  int AddUnits(const Item& stack, int quantity);               // answers the rest
  int TryStack(const UsableItemInstance& item, int quantity);  // onto the stacks of that item; answers the rest
  template <class... Args>
  void Tell(Engine::Event<Args...>& event, std::type_identity_t<Args>... args) {
    if (!event.HasSubscribers()) return;
    InventoryChange::Report(
        [inventory = shared_from_this(), &event, ... args = std::move(args)] { event.Raise(args...); });
  }

 private:
  int64_t CountNewStacks(const UsableItemInstance& item, int64_t quantity) const;
  Item FindStackOf(const IInventoryItem* item) const;
  void Leave(const Item& stack, bool unequip, Engine::Event<Item>& news);
  void ReportWear(const Item& item);
  void PutItemsInPlace(const Engine::Value& context);

  bool MoveToFreeSlot(const Item& stack, int index, int64_t quantity);
  static bool TradeToFreeSlot(InventoryBase& from, const Item& stack, InventoryBase& to, int index, int64_t quantity);
  static bool TradeWhole(InventoryBase& from, const Item& stack, InventoryBase& to, int index);
  static bool TransfertQuantity(InventoryBase& from, const Item& fromStack, InventoryBase& to, const Item& toStack,
                                int64_t quantity);
  static bool Swap(InventoryBase& from, const Item& fromStack, InventoryBase& to, const Item& toStack);

  int maximumCapacity_ = 0;
  int currentMaximumCapacity_ = 0;
  int defaultMaximumCapacity_ = 0;
};

}  // namespace Game
