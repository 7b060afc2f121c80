/*
 * Describes the two parent tasks to the engine's reflection, with ParentTask as their base, and
 * lets a WakeupTask carry its method in the general Context.
 */
#include "game/loading/known_tasks.h"

#include "engine/reflect/description.h"

namespace Game {

// Rows name their parents, which the scheduler makes itself.
static const Engine::Described<LoadingTask> loadingTaskClass("Game.LoadingTask");
static const Engine::Described<FocusMomentsTask> focusMomentsTaskClass("Game.FocusMomentsTask");

void LoadingTask::Describe(Engine::ClassDescription<LoadingTask>& about) {
  about.Base<ParentTask>();
}

void FocusMomentsTask::Describe(Engine::ClassDescription<FocusMomentsTask>& about) {
  about.Base<ParentTask>();
}

WakeupTask::WakeupTask(Game::WakeUpMethod wakeupMethod, float duration)
    : PriorityTask(wakeupMethod), Duration(duration) {}

// Context is public and may hold something else by now; a value that doesn't convert counts as
// none.
WakeUpMethod WakeupTask::WakeUpMethod() const {
  return Context.To<Game::WakeUpMethod>().value_or(Game::WakeUpMethod::none);
}

}  // namespace Game
