#pragma once

#include "engine/graph/graph_parameter.h"

namespace Game {

// Holds while a variable that an action sets at its end is true. Each kind describes it under a name of its own.
class FlagCondition : public Engine::ConditionTask {
 protected:
  Engine::GraphParameter<bool> flag_;

 private:
  bool OnCheck() override { return flag_.Get(); }
};

}  // namespace Game
