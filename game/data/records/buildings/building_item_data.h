#pragma once

#include "game/data/records/overridable_data.h"

namespace Game {

class HomebaseItemData;

// How many buildings of a subcategory the player has and may have.
struct BuildingLimits {
  int CurrentCount = 0;
  int LimitForLevel = 1;  // at the player's headquarters level; 0 is no limit
  int MaximumLimit = 1;   // at any headquarters level
  int NextLevel = 0;      // of the headquarters, that allows more than LimitForLevel
  friend bool operator==(const BuildingLimits&, const BuildingLimits&) = default;
};

// An entry of the build menu.
class BuildingItemData : public OverridableData {
 public:
  BuildingItemData(HomebaseItemData* building, const BuildingLimits& limits, bool buildable);

  HomebaseItemData* Building() const { return building_; }
  int LimitForLevel() const { return limits_.LimitForLevel; }
  int CurrentCount() const { return limits_.CurrentCount; }
  int MaximumLimit() const { return limits_.MaximumLimit; }
  int NextLevel() const { return limits_.NextLevel; }
  bool IsBuildable() const { return isBuildable_; }

 private:
  HomebaseItemData* building_;
  BuildingLimits limits_;
  bool isBuildable_;
};

std::string ToText(const BuildingItemData& item);

}  // namespace Game
