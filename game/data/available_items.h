#pragma once

#include <vector>

#include "game/core/sequences/sequence.h"

namespace Game {

class BuildingItemData;
class HomebaseItemData;
class StoreInfoData;
class WeaponItemData;
struct ResearchItemData;

// What the player may build, research and buy next. The menus show it in this order, and each walk through a sequence
// works it out anew.
Sequence<BuildingItemData> GetAvailableRecipes();
BuildingItemData GetRecipe(HomebaseItemData& building);  // also of a building that can't be had any more
Sequence<ResearchItemData> GetAvailableResearch();
Sequence<WeaponItemData> GetAvailableWeapons();
Sequence<WeaponItemData> GetAvailableTools();  // and consumables
std::vector<StoreInfoData*> GetAvailableStores();

}  // namespace Game
