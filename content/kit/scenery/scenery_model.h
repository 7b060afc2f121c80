#pragma once

#include "engine/render/meshes/mesh.h"

namespace Game::Kit {

// What a level or a base needs to know of a model of the kit. It is worked out once.
struct SceneryModel {
  static constexpr float shadowedHeight = 0.9f;  // what grows lower has only the dark ground around it

  static const SceneryModel& Of(std::string_view model);

  Engine::Box Footprint;  // what it takes where people walk, with its whole height
  // Without the faces that neither the camera nor the sun ever sees, which are a quarter of a plant.
  std::shared_ptr<Engine::Mesh> FromAbove;
};

}  // namespace Game::Kit
