/*
 * Runs queued tasks through a small state machine, driven from OnFrame once the meta data is
 * ready. A registered task takes its settings from its table row and is queued by priority; it is
 * then picked, delayed, handed to its listeners and awaited until complete, followed by another
 * delay. A parent task instead stays in parentTask_ while its children run, and completes when
 * none is left in the queue. With an empty queue the mode is idle, and the continuous tasks run.
 */
#include "game/loading/task_manager_component.h"

#include <algorithm>
#include <chrono>

#include "engine/base/date.h"
#include "engine/base/log.h"
#include "engine/reflect/class.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/game_object.h"
#include "game/core/services.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/quests/task_data.h"
#include "game/data/tables/presentation_tables.h"
#include "game/loading/known_tasks.h"

namespace Game {

// Checked between steps, so one step always runs in a frame, and a long one may exceed this limit.
static constexpr std::chrono::milliseconds maxUpdateDuration{10};

static const std::type_info& ClassOfTask(const BaseTask& task) {
  return typeid(task);
}

TaskManagerComponent* FindTasks() {
  return GlobalService<TaskManagerComponent>();
}

TaskManagerComponent& Tasks() {
  return Existing(FindTasks());
}

void TaskManagerComponent::OnCreated() {
  metaData_ = Object().Get<MetaDataManagerComponent>();
  RegisterTaskListener<LoadingTask, &TaskManagerComponent::LoadingTask_TaskReady>(*this);
}

void TaskManagerComponent::OnStarted() {
  if (metaData_->IsInitialized) {
    RegisterPriorityQueue();
  } else {
    metaData_->onReady.Subscribe<&TaskManagerComponent::RegisterPriorityQueue>(*this);
  }
}

void TaskManagerComponent::OnFrame() {
  if (metaData_->IsInitialized) ProcessQueueState();
}

void TaskManagerComponent::RegisterPriorityQueue() {
  metaData_->onReady.Unsubscribe<&TaskManagerComponent::RegisterPriorityQueue>(*this);
  // The list is emptied before the loop, because RegisterPriorityTask appends to the same vector
  // while the data is not ready.
  for (auto& task : std::exchange(toRegisterPriority_, {})) RegisterPriorityTask(std::move(task));
}

void TaskManagerComponent::RegisterPriorityTask(std::shared_ptr<PriorityTask> task) {
  // Also holds back tasks that are registered before OnCreated has found the data component.
  if (!metaData_ || !metaData_->IsInitialized) return toRegisterPriority_.push_back(std::move(task));
  const std::string name = Engine::ShortTypeName(ClassOfTask(*task));
  const TaskData* row = FindByID(&metaData_->Presentation.GetTasksTable(), name);
  if (!row) return Engine::Log::Error("TASK>> {0} has no row in TaskData and will not run", name);

  task->Priority = row->Priority();
  task->DelayBeforeStart = row->DelayBeforeStart();
  task->DelayAfterEnd = row->DelayAfterEnd();
  task->AutoComplete = row->AutoComplete();
  // The table gives the bare class name: LoadingTask there is looked up as Game.LoadingTask.
  task->DependsOn = Engine::FindClass<ParentTask>("Game." + row->DependsOn());
  // Lower numbers run first, and equal ones keep their order of registration: a new 20 in a queue
  // of 10, 20, 30 goes just before the 30.
  const auto place =
      std::ranges::find_if(priorityTasks_, [&](auto& other) { return other->Priority > task->Priority; });
  priorityTasks_.insert(place, task);

  // A running task or a delay around it must not be interrupted, so the mode changes only at rest.
  // Each registration during waitingForTasks starts the wait anew: with 200 ms, tasks added at 0
  // and 150 ms are looked at from 350 ms on.
  const bool isAtRest = Mode == TaskMode::none || Mode == TaskMode::idle || Mode == TaskMode::waitingForTasks;
  if (isAtRest) SwitchMode(TaskMode::waitingForTasks);
  RegisterParentOf(*task);
}

// Queues a missing parent by making one from its class. Since that goes through
// RegisterPriorityTask, the parent's own parent is added in the same way, up the whole chain.
void TaskManagerComponent::RegisterParentOf(const PriorityTask& task) {
  if (!task.DependsOn) return;
  const auto isParent = [&](const auto& other) { return ClassOfTask(*other) == task.DependsOn->Info(); };
  if (std::ranges::any_of(priorityTasks_, isParent)) return;
  if (auto parent = task.DependsOn->MakeAs<ParentTask>()) RegisterPriorityTask(std::move(parent));
}

void TaskManagerComponent::RegisterContinuousTask(std::shared_ptr<ContinousTask> task) {
  idleTasks_.push_back(task);
  // In other modes the start is left to the next switch to idle, which starts all of them.
  if (Mode == TaskMode::idle) task->Start();
}

void TaskManagerComponent::CancelPriorityTasks(const std::type_info& type) {
  // The current task has already left this queue, so it is not affected.
  std::erase_if(priorityTasks_, [&](const auto& task) { return ClassOfTask(*task) == type; });
}

void TaskManagerComponent::ProcessQueueState() {
  const auto forceEndUpdateTime = Engine::DeviceClock::Utc() + maxUpdateDuration;
  while (Step() && Engine::DeviceClock::Utc() < forceEndUpdateTime) {
  }
}

// False when nothing more can happen in this frame.
bool TaskManagerComponent::Step() {
  switch (Mode) {
    case TaskMode::none:
      return false;
    case TaskMode::idle:
      // By place, and not over a copy in every frame: one of them may register another.
      for (size_t place = 0, count = idleTasks_.size(); place < count; ++place) idleTasks_[place]->DoTask();
      return false;
    case TaskMode::waitingForTasks:
    case TaskMode::delayAfterEnd:
    case TaskMode::delayBeforeStart:
      if (Engine::Time::UnscaledNow() < delayBeforeNextState_) return false;
      // Only delayBeforeStart leads to execution; the other two waits lead back to the queue.
      // Neither target needs any of SwitchMode's preparations, so Mode is set directly.
      Mode = Mode == TaskMode::delayBeforeStart ? TaskMode::executeTask : TaskMode::lookForNextTask;
      return true;
    case TaskMode::lookForNextTask:
      LookForNextTask();
      return true;
    case TaskMode::executeTask:
      if (!currentTask_) return false;
      ExecuteTask();
      return true;
    case TaskMode::waitForComplete:
      if (!currentTask_ || !(currentTask_->AutoComplete || currentTask_->IsCompleted)) return false;
      SwitchMode(TaskMode::delayAfterEnd);
      return true;
  }
  return false;
}

void TaskManagerComponent::LookForNextTask() {
  // While a parent is open, only tasks that name its exact class as DependsOn may run. Otherwise
  // the front of the queue is taken, which has the lowest Priority.
  const auto next = std::ranges::find_if(priorityTasks_, [&](const auto& task) {
    return !parentTask_ || (task->DependsOn && task->DependsOn->Info() == ClassOfTask(*parentTask_));
  });
  if (next != priorityTasks_.end()) {
    currentTask_ = *next;
    priorityTasks_.erase(next);
    SwitchMode(TaskMode::delayBeforeStart);
  } else if (parentTask_) {
    // The parent is cleared before it completes, and the mode stays lookForNextTask, so the next
    // step chooses from the whole queue again.
    std::exchange(parentTask_, nullptr)->CompleteTask();
  } else {
    SwitchMode(TaskMode::idle);
  }
}

// The mode moves on first: a listener that throws must not be called again in every frame.
void TaskManagerComponent::ExecuteTask() {
  const std::shared_ptr<PriorityTask> task = currentTask_;
  // Creates an empty entry for a class without listeners. References into a std::map stay valid
  // when a listener registers further classes during the call.
  const Listeners& listeners = taskListeners_[ClassOfTask(*task)];
  const bool hasListener = listeners.taskReady.HasSubscribers();
  if (auto parent = std::dynamic_pointer_cast<ParentTask>(task)) {
    parent->EnableWaitingForSubTasks();
    parentTask_ = std::move(parent);
    // A parent skips waitForComplete and its own delay after the end; its children come next.
    SwitchMode(TaskMode::lookForNextTask);
  } else {
    // Without a listener nobody would complete the task, so waiting for it could block the queue.
    SwitchMode(hasListener ? TaskMode::waitForComplete : TaskMode::delayAfterEnd);
  }
  if (!hasListener) return;
  Engine::Log::Information("TASK>> Executing {0} on {1}", Engine::ShortTypeName(ClassOfTask(*task)),
                           listeners.lastReceiver);
  listeners.taskReady.Raise(*task);
}

// Waits go by the frames' real time, which no change of the device's clock disturbs.
void TaskManagerComponent::SwitchMode(TaskMode mode) {
  const auto waitFor = [&](int milliseconds) {
    // Dividing by 1000.0 keeps the fraction: 200 ms at second 12 ends at 12.2, where whole numbers
    // would add 0.
    delayBeforeNextState_ = Engine::Time::UnscaledNow() + milliseconds / 1000.0;
  };
  Mode = mode;
  if (mode == TaskMode::idle) {
    // Goes over a copy because Start may register another continuous task and so reallocate the
    // vector. Mode is idle by then, so RegisterContinuousTask starts the newcomer itself.
    for (const auto& task : std::vector(idleTasks_)) task->Start();
  } else if (mode == TaskMode::waitingForTasks) {
    for (const auto& task : idleTasks_) task->Stop();
    waitFor(DelayBeforeSwitchingToPriorityMode);
  } else if (mode == TaskMode::delayBeforeStart) {
    waitFor(currentTask_->DelayBeforeStart);
  } else if (mode == TaskMode::delayAfterEnd) {
    waitFor(currentTask_->DelayAfterEnd);
  }
}

void TaskManagerComponent::LoadingTask_TaskReady(PriorityTask& task) {
  // The cast holds because this method is registered for exactly LoadingTask. The children run in
  // later steps, so the subscription is in place before any of them.
  static_cast<LoadingTask&>(task).SubTasksCompleted.Subscribe<&TaskManagerComponent::Task_SubTasksCompleted>(*this);
}

void TaskManagerComponent::Task_SubTasksCompleted(ParentTask&) {
  // Set before the event, so listeners that ask IsLoaded() get true.
  isLoaded_ = true;
  LoadingTaskCompleted.Raise();
  Engine::Log::Information("TASK>> Loading completed.");
}

}  // namespace Game
