#pragma once

#include "game/quests/tasks/main_sub_objectives_task.h"

namespace Game {

// The base of nearly all objectives. It can take over a dialogue that an earlier node has left for later: it starts
// that once the quest is tracked, and counts it as heard when its own node stops.
class RequirementDialogue : public MainSubObjectivesTask {
 public:
  Engine::GraphParameter<std::string> DialogueIDToAutoComplete;

  static void Describe(Engine::ClassDescription<RequirementDialogue>& about);

 protected:
  void Execute() override;
  void OnStop() override;
  void QuestEventHandler_OnQuestTracked(Game::Quest quest) override;
  void StartDialogueIfTracked() const;

 private:
  std::shared_ptr<ObjectiveInstance> OpenDialogueObjective() const;
};

}  // namespace Game
