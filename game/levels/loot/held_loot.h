#pragma once

#include <string>

#include "game/items/loot/drawn_loot.h"

// What chests and other holders of loot do alike.
namespace Game {

EntityLoot DrawLootOfTable(const std::string& lootTable);  // for the levels of the player and of the encounter

// For developers: the rows of a draw and what it gave. Each line begins with its line break.
std::string ToDebugLines(const EntityLoot& loot);

}  // namespace Game
