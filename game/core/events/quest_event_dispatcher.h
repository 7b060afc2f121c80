#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/core/events/global_event_dispatcher_base.h"

namespace Game {
class ObjectiveInstance;
class QuestInstance;
}  // namespace Game

namespace Game::Event {

class IQuestEventHandler : public virtual Engine::Referable {
 public:
  virtual void QuestEventHandler_OnQuestAdvance(std::shared_ptr<QuestInstance>) {}
  virtual void QuestEventHandler_OnQuestCompleted(std::shared_ptr<QuestInstance>) {}
  virtual void QuestEventHandler_QuestStarted(std::shared_ptr<QuestInstance>) {}
  virtual void QuestEventHandler_QuestObjectiveProgress(std::shared_ptr<ObjectiveInstance>) {}
  virtual void QuestEventHandler_OnUICommand(std::string, std::vector<std::string>) {}
  virtual void QuestEventHandler_OnQuestTracked(std::shared_ptr<QuestInstance>) {}
  virtual void QuestEventHandler_OnQuestVisibilityChanged(std::shared_ptr<QuestInstance>) {}
};

// What happens to quests: the journal, the objectives and the tutorial follow it.
class QuestEventDispatcher : public GlobalEventDispatcherBase<QuestEventDispatcher, IQuestEventHandler> {
 public:
  static void RaiseQuestAdvance(std::shared_ptr<QuestInstance> questInstance) {
    Raise(&IQuestEventHandler::QuestEventHandler_OnQuestAdvance, questInstance);
  }
  static void RaiseQuestCompleted(std::shared_ptr<QuestInstance> questInstance) {
    Raise(&IQuestEventHandler::QuestEventHandler_OnQuestCompleted, questInstance);
  }
  static void RaiseQuestStarted(std::shared_ptr<QuestInstance> questInstance) {
    Raise(&IQuestEventHandler::QuestEventHandler_QuestStarted, questInstance);
  }
  static void RaiseQuestObjectiveProgress(std::shared_ptr<ObjectiveInstance> objectiveInstance) {
    Raise(&IQuestEventHandler::QuestEventHandler_QuestObjectiveProgress, objectiveInstance);
  }
  static void RaiseUICommand(std::string command, std::vector<std::string> parameters) {
    Raise(&IQuestEventHandler::QuestEventHandler_OnUICommand, command, parameters);
  }
  static void RaiseQuestTracked(std::shared_ptr<QuestInstance> questInstance) {
    Raise(&IQuestEventHandler::QuestEventHandler_OnQuestTracked, questInstance);
  }
  static void RaiseQuestVisibilityChanged(std::shared_ptr<QuestInstance> questInstance) {
    Raise(&IQuestEventHandler::QuestEventHandler_OnQuestVisibilityChanged, questInstance);
  }
};

}  // namespace Game::Event
