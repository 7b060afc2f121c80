#pragma once

#include <vector>

#include "engine/graph/graph_parameter.h"

namespace Game {

// Shows features in the reward popup. The graph doesn't wait for the player.
class ShowNewUnlock : public Engine::ActionTask {
 public:
  Engine::GraphParameter<std::vector<std::string>> newFeatureIds;  // unknown ones are left out; without any it fails

  static void Describe(Engine::ClassDescription<ShowNewUnlock>& about);

 private:
  void OnExecute() override;
};

}  // namespace Game
