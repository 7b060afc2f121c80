#pragma once

#include <string>

namespace Game {

// A row of a list of stats.
struct UpgradeStatsData {
  std::string StatTitle = {};  // translated
  int StatValue = 0;
  int StatNextLevelValue = 0;  // what the next level adds
  bool ShowNextValue = false;
};

using BuildStatsData = UpgradeStatsData;

}  // namespace Game
