#pragma once

#include <string_view>

#include "engine/scene/game_object.h"

namespace Game::Globe {

// A child with one of the figures, whose animator hears "Walking".
void AddWalker(Engine::GameObject& parent, std::string_view figure, float scale);

}  // namespace Game::Globe
