#pragma once

#include "engine/base/enumeration.h"

namespace Game {

// A region that is unavailable can't even be bought.
GAME_ENUM(RegionState, unavailable, locked, unlocked)

// FTUE is the faction of the tutorial; players choose one of the game's.
GAME_ENUM(FactionType, FTUE, Game)

// What the timing of simulated players is made of.
GAME_ENUM(FakePlayerConfigOption, PlayerEncounterRatio, IdleTimeInSeconds, OfflineTimeInSeconds, EncounterTimeInSeconds,
          OnlineTimeInSeconds, AllyPartyCooldown, PlayerDirectInEncounterWeight)

}  // namespace Game
