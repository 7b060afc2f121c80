#pragma once

#include <string>
#include <vector>

#include "game/core/owned_things.h"

namespace Game {

class HomebaseItemData;
class MenuItemData;
class ResourceData;
class UsableItemData;

// What a finished building makes available. Paging through the popup empties the lists.
struct NewUnlockedPopupParam {
  std::string Title = {};  // has a default
  std::string Desc = {};   // has a default
  int TotalCount = 0;      // chooses the small or the large row
  HomebaseItemData* CurBuildingData = nullptr;
  std::vector<ResourceData*> TransformationDatas = {};
  std::vector<UsableItemData*> UsableItemList = {};
  std::vector<HomebaseItemData*> BuildingList = {};
  std::vector<MenuItemData*> newFeatureList = {};
  std::vector<Building> BuildingInstanceList = {};
};

}  // namespace Game
