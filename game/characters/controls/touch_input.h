#pragma once

#include "engine/base/vectors.h"
#include "engine/scene/component.h"

namespace Game {

// Lets a press on an object of the layer TouchInteract make the main character act. The object's tag says how:
// "InteractableComponent", "Harvestable" or "Consumable".
// Waiting: for level designers.
class TouchInput : public Engine::Component {
  void OnFrame() override;
  static void PressAt(Engine::Vector2 position);
};

}  // namespace Game
