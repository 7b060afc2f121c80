#pragma once

#include <memory>

#include "engine/render/materials/material.h"

namespace Game::Globe {

// Those of one globe. All turn pale where it is locked; the ground also shows the lands of the factions.
struct LandMaterials {
  LandMaterials();
  std::shared_ptr<Engine::Material> Ground, Miniatures, Sea;
};

}  // namespace Game::Globe
