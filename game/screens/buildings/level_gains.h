#pragma once

#include <string>
#include <vector>

namespace Game {

class HomebaseItemData;

// A number of a building that its next level raises. Those of its production and of what it works on are bars instead.
struct LevelGain {
  std::string Name;  // translated
  int Now = 0, Next = 0;
};
std::vector<LevelGain> GainsOfNextLevel(const HomebaseItemData& level, const HomebaseItemData& next);

}  // namespace Game
