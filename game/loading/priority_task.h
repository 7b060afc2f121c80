#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/reflect/described.h"
#include "engine/reflect/value.h"
#include "game/data/enumerations/task_type.h"

namespace Game {

// What the scheduler queues. A task does no work itself: its class names its row in "TaskData" and its listeners.
class BaseTask {
 public:
  explicit BaseTask(TaskType type) : Type(type) {}
  virtual ~BaseTask() = default;

  TaskType Type;
  // From its row
  int Priority = 0;                          // smaller ones run earlier
  bool AutoComplete = false;                 // the scheduler doesn't wait for it
  int DelayBeforeStart = 0;                  // milliseconds
  int DelayAfterEnd = 0;                     // milliseconds
  const Engine::Class* DependsOn = nullptr;  // the class of its parent

  virtual std::string ToString() const;
  virtual void PrepareTask() {}
};

// A step that runs once.
class PriorityTask : public BaseTask {
 public:
  Engine::Event<PriorityTask&> TaskCompleted;
  bool IsCompleted = false;
  Engine::Value Context;  // whatever its maker wants the listener to know

  std::string ToString() const override;
  void CompleteTask();

 protected:
  explicit PriorityTask(Engine::Value context = {}) : BaseTask(TaskType::priority), Context(std::move(context)) {}
};

// Groups the tasks whose rows depend on its class: once it has begun, they run before anything else.
class ParentTask : public PriorityTask {
 public:
  Engine::Event<ParentTask&> SubTasksCompleted;
  bool IsWaitingForSubTask = false;

  void EnableWaitingForSubTasks() { IsWaitingForSubTask = true; }
  // The scheduler's way to end it. Whoever completes it as a mere priority task says nothing about its sub-tasks.
  void CompleteTask();

  static void Describe(Engine::ClassDescription<ParentTask>&) {}

 protected:
  ParentTask() = default;
};

}  // namespace Game
