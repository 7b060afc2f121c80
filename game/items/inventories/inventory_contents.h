#pragma once

#include <vector>

#include "game/core/owned_things.h"
#include "game/data/item_contracts.h"
#include "game/items/inventories/category_key.h"

namespace Game {

// A row of slots, each empty or with one stack of items, and what can be asked about them. An item is none for an empty
// slot, and where there is nothing to answer.
class InventoryContents {
 public:
  Item GetItemAt(int index) const;  // none outside the slots
  bool IsSlotEmpty(int index) const;
  int CurrentCapacity() const;  // slots in use
  bool IsEmpty() const { return CurrentCapacity() == 0; }
  int GetStackableSlotAvailable(std::string_view itemID) const;  // room in the stacks of that item

  // Queries look at the slots in order; the answer to a single item is the first that fits.
  Items GetAllItems() const;
  Items GetAllEquippedItems() const;
  Items GetAllDammagedItems() const;
  Items GetAllUpgradableItems() const;
  Items GetAllDamagedOrUpgradable() const;  // those of the highest priority first
  Items GetAllBrokenItems() const;
  Items GetAllItemFromCategory(CategoryKey category) const;
  Items GetAllItemFromSubCategory(CategoryKey subCategory) const;
  Items GetAllItemFromCategories(const std::vector<CategoryKey>& categories) const;
  Items GetAllItemFromSubCategories(const std::vector<CategoryKey>& subCategories) const;
  Items GetItemByIDs(const std::vector<std::string>& itemIDs) const;  // one for each identifier that is here
  Item GetItemByID(std::string_view itemID) const;
  Item GetItemByIntanceID(std::string_view instanceID) const;
  Item GetItemByInstance(const IInventoryItem* item) const;  // that very object
  Item GetItemFromCategory(CategoryKey category) const;
  Item GetItemFromSubCategory(CategoryKey subCategory) const;
  int GetQuantityFromCategory(CategoryKey category) const;
  int GetQuantityFromSubCategory(CategoryKey subCategory) const;
  bool HasItem(const IInventoryItem* item) const { return GetItemByInstance(item) != nullptr; }
  bool HasItem(std::string_view itemID) const { return GetItemByID(itemID) != nullptr; }
  bool HasItemBySubCategory(std::string_view subCategoryID) const;

 protected:
  int GetCountOfEmptySlots() const { return static_cast<int>(slots_.size()) - CurrentCapacity(); }
  Items GetStacks(std::string_view itemID) const;
  static int SumOf(const Items& items);  // in units
  template <class Test>
  Items Where(Test test) const {
    Items fitting;
    for (const Item& item : slots_) {
      if (item && test(*item)) fitting.push_back(item);
    }
    return fitting;
  }
  template <class Test>
  Item FirstWhere(Test test) const {
    for (const Item& item : slots_) {
      if (item && test(*item)) return item;
    }
    return nullptr;
  }

  Items slots_;
};

}  // namespace Game
