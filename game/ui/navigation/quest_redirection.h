#pragma once

#include <memory>

namespace Game {

class QuestInstance;

bool CanGoToObjectiveOf(const QuestInstance& quest);  // from where the player is now

// Takes the player to where the quest's current objective is done. That is all that a mission brief asks for.
void GoToObjectiveOf(const std::shared_ptr<QuestInstance>& quest);

}  // namespace Game
