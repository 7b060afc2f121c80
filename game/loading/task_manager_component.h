#pragma once

#include <map>
#include <memory>
#include <typeindex>
#include <vector>

#include "engine/base/enumeration.h"
#include "engine/base/type_name.h"
#include "engine/scene/component.h"
#include "game/loading/continous_task.h"

namespace Game {

class MetaDataManagerComponent;

GAME_ENUM(TaskMode, none, idle, waitingForTasks, lookForNextTask, delayBeforeStart, delayAfterEnd, executeTask,
          waitForComplete)

// Runs the steps of the start-up, and later ones like them, one at a time and in the order of the table "TaskData".
// While there are none, it repeats the continuous tasks. It begins when the data component beside it is ready.
//
//   tasks.RegisterTaskListener<LoadingProfileTask, &PlayerProfileComponent::LoadingProfileTask_TaskReady>(*this);
//   tasks.RegisterPriorityTask(std::make_shared<LoadingProfileTask>());
class TaskManagerComponent : public Engine::Component {
 public:
  Engine::Event<> LoadingTaskCompleted;
  int DelayBeforeSwitchingToPriorityMode = 200;  // milliseconds in which a burst of registrations is gathered
  TaskMode Mode = TaskMode::lookForNextTask;

  bool IsLoaded() const { return isLoaded_; }  // the start-up is over

  void RegisterPriorityTask(std::shared_ptr<PriorityTask> task);
  void RegisterContinuousTask(std::shared_ptr<ContinousTask> task);

  // The method takes a PriorityTask&. It is called when a task of exactly that class starts, while the receiver lives.
  template <class T, auto Method, class Receiver>
  void RegisterTaskListener(Receiver& receiver) {
    Listeners& listeners = taskListeners_[typeid(T)];
    listeners.taskReady.template Subscribe<Method>(receiver);
    listeners.lastReceiver = Engine::ShortTypeName(typeid(Receiver));
  }
  template <class T, auto Method, class Receiver>
  void UnregisterTaskListener(Receiver& receiver) {
    taskListeners_[typeid(T)].taskReady.template Unsubscribe<Method>(receiver);
  }

  template <class T>
  T* GetIdleTaskOfType() const {
    for (const auto& task : idleTasks_) {
      if (T* job = dynamic_cast<T*>(task->Task.Get())) return job;
    }
    return nullptr;
  }
  // Those that still wait. Parents stay.
  template <class T>
  void CancelPriorityTasksOfType() {
    if constexpr (!std::is_base_of_v<ParentTask, T>) CancelPriorityTasks(typeid(T));
  }

 private:
  struct Listeners {
    Engine::Event<PriorityTask&> taskReady;
    std::string lastReceiver;  // for the log
  };

  void OnCreated() override;
  void OnStarted() override;
  void OnFrame() override;

  void RegisterPriorityQueue();
  void RegisterParentOf(const PriorityTask& task);
  void CancelPriorityTasks(const std::type_info& type);

  void ProcessQueueState();
  bool Step();
  void LookForNextTask();
  void ExecuteTask();
  void SwitchMode(TaskMode mode);

  void LoadingTask_TaskReady(PriorityTask& task);
  void Task_SubTasksCompleted(ParentTask& task);

  Engine::Ref<MetaDataManagerComponent> metaData_;
  std::vector<std::shared_ptr<ContinousTask>> idleTasks_;
  std::vector<std::shared_ptr<PriorityTask>> priorityTasks_;
  std::vector<std::shared_ptr<PriorityTask>> toRegisterPriority_;  // until the data is ready
  std::map<std::type_index, Listeners> taskListeners_;
  std::shared_ptr<PriorityTask> currentTask_;
  std::shared_ptr<ParentTask> parentTask_;
  double delayBeforeNextState_ = 0;  // when the wait ends
  bool isLoaded_ = false;
};

TaskManagerComponent* FindTasks();
TaskManagerComponent& Tasks();

}  // namespace Game
