#pragma once

#include "content/globe/geography.h"
#include "engine/scene/game_object.h"

namespace Game::Globe {

// With the arms of its faction, if the biome has one.
Engine::GameObject& AddEpicentre(Engine::GameObject& globe, const Region& region);
// Along the border between the two factions, each in the colours of the one that holds its ground.
void AddStandards(Engine::GameObject& globe);

}  // namespace Game::Globe
