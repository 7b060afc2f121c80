#pragma once

#include <string>

#include "engine/scene/game_object.h"

namespace Game {

// Loads a template through the AssetLoader and makes it below the parent. None for an empty or unknown address, and
// when the parent is missing or has gone meanwhile.
Engine::Task<Engine::Ref<Engine::GameObject>> SpawnBelow(std::string address, Engine::Ref<Engine::GameObject> parent);

}  // namespace Game
