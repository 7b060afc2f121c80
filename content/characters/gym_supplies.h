#pragma once

#include "engine/scene/game_object.h"

namespace Game::Characters {

// A row of consumables and gear to pick up, and a spot for shovel, torch and rope. The gym has no backpack screen, so
// the consumable that was picked up last is the one in use.
void AddGymSupplies(Engine::GameObject& root);

}  // namespace Game::Characters
