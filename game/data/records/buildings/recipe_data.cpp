/*
 * Registers four kinds of recipe row under their class names and ties their private fields to
 * column names. The static objects do the registering when they are constructed at program start;
 * nothing here uses them by name. Each Describe names BaseItemData as its base and then lists only
 * the columns that its own class adds.
 */
#include "game/data/records/buildings/recipe_data.h"

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<RepairData> repair("Game.RepairData");
static const Engine::Described<RecycleData> recycle("Game.RecycleData");
static const Engine::Described<UpgradeData> upgrade("Game.UpgradeData");
static const Engine::Described<TransformationData> transformation("Game.TransformationData");

// Resources, minimum and maximum are three separate lists joined by place: entry 0 of
// RecipeQuantityMin and of RecipeQuantityMax belongs to entry 0 of RecipeResources. The lists must
// keep the same order and length.
void RepairData::Describe(Engine::ClassDescription<RepairData>& about) {
  about.Base<BaseItemData>()
      .Field<&RepairData::level_>("Level")
      .Field<&RepairData::buildingLevel_>("BuildingLevel")
      .Field<&RepairData::recipeResources_>("RecipeResources")
      .Field<&RepairData::recipeQuantityMin_>("RecipeQuantityMin")
      .Field<&RepairData::recipeQuantityMax_>("RecipeQuantityMax")
      .Field<&RepairData::repairTimeMin_>("RepairTimeMin")
      .Field<&RepairData::repairTimeMax_>("RepairTimeMax");
}

void RecycleData::Describe(Engine::ClassDescription<RecycleData>& about) {
  about.Base<BaseItemData>()
      .Field<&RecycleData::level_>("Level")
      .Field<&RecycleData::outputResources_>("OutputResources")
      .Field<&RecycleData::outputQtyMin_>("OutputQtyMin")
      .Field<&RecycleData::outputQtyMax_>("OutputQtyMax");
}

void UpgradeData::Describe(Engine::ClassDescription<UpgradeData>& about) {
  about.Base<BaseItemData>()
      .Field<&UpgradeData::level_>("Level")
      .Field<&UpgradeData::buildingLevel_>("BuildingLevel")
      .Field<&UpgradeData::recipeResources_>("RecipeResources")
      .Field<&UpgradeData::upgradeTime_>("UpgradeTime");
}

// Has no Level column, unlike the three classes above.
void TransformationData::Describe(Engine::ClassDescription<TransformationData>& about) {
  about.Base<BaseItemData>()
      .Field<&TransformationData::buildingLevel_>("BuildingLevel")
      .Field<&TransformationData::recipe_>("Recipe")
      .Field<&TransformationData::output_>("Output")
      .Field<&TransformationData::transformationTime_>("TransformationTime");
}

}  // namespace Game
