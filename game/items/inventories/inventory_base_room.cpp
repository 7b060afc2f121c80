#include <algorithm>
#include <map>

#include "game/items/inventories/inventory_base.h"
#include "game/items/usable_item_instance.h"

// Whether there is room for more.
namespace Game {

using Stack = UsableItemInstance;

bool InventoryBase::IsFull(bool checkStackable) const {
  return !Grows() && std::ranges::all_of(
                         slots_, [&](const Item& stack) { return stack && (!checkStackable || stack->IsStackFull()); });
}

bool InventoryBase::IsFull(const IInventoryItem& item) const {
  return IsFull(item, dynamic_cast<const Stack*>(&item) ? item.Quantity() : 1);
}

// How many stacks the units fill, rounded up or down as the caller wants.
static int64_t FullStacks(const IInventoryItem& item, int64_t units) {
  return units / std::max(1, item.MaximumStack());
}

bool InventoryBase::HasRoomFor(const IInventoryItem& item, int64_t quantity) const {
  const int emptySlots = GetCountOfEmptySlots();
  if (!item.IsStackable()) return emptySlots >= quantity;
  const int64_t left = quantity - GetStackableSlotAvailable(item.ID());
  if (left <= 0) return true;
  const int64_t stacks = FullStacks(item, left);
  return emptySlots > stacks + stacks % 2;
}

// Each item may fit alone and all of them not.
bool InventoryBase::IsFull(std::span<const Item> items) const {
  if (Grows()) return false;
  int64_t slots = 0;
  std::map<std::string, std::pair<Item, int64_t>> stackable;
  for (const Item& item : items) {
    if (item->IsStackable()) {
      auto& [any, quantity] = stackable[item->ID()];
      any = item;
      quantity += item->Quantity();
    } else {
      if (!HasRoomFor(*item, item->Quantity())) return true;
      slots += item->Quantity();
    }
  }
  for (const auto& [id, sum] : stackable) {
    const auto& [item, quantity] = sum;
    if (!HasRoomFor(*item, quantity)) return true;
    const int64_t left = std::max<int64_t>(0, quantity - GetStackableSlotAvailable(id));
    slots += FullStacks(*item, left + std::max(1, item->MaximumStack()) - 1);
  }
  return slots > GetCountOfEmptySlots();
}

}  // namespace Game
