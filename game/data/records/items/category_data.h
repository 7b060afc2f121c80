#pragma once

#include "game/data/records/overridable_data.h"

namespace Game {

// A category or subcategory of items, buildings and characters. The data component hands out one object an
// identifier, so the same category is the same pointer.
class CategoryData : public OverridableData {
 public:
  std::string Name() const;  // translated

  static void Describe(Engine::ClassDescription<CategoryData>& about);
};

std::string ToText(const CategoryData& category);
std::string IDOf(const CategoryData* category);  // empty without a category

// A category that a component of a scene names by its identifier.
class CategoryDataConverter {
 public:
  const std::string& ValueString() const { return valueString_; }
  void SetValueString(const std::string& id);
  CategoryData* Category() const { return category_; }

 private:
  void PrepareData();

  std::string valueString_;
  CategoryData* category_ = nullptr;
};

// Whether something of that category plays the role. An unset role is played by nothing.
inline bool IsCategory(const CategoryData* role, const CategoryData* category) {
  return role && role == category;
}

}  // namespace Game
