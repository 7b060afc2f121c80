#pragma once

#include "engine/scene/game_object.h"

// What the player stands beside and doesn't get at is left alone: it may lie behind a tree for which he has no axe.
namespace Game::OutOfReach {

void NoteTimeBeside(const Engine::GameObject& marked, double seconds);
bool Has(const Engine::GameObject& thing);

}  // namespace Game::OutOfReach
