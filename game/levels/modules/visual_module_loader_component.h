#pragma once

#include <string>

#include "engine/scene/component.h"

namespace Game {

// Builds the looks of a shared object on this device, so that what the room carries stays light.
// Waiting: for level designers.
class VisualModuleLoaderComponent : public Engine::Component {
 public:
  std::string prefabName;  // the address of a template
  Engine::Ref<Engine::GameObject> Visual;

  // Replaces the visual that there is. Does nothing while one is on its way.
  Engine::Task<> CreateVisualModule();

 private:
  bool loadingVisual_ = false;
};

}  // namespace Game
