#pragma once

#include <string>

#include "game/data/enumerations/task_type.h"
#include "game/data/records/overridable_data.h"

namespace Game {

// How the start-up runs the loading task whose class the row is named after.
class TaskData : public OverridableData {
 public:
  int Priority() const { return priority_; }
  int DelayBeforeStart() const { return delayBeforeStart_; }   // milliseconds
  int DelayAfterEnd() const { return delayAfterEnd_; }         // milliseconds
  const std::string& DependsOn() const { return dependsOn_; }  // the class of the task under which it runs
  TaskType Type() const { return type_; }                      // for people: the start-up doesn't ask
  bool AutoComplete() const { return autoComplete_; }

  static void Describe(Engine::ClassDescription<TaskData>& about);

 private:
  int priority_ = 0;
  int delayBeforeStart_ = 0;
  int delayAfterEnd_ = 0;
  std::string dependsOn_;
  TaskType type_ = TaskType::continuous;
  bool autoComplete_ = false;
};

}  // namespace Game
