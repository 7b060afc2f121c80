#pragma once

#include <array>
#include <string>

#include "engine/base/colors.h"
#include "engine/base/vectors.h"
#include "engine/scene/component.h"
#include "game/data/enumerations/encounter_enumerations.h"

namespace Game {

// A place in a shell where a module goes. It is a sibling of the module spawner's object.
class ModuleSlotComponent : public Engine::Component {
 public:
  std::string Size = "0x0";  // a module fits when its row has the same text
  bool IsOccupied = false;
  EncounterSpawnType Type = EncounterSpawnType::none;  // prescribes what is placed; afterwards, what was
};

// Tells who builds a module how much ground it has.
class ModuleSizeComponent : public Engine::Component {
 public:
  Engine::Vector2 currentSize{5, 5};
  Engine::Color color{1, 1, 1, 1};

  // Around its object, in the order of the edges.
  std::array<Engine::Vector3, 4> Corners() const {
    const float x = currentSize.x / 2, z = currentSize.y / 2;
    return {{{-x, 0, -z}, {x, 0, -z}, {x, 0, z}, {-x, 0, z}}};
  }
};

}  // namespace Game
