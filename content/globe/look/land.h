#pragma once

#include "engine/scene/game_object.h"

namespace Game::Globe {

// Adds all that is only seen of the globe: sea, land, rivers, mountains, woods, clouds and sky, around the parent's
// origin.
void AddLand(Engine::GameObject& parent);

}  // namespace Game::Globe
