#pragma once

#include <string>

#include "engine/scene/component.h"

namespace Game {

// Lets a scene's loader start the graph of the GraphOwner beside it. The graph has completed when its variable
// "Completed" is true; one without that variable, as soon as it runs.
// Waiting: for graph authors.
class StartFSMManually : public Engine::Component {
 public:
  std::string Graph;            // its address
  Engine::Event<> onCompleted;  // once
  bool IsCompleted = false;

  void StartFSM();  // one that runs goes on
  void StopFSM();

 private:
  void OnFrame() override;

  bool wasStarted_ = false;
};

}  // namespace Game
