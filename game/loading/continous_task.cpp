/*
 * Runs a repeating job by polling: Start sets the time of the first run, and each DoTask call
 * returns at once until that time has passed, then sets the next time and runs the job.
 */
#include "game/loading/continous_task.h"

#include "engine/scene/frame_loop.h"

namespace Game {

ContinousTask::ContinousTask(int delayedStart, int repeatInterval, Engine::Ref<IIdleTask> task,
                             std::vector<Engine::Value> arguments)
    : BaseTask(TaskType::continuous),
      DelayedStart(delayedStart),
      RepeatInterval(repeatInterval),
      Task(std::move(task)),
      taskParameters_(std::move(arguments)) {}

void ContinousTask::Start() {
  if (std::exchange(isFirst_, false) && Task) Task->PrepareTask();
  IsStarted = true;
  // A DelayedStart of 1500 puts the first run 1.5 seconds from now.
  nextIteration_ = Engine::Time::UnscaledNow() + DelayedStart / 1000.0;
}

void ContinousTask::DoTask() {
  if (!IsStarted || !Task || nextIteration_ > Engine::Time::UnscaledNow()) return;
  nextIteration_ = Engine::Time::UnscaledNow() + RepeatInterval / 1000.0;  // also for a job that throws
  Task->DoTask(taskParameters_, RepeatInterval);
}

}  // namespace Game
