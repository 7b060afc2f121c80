#pragma once

#include "engine/base/enumeration.h"

namespace Game {

// Kinds of start-up tasks.
GAME_ENUM(TaskType, continuous, priority)

}  // namespace Game
