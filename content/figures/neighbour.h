#pragma once

#include <string>

#include "content/kit/shape.h"
#include "engine/scene/game_object.h"

namespace Game::Figures {

// Whoever walks up to the object hears what a quest has left with that name.
void AddEarshot(Engine::GameObject& speaker, const std::string& name, float metres = 3.2f);
// Somebody who only stands there, to be spoken to.
Engine::GameObject& AddNeighbour(Engine::GameObject& place, const std::string& name, const Kit::Placement& where,
                                 float earshot = 3.2f);

}  // namespace Game::Figures
