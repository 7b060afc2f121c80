#pragma once

#include "engine/base/enumeration.h"

namespace Game {

// What the base scene shows.
GAME_ENUM(CameraViewMode, unknown, homebase, worldMap, factionMap)

GAME_ENUM(EncounterOperation, encounterEnter, encounterLeave)

// What the player sees after leaving a level by its border.
GAME_ENUM(TypeOfScreen, Normal, Defeat)

}  // namespace Game
