/*
 * Starts and closes a dialogue that belongs to another objective of the same quest. Execute and
 * the tracking event start it while that objective is open, and OnStop completes the objective by
 * force. Nothing is remembered between calls: the quest is searched each time, so a dialogue
 * already completed is not started again.
 */
#include "game/quests/tasks/requirement_dialogue.h"

#include <algorithm>

#include "engine/reflect/description.h"
#include "game/core/events/dialogue_event_dispatcher.h"

namespace Game {

static const Engine::Described<RequirementDialogue> requirementDialogueClass("Game.RequirementDialogue");

void RequirementDialogue::Describe(Engine::ClassDescription<RequirementDialogue>& about) {
  about.Base<MainSubObjectivesTask>().Field<&RequirementDialogue::DialogueIDToAutoComplete>("DialogueIDToAutoComplete");
}

void RequirementDialogue::Execute() {
  StartDialogueIfTracked();
  MainSubObjectivesTask::Execute();
}

void RequirementDialogue::QuestEventHandler_OnQuestTracked(Game::Quest quest) {
  if (IsOwnQuest(quest)) StartDialogueIfTracked();
}

void RequirementDialogue::StartDialogueIfTracked() const {
  if (Quest().IsTracked() && OpenDialogueObjective()) {
    Event::DialogueEventDispatcher::RaiseStartDialogue(DialogueIDToAutoComplete.Get());
  }
}

void RequirementDialogue::OnStop() {
  if (const auto dialogue = OpenDialogueObjective()) dialogue->DebugForceComplete();
}

std::shared_ptr<ObjectiveInstance> RequirementDialogue::OpenDialogueObjective() const {
  const std::string dialogueID = DialogueIDToAutoComplete.Get();
  // OnStop comes here without asking for a quest first, so this check must stay ahead of the call
  // to Quest().
  if (dialogueID.empty() || !HasQuest()) return nullptr;
  for (const auto& objective : Quest().Objectives()) {
    if (objective->ObjectiveType != EObjectiveType::TriggerDialogue) continue;
    if (std::ranges::count(objective->ObjectiveKeyWordID, dialogueID) == 0) continue;
    // The first objective with this dialogue decides. If it is completed, later ones with the same
    // ID are not looked at.
    return objective->IsCompleted() ? nullptr : objective;
  }
  return nullptr;
}

}  // namespace Game
