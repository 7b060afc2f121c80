#pragma once

#include <span>
#include <vector>

#include "engine/base/handle.h"
#include "game/loading/priority_task.h"

namespace Game {

// A job that is repeated while the scheduler has nothing else to do.
class IIdleTask : public virtual Engine::Referable {
 public:
  virtual void PrepareTask() = 0;  // once, before the first run
  virtual void DoTask(std::span<const Engine::Value> taskParameters, int repeatInterval) = 0;
};

// When a job runs.
class ContinousTask : public BaseTask {
 public:
  ContinousTask(int delayedStart, int repeatInterval, Engine::Ref<IIdleTask> task,
                std::vector<Engine::Value> arguments = {});

  int DelayedStart;    // milliseconds from each start to the first run
  int RepeatInterval;  // milliseconds from one run to the next
  Engine::Ref<IIdleTask> Task;
  bool IsStarted = false;

  std::span<const Engine::Value> TaskParameters() const { return taskParameters_; }

  void Start();
  void Stop() { IsStarted = false; }
  void DoTask();  // if it is due

 private:
  std::vector<Engine::Value> taskParameters_;
  double nextIteration_ = 0;
  bool isFirst_ = true;
};

}  // namespace Game
