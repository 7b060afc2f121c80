#pragma once

#include <string>

#include "engine/scene/component.h"

namespace Game {

// Inside the model of a building's level: the upgrade to that level brings this further building along, on the same
// cell. It must therefore be of another layer; and its InstantCost, which is charged unasked, should be 0.
// Waiting: for level designers.
class BuildingHintComponent : public Engine::Component {
 public:
  std::string BuildingSubcategory;
  int BuildingLevel = 1;
  int Rotation = 0;
};

}  // namespace Game
