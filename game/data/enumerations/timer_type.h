/*
 * Names what a timer can run for, such as construction, cooldowns, repairs and quest expiry.
 */
#pragma once

#include "engine/base/enumeration.h"

namespace Game {

GAME_ENUM(TimerType, Constructing, Upgrading, Producing, EncounterCooldown, Effect, Reminder, QuestCooldown,
          FriendCooldown, Repairing, Transforming, ShopItemTimer, RecoverItem, QuestExpireTimer, ResetEncounter)

}  // namespace Game
