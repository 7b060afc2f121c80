/*
 * Answers questions about buildings and their limits by walking the tables from the front, with no
 * index, so the first fitting row wins and table order matters. The look-ups take a category
 * either as a pointer, compared by identity, or as a text that IsCalled compares.
 * GetBuildingLimits also brings in the player's headquarters level and building count from
 * PlayerFacts.
 */
#include "game/data/tables/building_tables.h"

#include "game/data/player_facts.h"
#include "game/data/records/buildings/building_item_data.h"
#include "game/data/records/buildings/building_limit.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/items/category_data.h"

namespace Game {

Rows<HomebaseItemData> BuildingTables::GetBuildings() const {
  return EnabledRows(buildingData);
}

// Returns a list made now, whereas GetBuildings tests the rows anew at each walk.
// StorageCapacityAt relies on it for the highest level.
std::vector<HomebaseItemData*> BuildingTables::GetBuildingDataBySubCategory(CategoryData* subCategory) const {
  return FindRows(buildingData,
                  [&](const HomebaseItemData& building) { return building.SubCategory() == subCategory; });
}

// A building without a category fits no text, not even an empty one. In the look-ups by pointer,
// null does find such buildings.
static bool IsCalled(std::string_view text, const CategoryData* category) {
  return category && (category->ID() == text || category->Name() == text);
}

HomebaseItemData* BuildingTables::GetBuildingBySubCategory(CategoryData* subCategory, int level) const {
  return FindRow(buildingData, [&](const HomebaseItemData& building) {
    return building.Enabled() && building.Level() == level && building.SubCategory() == subCategory;
  });
}

HomebaseItemData* BuildingTables::GetBuildingBySubCategory(std::string_view subCategory, int level) const {
  return FindRow(buildingData, [&](const HomebaseItemData& building) {
    return building.Enabled() && building.Level() == level && IsCalled(subCategory, building.SubCategory());
  });
}

HomebaseItemData* BuildingTables::GetBuildingByCategory(CategoryData* category, int level) const {
  return FindRow(buildingData, [&](const HomebaseItemData& building) {
    return building.Enabled() && building.Level() == level && building.Category() == category;
  });
}

HomebaseItemData* BuildingTables::GetBuildingByCategory(std::string_view category, int level) const {
  return FindRow(buildingData, [&](const HomebaseItemData& building) {
    return building.Enabled() && building.Level() == level && IsCalled(category, building.Category());
  });
}

int BuildingTables::GetBuildingLimit(CategoryData* subCategory, int HQLevel) const {
  const BuildingLimit* limit = FindRow(buildingLimitData, [&](const BuildingLimit& row) {
    return row.Enabled() && row.SubCategory() == subCategory && row.HQLevel() == HQLevel;
  });
  // A missing row and a row that allows none look the same to the caller.
  return limit ? limit->Max() : 0;
}

BuildingLimits BuildingTables::GetBuildingLimits(CategoryData* subCategory) const {
  BuildingLimits limits{.CurrentCount = PlayerFacts().GetBuildingCount(subCategory)};
  const Rows<BuildingLimit> rows(
      buildingLimitData, [=](const BuildingLimit& row) { return row.Enabled() && row.SubCategory() == subCategory; });
  // Only the count is filled in then. Going on would ask for the maximum of an empty range, which
  // is undefined.
  if (rows.empty()) return limits;

  const int playerLevel = PlayerFacts().HQLevel();
  // Takes the first row at or above the player's level, so the rows of a subcategory have to be in
  // rising order of HQLevel. GetBuildingLimit asks for the exact level instead.
  const auto reached = std::ranges::find_if(rows, [&](BuildingLimit* row) { return row->HQLevel() >= playerLevel; });
  limits.LimitForLevel = reached == rows.end() ? 0 : (*reached)->Max();
  // The next level is the first that allows more, not just the following one. With limits 1, 1, 2,
  // 4 for levels 1 to 4, a player at level 2 gets limit 1, next level 3 and maximum 4. It is 0
  // when no row allows more.
  const auto next = std::ranges::find_if(rows, [&](BuildingLimit* row) { return row->Max() > limits.LimitForLevel; });
  limits.NextLevel = next == rows.end() ? 0 : (*next)->HQLevel();
  limits.MaximumLimit = std::ranges::max(rows | std::views::transform(&BuildingLimit::Max));
  return limits;
}

}  // namespace Game
