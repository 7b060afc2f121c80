#pragma once

#include "game/core/owned_things.h"

namespace Game {

bool CanGoToObjectiveOf(const QuestInstance& quest);  // from where the player is now

// Takes the player to where the quest's current objective is done. That is all that a mission brief asks for.
void GoToObjectiveOf(const Quest& quest);

}  // namespace Game
