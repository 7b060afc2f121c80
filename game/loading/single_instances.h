// For objects of which a scene that is loaded again must not bring a second one.
#pragma once

#include "engine/scene/component.h"

namespace Game {

// The first object of the run that has one outlives its scene. Later ones destroy themselves.
// Waiting: for level designers.
class SceneComponentsHandler : public Engine::Component {
 public:
  static SceneComponentsHandler* This();

 private:
  void OnCreated() override;
};

// Destroys its object when one of the same name has started before, in this run.
// Waiting: for level designers.
class SingleInstanceHandler : public Engine::Component {
  void OnStarted() override;
};

}  // namespace Game
