#pragma once

#include "engine/async/task.h"

namespace Game {

// What opens by itself, in the order in which it comes when several wait.
enum class Unasked { PlaceReached, NextReward, Story, Features, Season, News };

// Whoever opens a screen that the player hasn't asked for awaits its turn, then pushes it at once. That comes when only
// the HUD is open. Over another screen it would be closed unread by whatever leads from there back to the HUD, as the
// taking of a reward does; or close that one.
Engine::Task<> TurnOf(Unasked screen);

// Nothing opens by itself meanwhile: his next blank or Enter would answer it, unread.
bool IsPlayerWriting();

}  // namespace Game
