#pragma once

#include "engine/base/handle.h"

namespace Game {

// What the title screen asks of the quests. The quest manager answers, as a global component.
class IQuestGraphs : public virtual Engine::Referable {
 public:
  virtual bool IsFTUECompleted() const = 0;
  virtual void StartQuestFSM() = 0;
  virtual void StopAllFSM(bool destroy) = 0;  // with their owners, if they are destroyed
};

}  // namespace Game
