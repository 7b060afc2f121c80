#pragma once

#include "engine/async/task.h"
#include "engine/base/vectors.h"
#include "game/core/owned_things.h"

namespace Game {

class HomebaseItemData;

// Builds it for the player, at once, and shows it if the base is there. None, and a warning, when the profile refuses.
Engine::Task<Building> RaiseBuilding(const HomebaseItemData* record, Engine::Vector2 cell, int rotation,
                                     bool ignoreBasicValidation);

}  // namespace Game
