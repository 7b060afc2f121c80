#pragma once

#include "engine/scene/game_object.h"

namespace Game::Globe {

// All but the clouds have one material each, which is this globe's own.
struct Land {
  Engine::GameObject &Ground, &Miniatures, &Sea, &Clouds;
};

// Adds all that is only seen of the globe: sea, land, rivers, mountains, woods, clouds and sky, around the parent's
// origin.
Land AddLand(Engine::GameObject& parent);

// For clouds below an object at the globe's centre: they sway to and fro.
void LetDrift(Engine::GameObject& clouds, float degrees);

}  // namespace Game::Globe
