/*
 * Sorts items into broad kinds, with separate members for soft and hard currency.
 */
#pragma once

#include "engine/base/enumeration.h"

namespace Game {

GAME_ENUM(EItemType, Generic, Weapon, Gear, Tool, Consumable, Resource, SoftCurrency, HardCurrency, Quest)

}  // namespace Game
