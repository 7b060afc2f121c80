/*
 * Names the biomes, with Any as a member beside the four landscapes.
 */
#pragma once

#include "engine/base/enumeration.h"

namespace Game {

GAME_ENUM(BiomeType, Tundra, Forest, Swamp, Desert, Any)

}  // namespace Game
