#pragma once

#include "content/figures/visuals.h"
#include "engine/scene/game_object.h"

namespace Game::Globe {

// A child with the survivor's figure, whose animator hears "Walking".
Engine::GameObject& AddWalker(Engine::GameObject& parent, float scale);

}  // namespace Game::Globe
