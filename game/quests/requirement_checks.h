#pragma once

namespace Game {

class QuestInstance;
class QuestManager;

// Feeds those requirements of a quest that can be read from the profile: level, buildings, regions, other quests.
// The others wait for their events.
void CheckQuestRequirement(QuestInstance& quest, const QuestManager& manager);

}  // namespace Game
