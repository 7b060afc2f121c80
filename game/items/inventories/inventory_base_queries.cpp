/*
 * Answers questions about the slots without changing them. Questions about room compare the empty
 * slots, and the space left on stacks of the same item, with what the new units would need.
 * Questions about content pass a condition to Where, for all matching stacks, or to FirstWhere,
 * for a single one, and the quantities are sums over such lists.
 */
#include <algorithm>
#include <limits>
#include <map>

#include "game/items/inventories/inventory_base.h"
#include "game/items/usable_item_instance.h"

// What an inventory holds, and what it has room for.
namespace Game {

using Stack = UsableItemInstance;

bool InventoryBase::IsFull(bool checkStackable) const {
  // An inventory without slots counts as full, since all_of is true for an empty range, unless it
  // grows.
  return !Grows() && std::ranges::all_of(
                         slots_, [&](const Item& stack) { return stack && (!checkStackable || stack->IsStackFull()); });
}

bool InventoryBase::IsFull(const IInventoryItem& item) const {
  // An item of another kind than UsableItemInstance is counted as one unit, whatever quantity it
  // states.
  return IsFull(item, dynamic_cast<const Stack*>(&item) ? item.Quantity() : 1);
}

// How many stacks the units fill, rounded up or down as the caller wants.
static int64_t FullStacks(const IInventoryItem& item, int64_t units) {
  // The division rounds down; a caller who wants it rounded up adds one less than a full stack
  // first. The max keeps a maximum of 0 from dividing by zero.
  return units / std::max(1, item.MaximumStack());
}

bool InventoryBase::HasRoomFor(const IInventoryItem& item, int64_t quantity) const {
  const int emptySlots = GetCountOfEmptySlots();
  // Each unit that doesn't stack needs an empty slot of its own.
  if (!item.IsStackable()) return emptySlots >= quantity;
  const int64_t left = quantity - GetStackableSlotAvailable(item.ID());
  // When existing stacks take everything, no empty slot is needed.
  if (left <= 0) return true;
  const int64_t stacks = FullStacks(item, left);
  // An odd number of full stacks is raised to the next even one, and one more slot must be empty.
  // With 20 units left that stack to 10, 2 stays 2 and three slots are needed; with 30 left, 3
  // becomes 4 and five are needed; with 9 left, one is enough.
  return emptySlots > stacks + stacks % 2;
}

// Each item may fit alone and all of them not.
bool InventoryBase::IsFull(std::span<const Item> items) const {
  if (Grows()) return false;
  int64_t slots = 0;
  std::map<std::string, std::pair<Item, int64_t>> stackable;
  for (const Item& item : items) {
    if (item->IsStackable()) {
      // Units are added up by identifier, because two entries of the same item would otherwise
      // both count on the same space in the existing stacks.
      auto& [any, quantity] = stackable[item->ID()];
      // The last item with an identifier stands for all of them, so they are taken to share one
      // maximum stack.
      any = item;
      quantity += item->Quantity();
    } else {
      if (!HasRoomFor(*item, item->Quantity())) return true;
      slots += item->Quantity();
    }
  }
  for (const auto& [id, sum] : stackable) {
    const auto& [item, quantity] = sum;
    // Each kind must pass the careful test on its own before its slots are added to the total.
    if (!HasRoomFor(*item, quantity)) return true;
    const int64_t left = std::max<int64_t>(0, quantity - GetStackableSlotAvailable(id));
    // Rounded up: 12 units with room for 5 leave 7, and with stacks of 5 that is (7 + 4) / 5 = 2
    // new slots.
    slots += FullStacks(*item, left + std::max(1, item->MaximumStack()) - 1);
  }
  // This finds kinds that fit one by one but compete for the same empty slots.
  return slots > GetCountOfEmptySlots();
}

int InventoryBase::GetStackableSlotAvailable(std::string_view itemID) const {
  int64_t room = 0;
  for (const Item& stack : slots_) {
    // A stack above its maximum counts as no room, so it can't eat up the room of the others.
    if (stack && stack->IsStackable() && stack->ID() == itemID) room += std::max(0, stack->RemainingStack());
  }
  // The sum is kept in 64 bits and capped, so many stacks with huge maximums can't turn it
  // negative.
  return static_cast<int>(std::min<int64_t>(room, std::numeric_limits<int>::max()));
}

InventoryBase::Items InventoryBase::GetStacks(std::string_view itemID) const {
  return Where([&](const Stack& stack) { return stack.ID() == itemID; });
}

InventoryBase::Items InventoryBase::GetAllItems() const {
  return Where([](const Stack&) { return true; });
}
InventoryBase::Items InventoryBase::GetAllEquippedItems() const {
  return Where([](const Stack& stack) { return stack.IsEquipped(); });
}
InventoryBase::Items InventoryBase::GetAllDammagedItems() const {
  return Where([](const Stack& stack) { return stack.CanBeRepair(); });
}
InventoryBase::Items InventoryBase::GetAllUpgradableItems() const {
  return Where([](const Stack& stack) { return stack.IsUpgradable(); });
}
InventoryBase::Items InventoryBase::GetAllDamagedOrUpgradable() const {
  Items items = Where([](const Stack& stack) { return stack.IsUpgradable() || stack.CanBeRepair(); });
  // The highest priority comes first, and items of equal priority keep the order in which Where
  // found them.
  std::ranges::stable_sort(items, std::greater(), &Stack::Priority);
  return items;
}
InventoryBase::Items InventoryBase::GetAllBrokenItems() const {
  return Where([](const Stack& stack) { return stack.IsBroken(); });
}

static bool IsAnyOf(const std::vector<CategoryKey>& names, const CategoryData* category) {
  // An empty list of names matches no category, so the callers then get no items.
  return std::ranges::any_of(names, [&](CategoryKey name) { return name.Is(category); });
}

InventoryBase::Items InventoryBase::GetAllItemFromCategory(CategoryKey category) const {
  return GetAllItemFromCategories({category});
}
InventoryBase::Items InventoryBase::GetAllItemFromSubCategory(CategoryKey subCategory) const {
  return GetAllItemFromSubCategories({subCategory});
}
InventoryBase::Items InventoryBase::GetAllItemFromCategories(const std::vector<CategoryKey>& categories) const {
  return Where([&](const Stack& stack) { return IsAnyOf(categories, stack.Category()); });
}
InventoryBase::Items InventoryBase::GetAllItemFromSubCategories(const std::vector<CategoryKey>& subCategories) const {
  return Where([&](const Stack& stack) { return IsAnyOf(subCategories, stack.SubCategory()); });
}

InventoryBase::Items InventoryBase::GetItemByIDs(const std::vector<std::string>& itemIDs) const {
  Items items;
  // The result follows the order of the identifiers, with one stack for each. Unknown ones are
  // left out, so positions needn't match those in itemIDs, and an identifier given twice brings
  // its stack twice.
  for (const std::string& id : itemIDs) {
    if (const Item item = GetItemByID(id)) items.push_back(item);
  }
  return items;
}

InventoryBase::Item InventoryBase::GetItemByID(std::string_view itemID) const {
  // An empty identifier finds nothing, even if a stack has an empty one too.
  return FirstWhere([&](const Stack& stack) { return !itemID.empty() && stack.ID() == itemID; });
}
InventoryBase::Item InventoryBase::GetItemByIntanceID(std::string_view instanceID) const {
  return FirstWhere([&](const Stack& stack) { return !instanceID.empty() && stack.InstanceID() == instanceID; });
}
InventoryBase::Item InventoryBase::GetItemByInstance(const IInventoryItem* item) const {
  // Compares addresses, so a copy of a stack isn't found even when all its values are equal.
  return FirstWhere([&](const Stack& stack) { return &stack == item; });
}
InventoryBase::Item InventoryBase::GetItemFromCategory(CategoryKey category) const {
  return FirstWhere([&](const Stack& stack) { return category.Is(stack.Category()); });
}
InventoryBase::Item InventoryBase::GetItemFromSubCategory(CategoryKey subCategory) const {
  return FirstWhere([&](const Stack& stack) { return subCategory.Is(stack.SubCategory()); });
}

int InventoryBase::SumOf(const Items& items) {
  int sum = 0;
  // Counts units, not stacks: two stacks of 10 and 3 make 13. The list must not hold null.
  for (const Item& item : items) sum += item->Quantity();
  return sum;
}
int InventoryBase::GetQuantityFromCategory(CategoryKey category) const {
  return SumOf(GetAllItemFromCategory(category));
}
int InventoryBase::GetQuantityFromSubCategory(CategoryKey subCategory) const {
  return SumOf(GetAllItemFromSubCategory(subCategory));
}
bool InventoryBase::HasItemBySubCategory(std::string_view subCategoryID) const {
  return GetItemFromSubCategory(subCategoryID) != nullptr;
}

}  // namespace Game
