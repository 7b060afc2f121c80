#pragma once

#include "engine/scene/game_object.h"

namespace Game {
class BuildingComponent;
}

// What all buildings show besides their models. Each goes by how many cells lie along a side of the plot.
namespace Game::Buildings {

void AddSite(Engine::GameObject& plot, int cells);  // where it is still being built
void AddEffects(BuildingComponent& building, Engine::GameObject& plot, int cells);

// Adds a child that is active while the building above it works.
Engine::GameObject& AddWorkShow(Engine::GameObject& model);
// Lets the building's graph switch the goods: they lie there while something waits to be collected.
void ShowWhileReady(BuildingComponent& building, Engine::GameObject& goods);

}  // namespace Game::Buildings
