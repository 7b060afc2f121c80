#pragma once

#include "content/buildings/trade.h"

namespace Game::Buildings {

// Makes an object the building of a base. It stands on the middle of its anchor cell, and unturned it spreads from
// there towards -x and -z and faces the camera.
void AddBuilding(Engine::GameObject& root, const Trade& trade, const Style& style);

// The middle of a building's cells, below its turned visual. It bears the collider.
Engine::GameObject& PlotOf(const BuildingComponent& building);

}  // namespace Game::Buildings
