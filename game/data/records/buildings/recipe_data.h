#pragma once

#include "game/data/records/items/item_data.h"

namespace Game {

// What it takes to change something that the player owns. An item names the SubCategory of its recipes, its level picks
// the row.

// Between new and broken, an item costs as much more of the way from Min to Max as it has lost of its durability.
class RepairData : public BaseItemData {
 public:
  int Level() const { return level_; }                  // of the item
  int BuildingLevel() const { return buildingLevel_; }  // of the repair building
  const std::vector<std::string>& RecipeResources() const { return recipeResources_; }
  const std::vector<int>& RecipeQuantityMin() const { return recipeQuantityMin_; }  // at the place of the resource
  const std::vector<int>& RecipeQuantityMax() const { return recipeQuantityMax_; }
  TimerDuration RepairTimeMin() const { return repairTimeMin_; }
  TimerDuration RepairTimeMax() const { return repairTimeMax_; }

  static void Describe(Engine::ClassDescription<RepairData>& about);

 private:
  int level_ = 0;
  int buildingLevel_ = 0;
  std::vector<std::string> recipeResources_;
  std::vector<int> recipeQuantityMin_;
  std::vector<int> recipeQuantityMax_;
  TimerDuration repairTimeMin_;
  TimerDuration repairTimeMax_;
};

// What an item is taken apart into, between Min when new and Max when broken.
class RecycleData : public BaseItemData {
 public:
  int Level() const { return level_; }  // of the item
  const std::vector<std::string>& OutputResources() const { return outputResources_; }
  const std::vector<int>& OutputQtyMin() const { return outputQtyMin_; }  // at the place of the resource
  const std::vector<int>& OutputQtyMax() const { return outputQtyMax_; }

  static void Describe(Engine::ClassDescription<RecycleData>& about);

 private:
  int level_ = 0;
  std::vector<std::string> outputResources_;
  std::vector<int> outputQtyMin_;
  std::vector<int> outputQtyMax_;
};

class UpgradeData : public BaseItemData {
 public:
  int Level() const { return level_; }                  // that the item reaches
  int BuildingLevel() const { return buildingLevel_; }  // of the upgrade building
  const ResourceList& RecipeResources() const { return recipeResources_; }
  TimerDuration UpgradeTime() const { return upgradeTime_; }

  static void Describe(Engine::ClassDescription<UpgradeData>& about);

 private:
  int level_ = 0;
  int buildingLevel_ = 0;
  ResourceList recipeResources_;
  TimerDuration upgradeTime_;
};

// Turns resources into others, in a building of the row's SubCategory and of exactly this level.
class TransformationData : public BaseItemData {
 public:
  int BuildingLevel() const { return buildingLevel_; }
  const ResourceList& Recipe() const { return recipe_; }
  const ResourceList& Output() const { return output_; }
  TimerDuration TransformationTime() const { return transformationTime_; }

  static void Describe(Engine::ClassDescription<TransformationData>& about);

 private:
  int buildingLevel_ = 0;
  ResourceList recipe_;
  ResourceList output_;
  TimerDuration transformationTime_;
};

}  // namespace Game
