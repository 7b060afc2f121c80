#pragma once

#include <cstdint>
#include <string_view>

#include "engine/base/date.h"

// The two forms in which dates reach the game.
namespace Game::DateTimeUtil {

Engine::DateTime FromISO8601(std::string_view time);  // the smallest date when it is none
Engine::DateTime FromEpoch(int64_t epochTime);        // seconds since 1970; throws for a year that no calendar has

}  // namespace Game::DateTimeUtil
