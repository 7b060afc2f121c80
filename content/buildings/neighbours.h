#pragma once

#include "content/figures/neighbour.h"

namespace Game::Buildings {

// Lets somebody live at the player's own hearth: who visits another's doesn't meet him there.
Engine::GameObject& SettleNeighbour(Engine::GameObject& place, const std::string& name, const Kit::Placement& where);

}  // namespace Game::Buildings
