/*
 * Announces the steps in the life of a quest, progress on objectives, commands for the UI and new
 * pools. Each event has a Raise object bound to one method of the handler interface, and those
 * methods are empty unless a listener overrides them.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/core/events/global_event_dispatcher_base.h"
#include "game/core/owned_things.h"

namespace Game {
class ObjectiveInstance;
}

namespace Game::Event {

class IQuestEventHandler : public virtual Engine::Referable {
 public:
  virtual void QuestEventHandler_OnQuestAdvance(Quest) {}
  virtual void QuestEventHandler_OnQuestCompleted(Quest) {}
  // The name lacks the "On" that most of its neighbours have. An override must match it exactly,
  // or the empty method here runs instead; marking it override lets the compiler check this.
  virtual void QuestEventHandler_QuestStarted(Quest) {}
  virtual void QuestEventHandler_QuestObjectiveProgress(std::shared_ptr<ObjectiveInstance>) {}
  // Both arrive as plain text, and nothing here checks the command or the number of parameters, so
  // that is up to the listener.
  virtual void QuestEventHandler_OnUICommand(std::string /*command*/, std::vector<std::string> /*parameters*/) {}
  virtual void QuestEventHandler_OnQuestTracked(Quest) {}
  virtual void QuestEventHandler_OnQuestVisibilityChanged(Quest) {}
  // The pool itself isn't passed, just the flag that tells a weekly one from others.
  virtual void QuestEventHandler_OnNewPool(bool /*isWeekly*/) {}
};

// What happens to quests: the journal, the objectives and the tutorial follow it.
class QuestEventDispatcher : public GlobalEventDispatcherBase<QuestEventDispatcher, IQuestEventHandler> {
 public:
  static constexpr Raise RaiseQuestAdvance{&IQuestEventHandler::QuestEventHandler_OnQuestAdvance};
  static constexpr Raise RaiseQuestCompleted{&IQuestEventHandler::QuestEventHandler_OnQuestCompleted};
  static constexpr Raise RaiseQuestStarted{&IQuestEventHandler::QuestEventHandler_QuestStarted};
  static constexpr Raise RaiseQuestObjectiveProgress{&IQuestEventHandler::QuestEventHandler_QuestObjectiveProgress};
  static constexpr Raise RaiseUICommand{&IQuestEventHandler::QuestEventHandler_OnUICommand};
  static constexpr Raise RaiseQuestTracked{&IQuestEventHandler::QuestEventHandler_OnQuestTracked};
  static constexpr Raise RaiseQuestVisibilityChanged{&IQuestEventHandler::QuestEventHandler_OnQuestVisibilityChanged};
  static constexpr Raise RaiseNewPool{&IQuestEventHandler::QuestEventHandler_OnNewPool};  // the last one has expired
};

}  // namespace Game::Event
