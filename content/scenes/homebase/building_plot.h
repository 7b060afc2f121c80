#pragma once

#include "game/homebase/placement/building_placement_component.h"

namespace Game::Homebase {

// The defences stand north of the homebase, where its land ends and theirs begins.
inline constexpr Engine::Vector3 defencePlace{0, 0, 92.16f};

// Make an object the root of a base, with its grid and its placement. The art zone is loaded with the scene.
BuildingPlacementComponent& AddHomePlot(Engine::GameObject& root);
BuildingPlacementComponent& AddDefencePlot(Engine::GameObject& root);

void AddSlab(Engine::GameObject& object, float width);  // a square collider whose top is the ground

}  // namespace Game::Homebase
