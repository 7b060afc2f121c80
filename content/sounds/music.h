#pragma once

#include "engine/sound/score.h"

namespace Game::Sounds {

// The pieces. Each goes round.
Engine::Score RoadMusic();
Engine::Score HearthMusic();
Engine::Score WildsMusic();
Engine::Score FightMusic();
Engine::Score SiegeMusic();

}  // namespace Game::Sounds
