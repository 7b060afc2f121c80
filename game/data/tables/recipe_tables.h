#pragma once

#include "game/data/rows.h"
#include "game/data/tables/data_part.h"

namespace Game {

class CategoryData;
class IOwnedBuilding;
class RecycleData;
class RepairData;
class ResearchData;
class TransformationData;
class UpgradeData;
class UsableItemInstance;

// What is made, mended, bettered and taken apart, and out of what.
class RecipeTables : public DataPart {
 public:
  using DataPart::DataPart;

  Table<ResearchData>* researchData = nullptr;
  Table<RepairData>* repairData = nullptr;
  Table<RecycleData>* recycleData = nullptr;
  Table<UpgradeData>* UpgradeData = nullptr;
  Table<TransformationData>* TransformationData = nullptr;

  // Recipes, disabled ones too
  ResearchData* GetResearchData(std::string_view id) const;
  ResearchData* GetResearchByCategory(CategoryData* subCategory, int level) const;             // an enabled one
  Rows<Game::TransformationData> GetTransformationData(const IOwnedBuilding* building) const;  // without one, all
  RepairData* GetRepairData(const UsableItemInstance& item) const;
  RecycleData* GetRecycleData(const UsableItemInstance& item) const;
  Game::UpgradeData* GetUpgradeItemData(const UsableItemInstance& item) const;  // to the next level
};

}  // namespace Game
