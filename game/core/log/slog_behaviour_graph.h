#pragma once

#include "engine/graph/graph_log.h"
#include "engine/scene/component.h"

namespace Game {

// Takes over what the behaviour graphs have to tell, so that none of it reaches the engine's log.
// Waiting: for testers.
class SLogBehaviourGraph : public Engine::Component {
 private:
  void OnStarted() override { Engine::GraphLog::Messages().Subscribe<&SLogBehaviourGraph::LogCallback>(*this); }
  void LogCallback(Engine::GraphMessage& message) { message.isTakenOver = true; }
};

}  // namespace Game
