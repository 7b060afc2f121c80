#pragma once

#include "game/core/events/quest_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/quests/tasks/action_task_objective.h"

namespace Game {

// An objective that leans on others of its quest, named by their UIDs. It hears the quest events while it is open.
class MainSubObjectivesTask : public ActionTaskObjective, public Event::IQuestEventHandler {
 public:
  using UIDs = std::vector<std::string>;
  Engine::GraphParameter<UIDs> SubObjectivesUID;   // while one is open or yet to come, the graph goes on to them
  Engine::GraphParameter<UIDs> MainObjectivesUID;  // it is completed as soon as they all are

  static void Describe(Engine::ClassDescription<MainSubObjectivesTask>& about);

 protected:
  bool HasMainObjectives() const { return !mainObjectives_.empty(); }
  bool IsMainObjectiveCompleted() const;
  bool HasSubObjectives() const { return !Named(SubObjectivesUID).empty(); }
  bool IsSubObjectivesCompleted() const;

  void OnObjectiveStarted() override;
  bool HoldsItsNode() const override { return ActionTaskObjective::HoldsItsNode() && IsSubObjectivesCompleted(); }
  void OnSkipped() override;
  void QuestEventHandler_OnQuestAdvance(Game::Quest) override { FollowMainObjectives(); }

 private:
  static UIDs Named(const Engine::GraphParameter<UIDs>& parameter);  // without the empty ones
  ObjectiveList Existing(const UIDs& uids) const;
  void FollowMainObjectives();

  ObjectiveList mainObjectives_;
};

}  // namespace Game
