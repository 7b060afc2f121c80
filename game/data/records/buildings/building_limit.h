#pragma once

#include "game/data/records/overridable_data.h"

namespace Game {

class CategoryData;

// How many buildings of a subcategory the player may have at a headquarters level.
class BuildingLimit : public OverridableData {
 public:
  CategoryData* SubCategory() const { return subCategory_; }
  int HQLevel() const { return hqLevel_; }
  int Max() const { return max_; }
  std::string GeneratedID() const override;  // "Wall3"

  static void Describe(Engine::ClassDescription<BuildingLimit>& about);

 private:
  CategoryData* subCategory_ = nullptr;
  int hqLevel_ = 0;
  int max_ = 0;
};

}  // namespace Game
