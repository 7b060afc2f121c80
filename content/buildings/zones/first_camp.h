#pragma once

#include "engine/scene/game_object.h"

namespace Game::Buildings {

// The campfire in the middle of the clearing, with which every settlement begins, and the camp around it.
void AddFirstCamp(Engine::GameObject& zone);

}  // namespace Game::Buildings
