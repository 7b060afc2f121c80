#pragma once

#include "game/characters/character/character_component.h"

namespace Game::Characters {

// Lets the hits on the character float up beside its head.
void AddCombatText(CharacterComponent& character, float height);

}  // namespace Game::Characters
