#pragma once

#include "engine/graph/graph_parameter.h"
#include "game/presentation/lighting_data.h"

namespace Game {

// Changes the light of the scene. Where nobody lights it, or without a profile, nothing happens.
class SetLightData : public Engine::ActionTask {
 public:
  Engine::GraphParameter<std::shared_ptr<LightingData>> lightData;
  Engine::GraphParameter<float> transition;  // in seconds
  Engine::GraphParameter<bool> restore;      // go back to the light before the last change

  static void Describe(Engine::ClassDescription<SetLightData>& about);

 private:
  void OnExecute() override;
};

}  // namespace Game
