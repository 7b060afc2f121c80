#pragma once

#include <vector>

#include "game/screens/items/recipes/stats_data.h"

namespace Game {

class UsableItemInstance;

// The same rows wherever a weapon is made, studied or bettered: they say what it is good at. With its next level, also
// what that adds.
std::vector<BuildStatsData> MeritsOf(const UsableItemInstance& weapon, const UsableItemInstance* next = nullptr);

}  // namespace Game
