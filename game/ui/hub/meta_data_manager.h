#pragma once

#include <string>
#include <string_view>

namespace Game {
class HomebaseItemData;
}

namespace Game::UI {

// The records of the buildings that screens keep asking about. Each hub looks them up anew; any may be none.
struct MetaDataManager {
  MetaDataManager();

  HomebaseItemData* BUILDING_HQ;
  HomebaseItemData* BUILDING_TOOLSHED;  // the workbench
  HomebaseItemData* BUILDING_ARMORY;
  HomebaseItemData* BUILDING_GUNSMITH;
  HomebaseItemData* WELL;

  static std::string GetHardCodedModsImage(std::string_view key);  // that of damage for an unknown one
};

}  // namespace Game::UI
