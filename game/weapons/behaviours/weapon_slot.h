#pragma once

#include "engine/base/enumeration.h"

namespace Game {

// Weapons are held as Primary, tools as Secondary. Peers send the values.
GAME_ENUM(WeaponSlot, Primary, Secondary, Empty)

}  // namespace Game
