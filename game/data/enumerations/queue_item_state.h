/*
 * Names the states of a queued item, from none to complete.
 */
#pragma once

#include "engine/base/enumeration.h"

namespace Game {

GAME_ENUM(EQueueItemState, None, InProgress, Pending, Complete)

}  // namespace Game
