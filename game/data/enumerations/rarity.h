/*
 * Names the rarities, listed from None and Common up to Legendary.
 */
#pragma once

#include "engine/base/enumeration.h"

namespace Game {

GAME_ENUM(Rarity, None, Common, Uncommon, Rare, Epic, Legendary)

}  // namespace Game
