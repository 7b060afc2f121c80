#pragma once

#include <string>
#include <string_view>

namespace Game {

// The backend's catalogue knows nothing of levels: the class of an item says whether it has any in the game.
bool HasLevels(std::string_view itemClass);
std::string GameItemID(const std::string& itemId, std::string_view itemClass);  // of the first level, if there are any

}  // namespace Game
