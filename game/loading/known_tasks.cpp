#include "game/loading/known_tasks.h"

#include "engine/reflect/description.h"
#include "engine/scene/game_object.h"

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

CameraFocusTask::CameraFocusTask(Engine::Ref<Engine::GameObject> target) : PriorityTask(std::move(target)) {}

Engine::Ref<Engine::GameObject> CameraFocusTask::Target() const {
  const auto* target = Context.As<Engine::Ref<Engine::GameObject>>();
  return target ? *target : nullptr;
}

WakeupTask::WakeupTask(Game::WakeUpMethod wakeupMethod, float duration)
    : PriorityTask(wakeupMethod), Duration(duration) {}

WakeUpMethod WakeupTask::WakeUpMethod() const {
  return Context.To<Game::WakeUpMethod>().value_or(Game::WakeUpMethod::none);
}

}  // namespace Game
