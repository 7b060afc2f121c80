/*
 * Takes units and stacks out of the slots, and uses, equips, repairs, destroys or drops items.
 * FindStackOf first turns what the caller holds into the stack that really lies here, and stacks
 * that go for good pass through Leave, which unequips them if asked, empties the slot and tells
 * the fitting event. Clear alone goes around Leave and stays silent.
 */
#include <algorithm>

#include "engine/base/log.h"
#include "game/core/owned_things.h"
#include "game/effects/events/gameplay_event.h"
#include "game/effects/tags/gameplay_tags.h"
#include "game/items/inventories/inventory_base.h"
#include "game/items/usable_item_instance.h"

// Removing items, and what else can be done with them.
namespace Game {

// Callers may hold a copy of a stack, or a stack of another inventory whose slot has the same number.
Item InventoryBase::FindStackOf(const IInventoryItem* item) const {
  if (!item || item->Inventory().get() != this) return nullptr;
  const Item stack = GetItemAt(item->Index());
  // The slot may hold something else by now, so an item with another identifier isn't taken for
  // the stack.
  return stack && stack->ID() == item->ID() ? stack : nullptr;
}

void InventoryBase::Leave(const Item& stack, bool unequip, Engine::Event<Item>& news) {
  // Comes before TakeOut, so the item is unequipped while it still has its slot and inventory. An
  // item that refuses leaves all the same, since the answer isn't looked at.
  if (unequip) Unequip(stack);
  TakeOut(stack);
  Tell(news, stack);
}

bool InventoryBase::TryRemove(Item stack, int quantity, bool unequip) {
  if (!stack || quantity == 0) return false;
  if (quantity < 0 || !stack->IsStackable()) {
    Leave(stack, unequip, onItemDestroyed);
    return true;
  }
  // Asking for 8 of 5 takes 5 and still succeeds; the stack then leaves its slot as used up.
  const int taken = std::min(quantity, stack->Quantity());
  stack->RemoveQuantity(taken);
  if (stack->Quantity() > 0) {
    Tell(onItemRemoveQuantity, stack, taken);
  } else {
    Leave(stack, /*unequip=*/false, onItemDestroyed);
  }
  return true;
}

bool InventoryBase::TryRemoveItem(const IInventoryItem& item, int quantity) {
  const InventoryChange change;
  const int units = quantity == -1 ? item.Quantity() : quantity;
  if (const Item stack = FindStackOf(&item)) return TryRemove(stack, units, /*unequip=*/true);
  const Items stacks = GetStacks(item.ID());
  TakeFrom(stacks, units);
  // True even if the stacks held less than was asked for: of 12 units wanted from stacks of 5 and
  // 4, 9 go.
  return !stacks.empty();
}

void InventoryBase::TakeFrom(const Items& stacks, int quantity) {
  for (const Item& stack : stacks) {
    // 7 units from stacks of 5 and 4 take 5, then 2. Once nothing is left to take, TryRemove gets
    // 0 and leaves the remaining stacks alone.
    const int taken = std::clamp(quantity, 0, stack->Quantity());
    TryRemove(stack, taken, /*unequip=*/true);
    quantity -= taken;
  }
}

void InventoryBase::Empty() {
  const InventoryChange change;
  // A stack without units would ask for 0, which TryRemove ignores, so at least 1 is asked for to
  // make it leave too.
  for (const Item& stack : GetAllItems()) TryRemove(stack, std::max(1, stack->Quantity()), /*unequip=*/true);
}

void InventoryBase::Clear() {
  // Whoever still holds one of these items must not find this inventory or an old index in it once
  // the slots are gone.
  for (const Item& stack : GetAllItems()) TakeOut(stack);
  slots_.clear();
}

static bool IsFound(const Item& item) {
  if (!item) Engine::Log::Error("[Inventory.Use] Can NOT find the item");
  return item != nullptr;
}

bool InventoryBase::Use(Item item) {
  if (!IsFound(item)) return false;
  const InventoryChange change;
  const Item stack = FindStackOf(item.get());
  // An item that doesn't lie here is used itself, and no slot changes.
  const Item& used = stack ? stack : item;
  // Read before the use, as the comparison below is how a spent unit is noticed.
  const int units = used->Quantity();
  if (used->Use()) Tell(onItemUsed, used);
  if (stack && stack->Quantity() < units) Tell(OnItemUsedUp, stack);
  if (used->IsBreakable()) ReportWear(used);
  // Comes last, so that news of use and wear precedes the news that the stack is gone.
  if (stack && stack->Quantity() < 1) Leave(stack, /*unequip=*/true, onItemDestroyed);
  return true;
}

void InventoryBase::ReportWear(const Item& item) {
  if (item->Durability() > 0) return Tell(onItemDurabilityChanged, item);
  // The owner and item are captured by value because this may run later, when the change ends; the
  // owner is checked at that point. It is reported before onItemBroken and so runs first.
  InventoryChange::Report([owner = Owner, item] {
    using namespace GameplayEffects;
    if (!owner) return;
    const GameplayTag broken = GameplayTags::RequestDynamicTag("Event.Item.Status.Broken", *item);
    GameplayEvent::Raise(owner->Object(), &owner->Object(), broken);
  });
  Tell(onItemBroken, item);
}

bool InventoryBase::Equip(Item item) {
  if (!IsFound(item)) return false;
  // Equipping an item that already was equipped can succeed, but it tells nobody.
  const bool wasEquipped = item->IsEquipped();
  if (!item->Equip()) return false;
  if (!wasEquipped) Tell(onItemEquipped, item);
  return true;
}

bool InventoryBase::Unequip(Item item) {
  if (!IsFound(item)) return false;
  const bool wasEquipped = item->IsEquipped();
  if (!item->Unequip()) return false;
  if (wasEquipped) Tell(onItemUnequipped, item);
  return true;
}

bool InventoryBase::RepairAt(Item item) {
  if (!IsFound(item) || !item->Repair()) return false;
  Tell(onItemRepaired, item);
  return true;
}

bool InventoryBase::DestroyItem(Item item) {
  const InventoryChange change;
  const Item stack = FindStackOf(item.get());
  // The item itself can refuse to be destroyed and then stays in its slot. Dropping doesn't ask
  // it.
  if (!stack || !stack->Destroy()) return false;
  Leave(stack, /*unequip=*/true, onItemDestroyed);
  return true;
}

bool InventoryBase::DropItem(Item item) {
  const InventoryChange change;
  const Item stack = FindStackOf(item.get());
  if (stack) Leave(stack, /*unequip=*/true, onItemDropped);
  return stack != nullptr;
}

Item InventoryBase::DropAt(int index) {
  // Fetched before the drop, since the slot is empty afterwards. An empty slot gives null, which
  // DropItem answers with false.
  const Item stack = GetItemAt(index);
  return DropItem(stack) ? stack : nullptr;
}

}  // namespace Game
