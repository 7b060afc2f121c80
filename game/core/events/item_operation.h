/*
 * Names the operations on items; each except None has its handler method in MethodFor.
 */
#pragma once

#include "engine/base/enumeration.h"

namespace Game {

GAME_ENUM(ItemOperation, None, Craft, Repair, Destroy, Drop, Upgrade, Transform, Collect, Recycle, Recover, Transfer)

}  // namespace Game
