/*
 * Picks recipe and research rows by what an item, a building or a category calls for. Item lookups
 * read a recipe subcategory from the item's data and pass it with a level to FindRecipe, which
 * needs both to match. An item without the data in question gets null.
 */
#include "game/data/tables/recipe_tables.h"

#include "game/data/player_facts.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/buildings/research_data.h"
#include "game/data/records/items/category_data.h"
#include "game/items/usable_item_instance.h"

namespace Game {

ResearchData* RecipeTables::GetResearchData(std::string_view id) const {
  return FindByID(researchData, id);
}

// The subcategory is compared as a plain pointer, so null matches enabled research that has none.
ResearchData* RecipeTables::GetResearchByCategory(CategoryData* subCategory, int level) const {
  return FindRow(researchData, [&](const ResearchData& research) {
    return research.Enabled() && research.SubCategory() == subCategory && research.Level() == level;
  });
}

Rows<TransformationData> RecipeTables::GetTransformationData(const IOwnedBuilding* building) const {
  if (!building) return {TransformationData, [](const Game::TransformationData&) { return true; }};
  // The filter keeps the subcategory, not the building, so the rows don't need the building after
  // this call.
  return {TransformationData, [subCategory = building->SubCategory()](const Game::TransformationData& recipe) {
            return recipe.SubCategory() == subCategory;
          }};
}

// Without a subcategory of recipes there is none, whatever rows lack one too.
template <class T>
static T* FindRecipe(const Table<T>* recipes, const CategoryData* subCategory, int level) {
  return FindRow(recipes, [&](const T& recipe) {
    return IsCategory(subCategory, recipe.SubCategory()) && recipe.Level() == level;
  });
}

RepairData* RecipeTables::GetRepairData(const UsableItemInstance& item) const {
  const UsableItemData* data = item.Data();
  return data ? FindRecipe(repairData, data->RepairRecipeSubCategory(), item.Level()) : nullptr;
}

RecycleData* RecipeTables::GetRecycleData(const UsableItemInstance& item) const {
  const UsableItemData* data = item.Data();
  return data ? FindRecipe(recycleData, data->RecycleRecipeSubCategory(), item.Level()) : nullptr;
}

// Subcategory and level both come from the next data: if that has level 3, the recipe of level 3
// is sought, whereas repair and recycling go by the item's own level.
UpgradeData* RecipeTables::GetUpgradeItemData(const UsableItemInstance& item) const {
  const UsableItemData* next = item.NextData();
  return next ? FindRecipe(UpgradeData, next->UpgradeRecipeSubCategory(), next->Level()) : nullptr;
}

}  // namespace Game
