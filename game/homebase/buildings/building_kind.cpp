/*
 * Sorts a building by comparing its category with the known roles one after the other, while walls
 * are told by their layer instead.
 */
#include "game/homebase/buildings/building_kind.h"

#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"

namespace Game {

// The first role that matches wins, so the order counts if a category fits several. Null data and
// unmatched categories both give Other.
BuildingKind KindOf(const HomebaseItemData* data) {
  if (!data) return BuildingKind::Other;
  const CategoryDefinitionData& roles = CategoryRoles();
  if (IsCategory(roles.Furnishing(), data->Category())) return BuildingKind::Furnishing;
  if (IsCategory(roles.Decoration(), data->Category())) return BuildingKind::Decoration;
  if (IsCategory(roles.Structure(), data->Category())) return BuildingKind::Structure;
  return IsCategory(roles.Defense(), data->Category()) ? BuildingKind::Defense : BuildingKind::Other;
}

std::string SubCategoryName(const HomebaseItemData& data) {
  return data.SubCategory() ? data.SubCategory()->ID() : "";
}

bool IsWall(const HomebaseItemData* data) {
  constexpr int wallLayer = 2;
  return data && data->Layer() == wallLayer;
}

}  // namespace Game
