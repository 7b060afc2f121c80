/*
 * Names the emojis, from hand gestures and aggro signs to tools and doors.
 */
#pragma once

#include "engine/base/enumeration.h"

namespace Game {

GAME_ENUM(EmojiType, None, Handwave, Handshake, Handpoint, Aggro, ReceiveBroadcastAggro, BrokenAxe, BrokenPickaxe, Axe,
          Door, FireCamp, Hand, PickAxe, Shovel, Unavailable)

}  // namespace Game
