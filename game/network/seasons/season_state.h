#pragma once

#include "engine/base/enumeration.h"

namespace Game {

// Where the player stands in the current season.
GAME_ENUM(SeasonState, SeasonBegin, SeasonPlayerStarted, SeasonRewardsUnclaimed, SeasonPlayerStoped, SeasonEnd,
          SeasonEndComplete, NextSeasonPreview, Error)

}  // namespace Game
