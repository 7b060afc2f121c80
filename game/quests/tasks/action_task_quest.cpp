/*
 * Gives the steps of a quest's graph the quest they belong to. OnInitialize reads its ID from the
 * blackboard and looks among the started quests, so the variable must be set and the quest started
 * before that.
 */
#include "game/quests/tasks/action_task_quest.h"

#include "engine/reflect/description.h"
#include "game/quests/quest_manager.h"

namespace Game {

static const Engine::Described<ActionTaskUID> actionTaskUIDClass("Game.ActionTaskUID");
static const Engine::Described<ActionTaskQuest> actionTaskQuestClass("Game.ActionTaskQuest");

void ActionTaskUID::Describe(Engine::ClassDescription<ActionTaskUID>& about) {
  about.Base<Engine::ActionTask>();
}

void ActionTaskQuest::Describe(Engine::ClassDescription<ActionTaskQuest>& about) {
  about.Base<ActionTaskUID>();
}

std::string ActionTaskQuest::OnInitialize() {
  // Looked up once and kept. If nothing is found, quest_ stays null and OnExecute ends the action
  // without calling Execute.
  quest_ = FindStartedQuest(Blackboard().Get<std::string>(questVariable));
  return {};
}

Quest FindQuest(const std::string& questID) {
  const QuestManager* manager = FindQuests();
  return manager ? manager->GetQuest(questID) : nullptr;
}

Quest FindStartedQuest(const std::string& questID) {
  const QuestManager* manager = FindQuests();
  return manager ? manager->GetStartedQuest(questID) : nullptr;
}

}  // namespace Game
