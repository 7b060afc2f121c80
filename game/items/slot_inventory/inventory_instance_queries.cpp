/*
 * Answers what an inventory holds, without changing it. Questions about quantities and matching
 * slots become a small test on an item, built by HasID, IsOfSubCategory or IsOfCategory.
 * SlotsWhere applies that test to the filled slots while the caller walks them, and QuantityWhere
 * adds up those slots and the matching currencies. Free slots and single stacks are looked up in
 * slots_ directly.
 */
#include <algorithm>

#include "engine/base/find.h"
#include "engine/base/log.h"
#include "game/core/owned_things.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/items/slot_inventory/inventory_instance.h"

// What an inventory has.
namespace Game {

Sequence<InventoryInstance::Slot> InventoryInstance::SlotsWhere(Test test) const {
  // The lambda captures nothing and takes the inventory and the test as parameters: a coroutine
  // copies its parameters into its own frame, while captures would be lost with the lambda object.
  // The inventory is a plain pointer and must outlive the sequence.
  return Sequence(
      [](const InventoryInstance* inventory, Test test) -> Walk<Slot> {
        for (size_t i = 0; i < inventory->slots_.size(); ++i) {
          // A copy of the pointer, which keeps the slot alive while the walk is suspended at
          // co_yield.
          const Slot slot = inventory->slots_[i];
          if (slot->Item() && test(*slot->Item())) co_yield slot;
        }
      },
      this, std::move(test));
}

int InventoryInstance::QuantityWhere(const Test& test) const {
  int quantity = 0;
  for (const Slot& slot : SlotsWhere(test)) quantity += slot->Quantity;
  for (const auto& [resource, amount] : currencies_) quantity += test(*resource) ? amount : 0;
  return quantity;
}

static auto HasID(const std::string& id) {
  // The identifier is copied because the test outlives the string it was made from: Store and
  // SubstractItem pass a temporary one.
  return [id](const IInventoryItem& item) { return item.ID() == id; };
}
static auto IsOfSubCategory(const CategoryData* subCategory) {
  // Compares addresses, so it must be the very same record. The overload below goes by the
  // identifier.
  return [subCategory](const IInventoryItem& item) { return item.SubCategory() == subCategory; };
}
static auto IsOfSubCategory(const std::string& id) {
  return [id](const IInventoryItem& item) { return IDOf(item.SubCategory()) == id; };
}
static auto IsOfCategory(const std::string& id) {
  return [id](const IInventoryItem& item) { return IDOf(item.Category()) == id; };
}

int InventoryInstance::GetQuantityFromItemID(const std::string& itemID) const {
  const int quantity = QuantityWhere(HasID(itemID));
  Engine::Log::Information("GetQuantityFromItemID(): Found {0} of {1}", quantity, itemID);
  return quantity;
}
int InventoryInstance::GetQuantityFromGroup(const CategoryData* subCategory) const {
  return QuantityWhere(IsOfSubCategory(subCategory));
}
int InventoryInstance::GetQuantityFromSubGroup(const std::string& subCategoryID) const {
  return QuantityWhere(IsOfSubCategory(subCategoryID));
}
// Matches the category, whereas the overload that takes a record matches the sub-category.
int InventoryInstance::GetQuantityFromGroup(const std::string& categoryID) const {
  return QuantityWhere(IsOfCategory(categoryID));
}

bool InventoryInstance::HasEnoughItems(const ResourceList& items) const {
  // Stops at the first shortage. An empty list counts as enough.
  return std::ranges::all_of(items, [&](const auto& entry) { return HasEnoughItem(*entry.first, entry.second); });
}

Sequence<InventoryInstance::Slot> InventoryInstance::GetSlotsForID(const std::string& id) const {
  return SlotsWhere(HasID(id));
}
Sequence<InventoryInstance::Slot> InventoryInstance::GetSlotsForSubCategory(const CategoryData* subCategory) const {
  return SlotsWhere(IsOfSubCategory(subCategory));
}
Sequence<InventoryInstance::Slot> InventoryInstance::GetSlotsForSubCategory(const std::string& subCategoryID) const {
  return SlotsWhere(IsOfSubCategory(subCategoryID));
}
Sequence<InventoryInstance::Slot> InventoryInstance::GetSlotsForCategory(const std::string& categoryID) const {
  return SlotsWhere(IsOfCategory(categoryID));
}

Item InventoryInstance::FindItemInstance(const std::string& id) const {
  for (const Slot& slot : slots_) {
    const Game::Item stack = slot->ItemInstance();
    // A slot that holds only a record has no stack and is passed over.
    if (stack && stack->InstanceID() == id) return stack;
  }
  return nullptr;
}

// A slot whose saved record was not found has no item either, so it counts as free.
static bool IsFree(const InventoryInstance::Slot& slot) {
  return !slot->Item();
}

int InventoryInstance::NumberOfFreeSlots() const {
  return static_cast<int>(std::ranges::count_if(slots_, IsFree));
}

InventoryInstance::Slot InventoryInstance::FirstEmptySlot() const {
  return Engine::FirstOrNone(slots_, IsFree);
}

int InventoryInstance::GetLimit(CategoryData* category) const {
  return std::max(0, limits_.GetLimitsBySubCategory(category));
}

}  // namespace Game
