/*
 * Keeps stacks of items in slots_ and makes each slot agree with the index and inventory that its
 * stack stores. Adding starts in TryAdd, which fills up matching stacks through TryStack and hands
 * each rest as a clone to InsertAt, where ChooseSlot picks the place, TakeOut clears the old slot
 * and Put writes the new one. Tell hands the news to InventoryChange, which holds it back until
 * the outermost running change ends, so listeners see finished slots.
 */
#include "game/items/inventories/inventory_base.h"

#include <algorithm>

#include "engine/reflect/description.h"
#include "game/items/usable_item_instance.h"

namespace Game {

static const Engine::Described<InventoryBase> inventoryBaseClass("Game.InventoryBase");

void InventoryBase::Describe(Engine::ClassDescription<InventoryBase>& about) {
  about.SavesOnlyMarked().AfterLoad<&InventoryBase::PutItemsInPlace>();
  about.Field<&InventoryBase::maximumCapacity_>("MaximumCapacity").Saved();
  about.Field<&InventoryBase::currentMaximumCapacity_>("CurrentMaximumCapacity").Saved();
  about.Field<&InventoryBase::defaultMaximumCapacity_>("DefaultMaximumCapacity").Saved();
  about.Field<&InventoryBase::slots_>("m_Items").Saved().KeepsPlaces();
  about.Field<&InventoryBase::IsStackable>("IsStackable").Saved();
}

InventoryBase::InventoryBase(int maximumCapacity, int defaultCapacity) {
  RestoreSlots(maximumCapacity, defaultCapacity);
}

void InventoryBase::RestoreSlots(int maximumCapacity, int defaultCapacity) {
  // Capacities are taken over by an inventory without slots alone; with even one empty slot the
  // call changes nothing.
  if (!slots_.empty()) return;
  maximumCapacity_ = maximumCapacity;
  currentMaximumCapacity_ = defaultMaximumCapacity_ = defaultCapacity;
  // Without the max, a default of -1 would become a huge size_t.
  slots_.resize(static_cast<size_t>(std::max(0, defaultCapacity)));
}

// Documents also come from other players. One may name a stack twice, or lack an item that this version of the game
// doesn't know.
void InventoryBase::PutItemsInPlace(const Engine::Value&) {
  constexpr int mostSlots = 2'000;  // with the most units that are read for a stack, no sum overflows
  if (slots_.size() > mostSlots) slots_.resize(mostSlots);
  for (int* capacity : {&maximumCapacity_, &currentMaximumCapacity_, &defaultMaximumCapacity_}) {
    *capacity = std::clamp(*capacity, 0, mostSlots);
  }
  // Afterwards a stack lies in one slot at most. Say slots 2 and 5 name the same one: once it was
  // put in slot 2, meeting it again at 5 makes TakeOut clear slot 2 before Put writes slot 5.
  for (int slot = 0; slot < std::ssize(slots_); ++slot) {
    const Item item = GetItemAt(slot);
    if (!item) continue;
    TakeOut(item);
    Put(item, slot);
  }
}

bool InventoryBase::ExtendCapacity(int amount) {
  // With a maximum of 20 and a current capacity of 15, an amount of 5 is granted and 6 is refused.
  if (amount > maximumCapacity_ - currentMaximumCapacity_) return false;
  currentMaximumCapacity_ += amount;
  Tell(onCapacityExtended, currentMaximumCapacity_);
  return true;
}

bool InventoryBase::ReduceCapacity(int amount) {
  if (amount > currentMaximumCapacity_ - defaultMaximumCapacity_) return false;
  // The loop below stops at the first filled slot from the end, so slots_ can stay longer than the
  // capacity: going from 12 to 10 with a stack in the last slot keeps all 12.
  currentMaximumCapacity_ -= amount;
  while (std::ssize(slots_) > currentMaximumCapacity_ && !slots_.back()) slots_.pop_back();
  Tell(onCapacityReduced, currentMaximumCapacity_);
  return true;
}

int InventoryBase::FindFirstEmptySlot() {
  const auto empty = std::ranges::find(slots_, nullptr);
  if (empty != slots_.end()) return static_cast<int>(empty - slots_.begin());
  if (!Grows()) return -1;
  slots_.emplace_back();
  // All three capacities follow the number of slots here, which is why the new slot's index is the
  // maximum less one.
  maximumCapacity_ = currentMaximumCapacity_ = defaultMaximumCapacity_ = static_cast<int>(slots_.size());
  return maximumCapacity_ - 1;
}

int InventoryBase::ChooseSlot(const UsableItemInstance&, int index) {
  if (index == -1) return FindFirstEmptySlot();
  // The cast turns other negative indexes, such as -5, into huge numbers, so one comparison
  // refuses both ends.
  return static_cast<size_t>(index) < slots_.size() ? index : -1;
}

// The index must lie within slots_, and the item must have left its old slot, because its old
// index is overwritten here. A different stack in the target slot would be overwritten while still
// believing that it lies there.
void InventoryBase::Put(const Item& item, int index) {
  item->SetIndex(index);
  item->SetInventory(shared_from_this());
  slots_[static_cast<size_t>(index)] = item;
}

void InventoryBase::TakeOut(Item item) {
  const std::shared_ptr<InventoryBase> inventory = item->Inventory();
  // An item can name an inventory without lying in it, as the rest of a stack does in TryAdd, so
  // the slot is cleared only if it really holds this item.
  if (inventory && inventory->GetItemAt(item->Index()) == item) {
    inventory->slots_[static_cast<size_t>(item->Index())] = nullptr;
  }
  item->SetIndex(-1);
  item->SetInventory(nullptr);
}

Item InventoryBase::InsertAt(Item item, int index) {
  // The slot is chosen while the item still lies in its old one, so for -1 its own slot doesn't
  // count as empty. A refused item has left its old slot all the same when it is answered.
  const int slot = ChooseSlot(*item, index);
  // Must be read before TakeOut, which resets the item's inventory.
  const std::shared_ptr<InventoryBase> source = item->Inventory();
  TakeOut(item);
  if (slot < 0) return item;
  // The replaced stack ends up in no slot, and no event tells of it.
  if (const Item replaced = GetItemAt(slot)) TakeOut(replaced);
  Put(item, slot);
  OnInserted(item, source);
  return nullptr;
}

void InventoryBase::OnInserted(const Item& item, const std::shared_ptr<InventoryBase>& source) {
  if (source.get() != this && item->Quantity() > 0) Tell(onItemInsert, item, source);
}

Item InventoryBase::InsertItemAt(Item item, int index) {
  const InventoryChange change;
  return InsertAt(std::move(item), index);
}

bool InventoryBase::InsertItemWithNewSlot(Item item) {
  // Neither ChooseSlot nor Grows is asked, so this works beyond the current capacity, which stays
  // as it is. OnInserted isn't called either.
  TakeOut(item);
  slots_.emplace_back();
  Put(item, static_cast<int>(slots_.size()) - 1);
  maximumCapacity_ = std::max(maximumCapacity_, static_cast<int>(slots_.size()));
  return true;
}

Items InventoryBase::TryAdd(Item item) {
  const InventoryChange change;
  Items leftovers;
  const auto store = [&](const Item& stack) {
    if (InsertAt(stack, -1)) leftovers.push_back(stack);
  };
  if (!item->IsStackable() || !MergesStacks()) {
    if (item->Quantity() > 0) store(item->Clone(-1));
    return leftovers;
  }
  // The stack that isn't full comes first. The others fill it up, so that it ends up last.
  const int full = item->MaximumStack();
  // 25 units that stack to 10 come as 5, 10 and 10. Onto a stack of 3, the 5 make it 8; the next
  // 10 fill it and leave 8 for a new slot; the last 10 fill that one and leave 8 again. The slots
  // end with 10, 10 and 8.
  for (int left = item->Quantity(); left > 0;) {
    const int piece = left % full > 0 ? left % full : full;
    left -= piece;
    const int rest = TryStack(*item, piece);
    if (rest == 0) continue;
    const Item stack = item->Clone(rest);
    if (rest < piece) stack->SetInventory(shared_from_this());  // the rest of a stack that came is no news
    store(stack);
  }
  return leftovers;
}

Items InventoryBase::TryAddRange(std::span<const Item> items) {
  // Each TryAdd opens a change of its own, but the outer one collects the news, so nobody hears of
  // the first item before the last is stored.
  const InventoryChange change;
  Items leftovers;
  for (const Item& item : items) std::ranges::move(TryAdd(item), std::back_inserter(leftovers));
  return leftovers;
}

int InventoryBase::TryStack(const UsableItemInstance& item, int quantity) {
  for (const Item& stack : slots_) {
    if (quantity == 0) break;
    if (stack && stack->IsStackable() && stack->ID() == item.ID()) quantity = AddUnits(stack, quantity);
  }
  return quantity;
}

int InventoryBase::AddUnits(const Item& stack, int quantity) {
  // 7 units onto 8 of 10 add 2 and answer 5. A stack without room answers the whole quantity and
  // tells nothing.
  const int fitting = std::min(quantity, stack->RemainingStack());
  if (fitting < 1) return quantity;
  stack->AddQuantity(fitting);
  Tell(onItemAddQuantity, stack, fitting);
  return quantity - fitting;
}

}  // namespace Game
