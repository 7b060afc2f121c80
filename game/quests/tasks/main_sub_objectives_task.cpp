/*
 * Makes an objective depend on others of its quest. The main ones are looked up once at the start
 * and kept; then, and on each quest advance it hears, the objective counts its whole amount if
 * they are all completed. The sub-objectives are looked up afresh whenever they are asked about.
 */
#include "game/quests/tasks/main_sub_objectives_task.h"

#include <algorithm>

#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<MainSubObjectivesTask> mainSubObjectivesTaskClass("Game.MainSubObjectivesTask");

void MainSubObjectivesTask::Describe(Engine::ClassDescription<MainSubObjectivesTask>& about) {
  about.Base<ActionTaskObjective>()
      .Field<&MainSubObjectivesTask::SubObjectivesUID>("SubObjectivesUID")
      .Field<&MainSubObjectivesTask::MainObjectivesUID>("MainObjectivesUID");
}

MainSubObjectivesTask::UIDs MainSubObjectivesTask::Named(const Engine::GraphParameter<UIDs>& parameter) {
  UIDs uids = parameter.Get();
  // Otherwise a list holding nothing but an empty entry would make HasSubObjectives() true.
  std::erase(uids, "");
  return uids;
}

ObjectiveList MainSubObjectivesTask::Existing(const UIDs& uids) const {
  ObjectiveList objectives;
  for (const std::string& uid : uids) {
    if (auto objective = Quest().GetObjective(uid)) objectives.push_back(std::move(objective));
  }
  return objectives;
}

void MainSubObjectivesTask::OnObjectiveStarted() {
  if (!IsOver()) ListenTo<Event::QuestEventDispatcher>(*this);
  // UIDs that the quest does not know at this moment are left out for good, and completion is
  // judged by those found.
  mainObjectives_ = Existing(Named(MainObjectivesUID));
  FollowMainObjectives();
}

void MainSubObjectivesTask::FollowMainObjectives() {
  if (IsMainObjectiveCompleted()) Count(Objective().AmountRequired);
}

bool MainSubObjectivesTask::IsMainObjectiveCompleted() const {
  // all_of is true for an empty list, so without the first check an objective with no main ones
  // would be completed at its start.
  return HasMainObjectives() && std::ranges::all_of(mainObjectives_, &ObjectiveInstance::IsCompleted);
}

// Here an empty list does pass. A failed or optional sub-objective counts as done, but a UID that
// the quest does not know holds the answer at false.
bool MainSubObjectivesTask::IsSubObjectivesCompleted() const {
  return std::ranges::all_of(Named(SubObjectivesUID), [&](const std::string& uid) {
    const auto objective = Quest().GetObjective(uid);
    return objective && (objective->IsCompleted() || objective->IsFailed() || objective->IsOptional);
  });
}

void MainSubObjectivesTask::OnSkipped() {
  for (const auto& objective : Existing(Named(SubObjectivesUID))) objective->DebugForceComplete();
}

}  // namespace Game
