/*
 * Answers questions about the slots and changes none of them. Nearly every query is a test handed
 * to Where or FirstWhere, which skip empty slots, so a test gets an existing stack. The queries
 * for one category wrap their key in a list and go through the plural ones, and the quantities are
 * sums over those same lists.
 */
#include "game/items/inventories/inventory_contents.h"

#include <algorithm>
#include <limits>

#include "game/items/usable_item_instance.h"

namespace Game {

using Stack = UsableItemInstance;

// A negative index becomes a huge size_t, so one comparison guards both ends: with 10 slots, -1
// and 10 both give none.
Item InventoryContents::GetItemAt(int index) const {
  const auto slot = static_cast<size_t>(index);
  return slot < slots_.size() ? slots_[slot] : nullptr;
}

// Needs an index inside the slots: at() throws where GetItemAt would answer none.
bool InventoryContents::IsSlotEmpty(int index) const {
  return slots_.at(static_cast<size_t>(index)) == nullptr;
}

// Counts slots and not units: 10 slots of which 7 are null give 3, however large the stacks are.
int InventoryContents::CurrentCapacity() const {
  return static_cast<int>(slots_.size() - static_cast<size_t>(std::ranges::count(slots_, nullptr)));
}

int InventoryContents::GetStackableSlotAvailable(std::string_view itemID) const {
  int64_t room = 0;
  for (const Item& stack : slots_) {
    // A negative remainder counts as 0, so that it takes no room from the other stacks: remainders
    // of 5 and -2 give 5, not 3.
    if (stack && stack->IsStackable() && stack->ID() == itemID) room += std::max(0, stack->RemainingStack());
  }
  // The sum is kept in 64 bits and capped here, because the cast would otherwise garble a total
  // beyond an int.
  return static_cast<int>(std::min<int64_t>(room, std::numeric_limits<int>::max()));
}

Items InventoryContents::GetStacks(std::string_view itemID) const {
  return Where([&](const Stack& stack) { return stack.ID() == itemID; });
}

Items InventoryContents::GetAllItems() const {
  return Where([](const Stack&) { return true; });
}
Items InventoryContents::GetAllEquippedItems() const {
  return Where([](const Stack& stack) { return stack.IsEquipped(); });
}
Items InventoryContents::GetAllDammagedItems() const {
  return Where([](const Stack& stack) { return stack.CanBeRepair(); });
}
Items InventoryContents::GetAllUpgradableItems() const {
  return Where([](const Stack& stack) { return stack.IsUpgradable(); });
}
Items InventoryContents::GetAllDamagedOrUpgradable() const {
  Items items = Where([](const Stack& stack) { return stack.IsUpgradable() || stack.CanBeRepair(); });
  // The sort is stable, so stacks of equal priority stay in slot order: priorities 1, 3, 3 become
  // the two 3s as they lay, then the 1.
  std::ranges::stable_sort(items, std::greater(), &Stack::Priority);
  return items;
}
Items InventoryContents::GetAllBrokenItems() const {
  return Where([](const Stack& stack) { return stack.IsBroken(); });
}

// An empty list of names fits no category.
static bool IsAnyOf(const std::vector<CategoryKey>& names, const CategoryData* category) {
  return std::ranges::any_of(names, [&](CategoryKey name) { return name.Is(category); });
}

Items InventoryContents::GetAllItemFromCategory(CategoryKey category) const {
  return GetAllItemFromCategories({category});
}
Items InventoryContents::GetAllItemFromSubCategory(CategoryKey subCategory) const {
  return GetAllItemFromSubCategories({subCategory});
}
// The walk goes over the slots and not over the keys, so a stack that fits several keys is listed
// once.
Items InventoryContents::GetAllItemFromCategories(const std::vector<CategoryKey>& categories) const {
  return Where([&](const Stack& stack) { return IsAnyOf(categories, stack.Category()); });
}
Items InventoryContents::GetAllItemFromSubCategories(const std::vector<CategoryKey>& subCategories) const {
  return Where([&](const Stack& stack) { return IsAnyOf(subCategories, stack.SubCategory()); });
}

// The answer follows the order of the identifiers, not of the slots. Each gives its first stack
// only, and one that is listed twice gives that stack twice.
Items InventoryContents::GetItemByIDs(const std::vector<std::string>& itemIDs) const {
  Items items;
  for (const std::string& id : itemIDs) {
    if (const Item item = GetItemByID(id)) items.push_back(item);
  }
  return items;
}

Item InventoryContents::GetItemByID(std::string_view itemID) const {
  // Without the check, an empty identifier would match a stack whose own is empty.
  return FirstWhere([&](const Stack& stack) { return !itemID.empty() && stack.ID() == itemID; });
}
Item InventoryContents::GetItemByIntanceID(std::string_view instanceID) const {
  return FirstWhere([&](const Stack& stack) { return !instanceID.empty() && stack.InstanceID() == instanceID; });
}
Item InventoryContents::GetItemByInstance(const IInventoryItem* item) const {
  // Compares addresses, so a clone with the same identifiers doesn't count, and null finds
  // nothing.
  return FirstWhere([&](const Stack& stack) { return &stack == item; });
}
Item InventoryContents::GetItemFromCategory(CategoryKey category) const {
  return FirstWhere([&](const Stack& stack) { return category.Is(stack.Category()); });
}
Item InventoryContents::GetItemFromSubCategory(CategoryKey subCategory) const {
  return FirstWhere([&](const Stack& stack) { return subCategory.Is(stack.SubCategory()); });
}

// The list must hold no null, which is true of what Where collects.
int InventoryContents::SumOf(const Items& items) {
  int sum = 0;
  for (const Item& item : items) sum = Engine::SaturatingAdd(sum, item->Quantity());
  return sum;
}
int InventoryContents::GetQuantityFromCategory(CategoryKey category) const {
  return SumOf(GetAllItemFromCategory(category));
}
int InventoryContents::GetQuantityFromSubCategory(CategoryKey subCategory) const {
  return SumOf(GetAllItemFromSubCategory(subCategory));
}
bool InventoryContents::HasItemBySubCategory(std::string_view subCategoryID) const {
  return GetItemFromSubCategory(subCategoryID) != nullptr;
}

}  // namespace Game
