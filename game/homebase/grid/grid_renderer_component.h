#pragma once

#include "game/homebase/grid/grid_component.h"

namespace Game {

// Draws the lines of the homebase's grid for every camera.
class GridRendererComponent : public Engine::Component {
  void OnCreated() override;

  Engine::Ref<GridComponent> grid_;
};

}  // namespace Game
