/*
 * Decides whether more units fit, by setting the empty slots against the new stacks that remain
 * once existing ones are filled up. HasRoomFor judges one kind of item with a reserve; for a list,
 * IsFull asks it for each kind and then adds up what CountNewStacks says, without that reserve, to
 * see whether all fit together.
 */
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

bool InventoryBase::HasRoomFor(const IInventoryItem& item, int64_t quantity) const {
  const int emptySlots = GetCountOfEmptySlots();
  if (!item.IsStackable()) return emptySlots >= quantity;
  const int64_t left = quantity - GetStackableSlotAvailable(item.ID());
  if (left <= 0) return true;
  // 45 units with room for 5 leave 40; if they stack to 20, that is 2 full stacks, and three slots
  // must be empty.
  const int64_t fullStacks = left / std::max(1, item.MaximumStack());
  return emptySlots > fullStacks + fullStacks % 2;  // they count in pairs, and the rest wants a slot even if it is none
}

// Each item may fit alone and all of them not.
bool InventoryBase::IsFull(std::span<const Item> items) const {
  if (Grows()) return false;
  struct Wanted {
    Item Any;
    int64_t Units = 0;
  };
  std::map<std::string, Wanted> wanted;
  for (const Item& item : items) {
    // Items with one identifier share an entry, so the space on their existing stacks is counted
    // once.
    Wanted& same = wanted[item->ID()];
    same.Any = item;
    same.Units += item->Quantity();
  }
  int64_t slots = 0;
  for (const auto& [id, item] : wanted) {
    if (!HasRoomFor(*item.Any, item.Units)) return true;
    // Two kinds that need 2 new slots each may both pass alone with 3 empty slots; their sum of 4
    // shows that they don't fit together.
    slots += CountNewStacks(*item.Any, item.Units);
  }
  return slots > GetCountOfEmptySlots();
}

int64_t InventoryBase::CountNewStacks(const UsableItemInstance& item, int64_t quantity) const {
  if (!item.IsStackable()) return quantity;
  const int64_t left = std::max<int64_t>(0, quantity - GetStackableSlotAvailable(item.ID()));
  // Rounds up, so a begun stack counts as a slot: 21 units left that stack to 20 make 2.
  return (left + item.MaximumStack() - 1) / item.MaximumStack();
}

}  // namespace Game
