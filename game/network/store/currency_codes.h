#pragma once

#include <string_view>

namespace Game {

class ResourceData;

// What a currency of the backend is in the game: "HC" the hard currency, "SC" food, "FC" the faction's. None for
// others.
ResourceData* ResourceOfCurrency(std::string_view code);

}  // namespace Game
