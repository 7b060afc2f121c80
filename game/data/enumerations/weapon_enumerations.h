/*
 * Two enumerations: one tells weapons from ammunition, the other groups weapons by use.
 */
#pragma once

#include "engine/base/enumeration.h"

namespace Game {

GAME_ENUM(EWeaponType, Weapon, Ammo, AmmoWeapon)
GAME_ENUM(WeaponCategory, Gather, Melee, Ranged, AoE)

}  // namespace Game
