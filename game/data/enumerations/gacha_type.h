#pragma once

#include "engine/base/enumeration.h"

namespace Game {

// How a gacha box remembers what it gave.
GAME_ENUM(GachaType, Default, Box, Guaranteed, GuaranteedReset)

}  // namespace Game
