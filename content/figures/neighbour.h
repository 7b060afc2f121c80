#pragma once

#include <string>

#include "content/kit/shape.h"
#include "engine/scene/game_object.h"

namespace Game::Figures {

// Somebody of the player's hearth. Whoever walks up to him hears what a quest has left with his name.
Engine::GameObject& AddNeighbour(Engine::GameObject& place, const std::string& name, const Kit::Placement& where);

}  // namespace Game::Figures
