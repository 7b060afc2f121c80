/*
 * Names tasks by their class or their Context, and completes them by setting the flag before
 * raising the event, so that listeners see a finished task.
 */
#include "game/loading/priority_task.h"

#include "engine/base/type_name.h"
#include "engine/reflect/description.h"

namespace Game {

static const Engine::Described<ParentTask> parentTaskClass("Game.ParentTask");

std::string BaseTask::ToString() const {
  // typeid gives the derived class here, since BaseTask is polymorphic.
  return "Game." + Engine::ShortTypeName(typeid(*this));
}

std::string PriorityTask::ToString() const {
  return Context.IsNone() ? BaseTask::ToString() : ToText(Context);
}

void PriorityTask::CompleteTask() {
  IsCompleted = true;
  TaskCompleted.Raise(*this);
}

void ParentTask::CompleteTask() {
  PriorityTask::CompleteTask();
  SubTasksCompleted.Raise(*this);
}

}  // namespace Game
