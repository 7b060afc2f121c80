#pragma once

#include "engine/scene/game_object.h"

namespace Game::Showcase {

// A clearing with a cabin, a fire and a pond. It is the model for how a place is put together from the kit.
void AddGrove(Engine::GameObject& root);

}  // namespace Game::Showcase
