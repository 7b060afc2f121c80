#pragma once

#include "content/globe/geography.h"
#include "engine/scene/game_object.h"

namespace Game::Globe {

// With its limits, its points of interest, its overlay and the mist that lies on it while it is locked.
void AddRegion(Engine::GameObject& regions, const Region& region);

}  // namespace Game::Globe
