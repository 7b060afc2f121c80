#pragma once

#include <limits>

#include "game/core/owned_things.h"
#include "game/items/usable_item_instance.h"

namespace Game {

// What a slot can hold: an owned stack, or a record that stands for an item which nobody has yet.
class SlotItem : public std::shared_ptr<IInventoryItem> {
 public:
  SlotItem() = default;
  SlotItem(ItemBaseData* record) : shared_ptr(shared_ptr<void>(), record) {}  // records need no owner
  template <std::derived_from<UsableItemInstance> Kind>
  SlotItem(std::shared_ptr<Kind> stack) : shared_ptr(std::move(stack)) {}

  // Empty without an item
  std::string ID() const;
  std::string SubCategoryID() const;
};

// A numbered place of an InventoryInstance. It counts its units itself, whatever the stack says.
class InventorySlotInstance {
 public:
  InventorySlotInstance() = default;
  explicit InventorySlotInstance(int index) : Index(index) {}

  int Index = 0;
  int Quantity = 0;

  const SlotItem& Item() const { return item_; }  // none in an empty slot
  void SetItem(const SlotItem& item);
  Game::Item ItemInstance() const { return GetItemInstance<UsableItemInstance>(); }
  const std::string& ID() const { return id_; }  // of a held record; empty for a stack
  template <class T>
  T* GetItemAs() const {
    return dynamic_cast<T*>(item_.get());
  }
  template <class T>
  std::shared_ptr<T> GetItemInstance() const {
    return std::dynamic_pointer_cast<T>(item_);
  }
  bool Holds(const IInventoryItem& item) const { return item_ && item_->ID() == item.ID(); }
  int FreeQuantity() const;  // below 0 in a slot that holds more than a stack

  void Clear();
  // Puts what this slot holds on top of the same item, without a limit; changes places with anything else.
  void SwapWith(InventorySlotInstance& other);
  void MoveTo(InventorySlotInstance& other);  // replaces what the other one held

  // Finds the saved record again. A slot whose record is missing keeps its identifier: the record may come back.
  void InstanceLoaded(const MetaDataManagerComponent& metaData);

  static void Describe(Engine::ClassDescription<InventorySlotInstance>& about);

 private:
  void SetItemInstance(const Game::Item& stack) { SetItem(stack); }

  SlotItem item_;
  std::string id_;
};

}  // namespace Game
