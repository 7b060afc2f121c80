#pragma once

#include "game/data/rows.h"
#include "game/data/tables/data_part.h"

namespace Game {

class BuildingLimit;
class CategoryData;
class HomebaseItemData;
class StorageData;
struct BuildingLimits;

// Buildings, how many there may be, and what they hold.
class BuildingTables : public DataPart {
 public:
  using DataPart::DataPart;

  Table<HomebaseItemData>* buildingData = nullptr;
  Table<BuildingLimit>* buildingLimitData = nullptr;
  Table<StorageData>* StorageData = nullptr;

  // Buildings, the enabled ones only. A category's text is its identifier or the name that the player reads.
  Rows<HomebaseItemData> GetBuildings() const;
  std::vector<HomebaseItemData*> GetBuildingDataBySubCategory(CategoryData* subCategory) const;  // disabled ones too
  HomebaseItemData* GetBuildingBySubCategory(CategoryData* subCategory, int level) const;
  HomebaseItemData* GetBuildingBySubCategory(std::string_view subCategory, int level) const;
  HomebaseItemData* GetBuildingByCategory(CategoryData* category, int level) const;
  HomebaseItemData* GetBuildingByCategory(std::string_view category, int level) const;
  BuildingLimits GetBuildingLimits(CategoryData* subCategory) const;
  int GetBuildingLimit(CategoryData* subCategory, int HQLevel) const;  // 0 when no row has exactly that level
};

}  // namespace Game
