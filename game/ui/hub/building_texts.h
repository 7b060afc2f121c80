// Texts with the name of a building, if there is a record of it, and a level.
#pragma once

#include <string>
#include <string_view>

namespace Game {

class HomebaseItemData;

std::string TextAboutBuilding(std::string_view key, const HomebaseItemData* building, int level);
std::string TextAboutHeadquarters(std::string_view key, int level);

}  // namespace Game
