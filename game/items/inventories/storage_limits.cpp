/*
 * Adds up per subcategory what the buildings can store: two that hold 100 and 50 of one give a
 * limit of 150.
 */
#include "game/items/inventories/storage_limits.h"

#include "game/data/records/buildings/homebase_item_data.h"

namespace Game {

void StorageLimits::UpdateLimits(const std::vector<HomebaseItemData*>& buildings) {
  // Otherwise a second update would count the same buildings again.
  limits_.Clear();
  for (const HomebaseItemData* building : buildings) {
    for (const auto& [subCategory, capacity] : building->ResourceCapacity()) limits_[subCategory] += capacity;
  }
}

int StorageLimits::GetLimitsBySubCategory(CategoryData* subCategoryData) const {
  return limits_.ValueOr(subCategoryData, -1);
}

}  // namespace Game
