#pragma once

#include <vector>

#include "game/data/values/typed_collections.h"

namespace Game {

class HomebaseItemData;

// How much of each subcategory of resources the player's buildings can store.
class StorageLimits {
 public:
  void UpdateLimits(const std::vector<HomebaseItemData*>& buildings);
  int GetLimitsBySubCategory(CategoryData* subCategoryData) const;  // -1 when no building stores it

 private:
  CategoryList limits_;
};

}  // namespace Game
