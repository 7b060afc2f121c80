#pragma once

#include <string_view>

#include "engine/scene/game_object.h"

namespace Game::Showcase {

// Puts a name plate on a "Showcase/Hud". It stays so many metres over the figure, and goes with it.
void AddPlate(Engine::GameObject& hud, Engine::GameObject& figure, float height, std::string_view nameKey, int level,
              float health);

}  // namespace Game::Showcase
