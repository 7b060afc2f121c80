#pragma once

#include "game/data/enumerations/inventory_type.h"
#include "game/data/records/overridable_data.h"

namespace Game {

class CategoryData;

// The size of one of the player's inventories.
class StorageData : public OverridableData {
 public:
  InventoryType Type() const { return type_; }
  CategoryData* Category() const { return category_; }  // of the items that it takes
  CategoryData* SubCategory() const { return subCategory_; }
  int MaximumCapacity() const { return maximumCapacity_; }  // in slots, like the one that it begins with
  int DefaultCapacity() const { return defaultCapacity_; }
  CategoryData* GrowsWith() const { return growsWith_; }  // the building whose levels open its other slots; may be none

  static void Describe(Engine::ClassDescription<StorageData>& about);

 private:
  InventoryType type_ = InventoryType::none;
  CategoryData* category_ = nullptr;
  CategoryData* subCategory_ = nullptr;
  CategoryData* growsWith_ = nullptr;
  int maximumCapacity_ = 0;
  int defaultCapacity_ = 0;
};

// How many slots a category has in the backpack and in the stash.
// Waiting: for designers.
class BackPackData : public OverridableData {
 public:
  CategoryData* Category() const { return category_; }
  int NumberOfSlotsInventory() const { return numberOfSlotsInventory_; }
  int NumberOfSlotsStash() const { return numberOfSlotsStash_; }

  static void Describe(Engine::ClassDescription<BackPackData>& about);

 private:
  CategoryData* category_ = nullptr;
  int numberOfSlotsInventory_ = 0;
  int numberOfSlotsStash_ = 0;
};

}  // namespace Game
