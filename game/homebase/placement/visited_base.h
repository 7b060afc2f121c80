#pragma once

#include <string_view>
#include <vector>

#include "game/core/owned_things.h"

namespace Game {

// Another player's buildings, from the text that he has published. They only show. What this game doesn't know is left
// out, and what is more than a player can build; a text that can't be read is logged, and an empty base.
std::vector<Building> ReadVisitedBase(std::string_view text);

}  // namespace Game
