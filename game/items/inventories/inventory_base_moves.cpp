/*
 * Carries units from one slot to another, within an inventory by MoveTo or between two by Trade.
 * Both look at which of the two slots are filled and then choose between filling a free slot,
 * merging into the same item and swapping. Whole stacks that stay in their inventory move as they
 * are, without news; between inventories a clone arrives and TryRemove takes the original away,
 * with the events of both sides.
 */
#include <algorithm>
#include <cstdlib>

#include "game/items/inventories/inventory_base.h"
#include "game/items/usable_item_instance.h"

// Moves within an inventory, and trades between two.
namespace Game {

static bool IsSameItem(const UsableItemInstance& a, const UsableItemInstance& b) {
  return a.IsStackable() && b.IsStackable() && a.ID() == b.ID();
}

bool InventoryBase::MoveTo(int fromIndex, int toIndex, int quantity) {
  const InventoryChange change;
  const Item from = GetItemAt(fromIndex);
  const Item to = GetItemAt(toIndex);
  // Catches one slot given twice, which succeeds, and two empty slots, which fail. Below, at most
  // one of the two is null.
  if (from == to) return from != nullptr;
  if (!to) return MoveToFreeSlot(from, toIndex, quantity);
  // With an empty source the stack at toIndex goes the other way, whatever the sign: both 3 and -3
  // bring three units. The wider type lets even the lowest int lose its sign.
  if (!from) return MoveToFreeSlot(to, fromIndex, std::abs(int64_t{quantity}));
  if (IsSameItem(*from, *to)) return TransfertQuantity(*this, from, *this, to, quantity);
  return Swap(*this, from, *this, to);
}

// The stack itself moves, so whoever works with the item needn't hear of it. Only a part becomes a new stack.
bool InventoryBase::MoveToFreeSlot(const Item& stack, int index, int64_t quantity) {
  if (stack->IsStackable() && quantity < stack->Quantity()) {
    const int units = static_cast<int>(std::min<int64_t>(quantity, stack->MaximumStack()));
    // The clone is stored first, so a refusal leaves the old stack whole. Moving 4 of 10 stores a
    // clone of 4 and then leaves 6. A quantity of zero or less ends here with false.
    return units > 0 && !InsertAt(stack->Clone(units), index) && TryRemove(stack, units, /*unequip=*/false);
  }
  // Asked before TakeOut, so a refused stack still lies where it was.
  const int slot = ChooseSlot(*stack, index);
  if (slot < 0) return false;
  TakeOut(stack);
  Put(stack, slot);
  return true;
}

bool InventoryBase::Trade(std::shared_ptr<InventoryBase> fromInventory, int fromItemIndex,
                          std::shared_ptr<InventoryBase> toInventory, int toItemIndex, int quantity) {
  if (!fromInventory || !toInventory) return false;
  if (fromInventory == toInventory) return fromInventory->MoveTo(fromItemIndex, toItemIndex, quantity);
  const InventoryChange change;
  const Item from = fromInventory->GetItemAt(fromItemIndex);
  const Item to = toInventory->GetItemAt(toItemIndex);
  if ((from && !from->IsMovable()) || (to && !to->IsMovable())) return false;
  if (!from && !to) return false;
  if (!to) return TradeToFreeSlot(*fromInventory, from, *toInventory, toItemIndex, quantity);
  if (!from) {
    return TradeToFreeSlot(*toInventory, to, *fromInventory, fromItemIndex, std::abs(int64_t{quantity}));
  }
  // A full target can't take units, so the same item then changes places as any other would.
  if (IsSameItem(*from, *to) && !to->IsStackFull()) {
    return TransfertQuantity(*fromInventory, from, *toInventory, to, quantity);
  }
  return Swap(*fromInventory, from, *toInventory, to);
}

bool InventoryBase::TradeToFreeSlot(InventoryBase& from, const Item& stack, InventoryBase& to, int index,
                                    int64_t quantity) {
  // An item that doesn't stack goes as a whole, whatever the number, as long as it isn't zero.
  if (!stack->IsStackable()) return quantity != 0 && TradeWhole(from, stack, to, index);

  // Asking for 30 of a stack of 25 that stacks to 20 moves 20.
  const int units = static_cast<int>(std::min<int64_t>(quantity, std::min(stack->Quantity(), stack->MaximumStack())));
  if (units < 1) return false;
  const Item moved = stack->Clone(units);
  int refused = 0;
  // Any slot means that TryAdd may spread the units over existing stacks; a given slot takes the
  // clone whole or refuses it whole.
  if (index == -1) {
    refused = SumOf(to.TryAdd(moved));
  } else if (to.InsertAt(moved, index)) {
    refused = units;
  }
  // The source loses just what arrived. If 3 of 8 units found no room, 5 leave it, and the answer
  // is false although they moved.
  from.TryRemove(stack, units - refused, /*unequip=*/true);
  return refused == 0;
}

bool InventoryBase::TradeWhole(InventoryBase& from, const Item& stack, InventoryBase& to, int index) {
  // Everything that can refuse is asked before the stack is removed. An index of -1 has become a
  // real slot by the time InsertAt gets it.
  const int slot = stack->Quantity() > 0 ? to.ChooseSlot(*stack, index) : -1;
  if (slot < 0) return false;
  const Item moved = stack->Clone(-1);
  from.TryRemove(stack, -1, /*unequip=*/true);
  to.InsertAt(moved, slot);
  return true;
}

bool InventoryBase::TransfertQuantity(InventoryBase& from, const Item& fromStack, InventoryBase& to,
                                      const Item& toStack, int64_t quantity) {
  // Swaps the roles and makes the quantity positive, so this happens once at most.
  if (quantity < 0) return TransfertQuantity(to, toStack, from, fromStack, -quantity);
  const int units = static_cast<int>(std::min<int64_t>(quantity, fromStack->Quantity()));
  if (units < 1) return false;
  // AddUnits runs first and its rest stays behind: of 7 units onto a stack with room for 4, 3 are
  // left and 4 are removed. With no room at all nothing is removed, and the answer is still true.
  from.TryRemove(fromStack, units - to.AddUnits(toStack, units), /*unequip=*/true);
  return true;
}

bool InventoryBase::Swap(InventoryBase& from, const Item& fromStack, InventoryBase& to, const Item& toStack) {
  const int fromIndex = fromStack->Index();
  const int toIndex = toStack->Index();
  // These references hold while neither slots_ changes its size, so ChooseSlot must not add slots
  // when it is asked about a given index.
  Item& fromSlot = from.slots_[static_cast<size_t>(fromIndex)];
  Item& toSlot = to.slots_[static_cast<size_t>(toIndex)];

  // Both slots are emptied for the question, so that each side judges the newcomer as if the stack
  // it replaces were gone. They are filled again before the answer is used, which leaves a refused
  // swap without a trace.
  fromSlot = toSlot = nullptr;
  const bool areAccepted =
      from.ChooseSlot(*toStack, fromIndex) == fromIndex && to.ChooseSlot(*fromStack, toIndex) == toIndex;
  fromSlot = fromStack;
  toSlot = toStack;
  if (!areAccepted) return false;

  if (&from == &to) {
    TakeOut(fromStack);
    TakeOut(toStack);
    from.Put(toStack, fromIndex);
    from.Put(fromStack, toIndex);
    return true;
  }
  const Item toTarget = fromStack->Clone(-1);
  const Item toSource = toStack->Clone(-1);
  // Both stacks leave before either clone arrives, so InsertAt finds the two slots empty and
  // replaces nothing.
  from.TryRemove(fromStack, -1, /*unequip=*/true);
  to.TryRemove(toStack, -1, /*unequip=*/true);
  from.InsertAt(toSource, fromIndex);
  to.InsertAt(toTarget, toIndex);
  return true;
}

}  // namespace Game
