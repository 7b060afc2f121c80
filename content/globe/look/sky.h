#pragma once

#include "engine/scene/game_object.h"

namespace Game::Globe {

// The night around the globe, with stars, and the blue air that clings to it.
void AddSky(Engine::GameObject& globe);

}  // namespace Game::Globe
