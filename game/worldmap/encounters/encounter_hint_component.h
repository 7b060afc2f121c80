#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "game/data/enumerations/encounter_enumerations.h"

namespace Game {

// A point of a region at which a random encounter may turn up, if it suits the country there.
class EncounterHintComponent final : public Engine::Component {
 public:
  std::vector<ShellTag> Tags;
};

}  // namespace Game
