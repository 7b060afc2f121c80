/*
 * Keeps the slots of an inventory: what is saved of them, how a free one is found and how a stack
 * is put in. InsertAt sets the stack's index, its inventory and the slot before it raises the
 * event, since listeners may move the stack on at once.
 */
#include "game/items/inventory_base.h"

#include <algorithm>

#include "engine/base/numbers.h"
#include "engine/reflect/description.h"
#include "game/items/usable_item_instance.h"

namespace Game {

static const Engine::Described<InventoryBase> described("Game.InventoryBase");

void InventoryBase::Describe(Engine::ClassDescription<InventoryBase>& about) {
  // A new field stays out of the saved data until it is marked with Saved(), as the events and
  // Owner do.
  about.SavesOnlyMarked();
  about.Field<&InventoryBase::maximumCapacity_>("MaximumCapacity").Saved();
  about.Field<&InventoryBase::currentMaximumCapacity_>("CurrentMaximumCapacity").Saved();
  about.Field<&InventoryBase::defaultMaximumCapacity_>("DefaultMaximumCapacity").Saved();
  about.Field<&InventoryBase::slots_>("m_Items").Saved();
  about.Field<&InventoryBase::IsStackable>("IsStackable").Saved();
}

InventoryBase::InventoryBase(int maximumCapacity, int defaultCapacity)
    : slots_(static_cast<size_t>(defaultCapacity)),
      maximumCapacity_(maximumCapacity),
      currentMaximumCapacity_(defaultCapacity),
      defaultMaximumCapacity_(defaultCapacity) {}

InventoryBase::Item InventoryBase::GetItemAt(int index) const {
  const auto slot = static_cast<size_t>(index);
  return slot < slots_.size() ? slots_[slot] : nullptr;
}

int InventoryBase::FindFirstEmptySlot() {
  const auto empty = std::find(slots_.begin(), slots_.end(), nullptr);
  return empty == slots_.end() ? -1 : static_cast<int>(empty - slots_.begin());
}

InventoryBase::Item InventoryBase::InsertAt(Item item, int index) {
  // Only -1 asks for a search. Any other negative index is refused like a full inventory, and the
  // refused item then belongs to no inventory.
  if (index == -1) index = FindFirstEmptySlot();
  if (index < 0) {
    item->SetIndex(-1);
    item->SetInventory(nullptr);
    return item;
  }
  // Read before SetInventory replaces it, because the event tells where the item came from.
  const std::shared_ptr<InventoryBase> source = item->Inventory();
  item->SetIndex(index);
  item->SetInventory(shared_from_this());
  slots_.at(static_cast<size_t>(index)) = item;
  // A stack that is put elsewhere in the same inventory, or has no units, is no news.
  if (source.get() != this && item->Quantity() > 0) onItemInsert.Raise(item, source);
  return nullptr;
}

}  // namespace Game
