/*
 * Names the weapon classes, from assault and bow to sniper.
 */
#pragma once

#include "engine/base/enumeration.h"

namespace Game {

GAME_ENUM(EClass, Assault, Bow, Heavy, Melee, Pistol, Shotgun, SMG, Sniper)

}  // namespace Game
