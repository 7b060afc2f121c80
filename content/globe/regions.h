#pragma once

#include "content/globe/geography.h"
#include "engine/scene/game_object.h"

namespace Game::Globe {

// With its limits, its points of interest, its overlay and the mist that lies on it while it is locked, which
// is a part of the fog.
void AddRegion(Engine::GameObject& regions, Engine::GameObject& fog, const Region& region);

}  // namespace Game::Globe
