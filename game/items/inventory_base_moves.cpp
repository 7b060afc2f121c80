/*
 * Moves stacks between two slots, of one inventory or of two. MoveTo and Trade look at what both
 * slots hold and choose between moving to a free slot, merging and swapping. They run inside
 * InventoryNews::TellAfter, so reported news waits until the work is done. Moves to a free slot
 * and swaps put a clone at the target, so a pointer to the old stack doesn't lead to the new one.
 */
#include <algorithm>
#include <cstdlib>

#include "game/items/inventory_base.h"
#include "game/items/usable_item_instance.h"

// Moves within an inventory, and trades between two.
namespace Game {

static bool IsSameItem(const UsableItemInstance& a, const UsableItemInstance& b) {
  return a.IsStackable() && b.IsStackable() && a.ID() == b.ID();
}

bool InventoryBase::MoveTo(int fromIndex, int toIndex, int quantity) {
  return InventoryNews::TellAfter([&] {
    const Item from = GetItemAt(fromIndex);
    const Item to = GetItemAt(toIndex);
    // Equal means the same slot or two empty ones. The first succeeds with nothing done, the
    // second fails.
    if (from == to) return from != nullptr;
    if (!to) return MoveToFreeSlot(*this, from, *this, toIndex, quantity);
    // With an empty source the move runs backwards, from toIndex to fromIndex. The quantity is
    // widened first because the absolute value of the lowest int doesn't fit in an int.
    if (!from) return MoveToFreeSlot(*this, to, *this, fromIndex, std::abs(int64_t{quantity}));
    if (IsSameItem(*from, *to)) return TransfertQuantity(*this, from, *this, to, quantity);
    return Swap(*this, from, *this, to);
  });
}

bool InventoryBase::Trade(std::shared_ptr<InventoryBase> fromInventory, int fromItemIndex,
                          std::shared_ptr<InventoryBase> toInventory, int toItemIndex, int quantity) {
  if (!fromInventory || !toInventory) return false;
  if (fromInventory == toInventory) return fromInventory->MoveTo(fromItemIndex, toItemIndex, quantity);
  return InventoryNews::TellAfter([&] {
    const Item from = fromInventory->GetItemAt(fromItemIndex);
    const Item to = toInventory->GetItemAt(toItemIndex);
    // Only a trade asks this; moves within one inventory have already gone to MoveTo.
    if ((from && !from->IsMovable()) || (to && !to->IsMovable())) return false;
    if (!from && !to) return false;
    if (!to) return MoveToFreeSlot(*fromInventory, from, *toInventory, toItemIndex, quantity);
    if (!from) {
      return MoveToFreeSlot(*toInventory, to, *fromInventory, fromItemIndex, std::abs(int64_t{quantity}));
    }
    // A full stack can take no more units, so a trade swaps the two instead.
    if (IsSameItem(*from, *to) && !to->IsStackFull()) {
      return TransfertQuantity(*fromInventory, from, *toInventory, to, quantity);
    }
    return Swap(*fromInventory, from, *toInventory, to);
  });
}

bool InventoryBase::MoveToFreeSlot(InventoryBase& from, const Item& stack, InventoryBase& to, int index,
                                   int64_t quantity) {
  const bool isTrade = &from != &to;
  // An item that doesn't stack moves whole whatever the quantity, except that 0 refuses a trade.
  if (!stack->IsStackable()) return (quantity != 0 || !isTrade) && MoveWhole(from, stack, to, index);

  // Capped by the stack and by its maximum: asking for 50 of a stack of 30 with a maximum of 20
  // moves 20. A negative quantity ends at the next line.
  const int units = static_cast<int>(std::min<int64_t>(quantity, std::min(stack->Quantity(), stack->MaximumStack())));
  if (units < 1) return false;
  const Item moved = stack->Clone(units);
  int refused = 0;
  if (isTrade && index == -1) {
    for (const Item& leftover : to.TryAdd(moved)) refused += leftover->Quantity();
  } else if (to.InsertAt(moved, index)) {
    refused = units;
  }
  // Only what arrived leaves the source: of 20 units with 5 refused, 15 are removed and the answer
  // is false.
  from.TryRemove(stack, units - refused, true);
  return refused == 0;
}

bool InventoryBase::MoveWhole(InventoryBase& from, const Item& stack, InventoryBase& to, int index) {
  // The slot is settled before anything changes, so a refusal leaves both inventories as they
  // were.
  const int slot = stack->Quantity() > 0 ? to.ChooseSlot(*stack, index) : -1;
  if (slot < 0) return false;
  const Item moved = stack->Clone(-1);
  from.TryRemove(stack, -1, &from != &to);
  to.InsertAt(moved, slot);
  return true;
}

bool InventoryBase::TransfertQuantity(InventoryBase& from, const Item& fromStack, InventoryBase& to,
                                      const Item& toStack, int64_t quantity) {
  // A negative quantity goes the other way: -5 takes 5 units from toStack into fromStack.
  if (quantity < 0) return TransfertQuantity(to, toStack, from, fromStack, -quantity);
  const int units = static_cast<int>(std::min<int64_t>(quantity, fromStack->Quantity()));
  if (units < 1) return false;
  // What AddUnits answers stays in the source: of 10 units with 4 answered, 6 are removed.
  from.TryRemove(fromStack, units - to.AddUnits(toStack, units), true);
  return true;
}

// Within an inventory nobody hears of it.
bool InventoryBase::Swap(InventoryBase& from, const Item& fromStack, InventoryBase& to, const Item& toStack) {
  const int fromIndex = fromStack->Index();
  const int toIndex = toStack->Index();
  Item& fromSlot = from.slots_[static_cast<size_t>(fromIndex)];
  Item& toSlot = to.slots_[static_cast<size_t>(toIndex)];

  // Both slots are emptied just for the question, so that neither stack stands in the other's way.
  // They are filled again before the answer is used, so a refused swap changes nothing.
  fromSlot = toSlot = nullptr;
  const bool areAccepted =
      from.ChooseSlot(*toStack, fromIndex) == fromIndex && to.ChooseSlot(*fromStack, toIndex) == toIndex;
  fromSlot = fromStack;
  toSlot = toStack;
  if (!areAccepted) return false;

  const Item toTarget = fromStack->Clone(-1);
  const Item toSource = toStack->Clone(-1);
  if (&from == &to) {
    TakeOut(fromStack);
    TakeOut(toStack);
    from.Put(toSource, fromIndex);
    from.Put(toTarget, toIndex);
    return true;
  }
  // Both stacks leave before either clone goes in, so each clone finds its slot vacated.
  from.TryRemove(fromStack, -1, true);
  to.TryRemove(toStack, -1, true);
  from.InsertAt(toSource, fromIndex);
  to.InsertAt(toTarget, toIndex);
  return true;
}

}  // namespace Game
