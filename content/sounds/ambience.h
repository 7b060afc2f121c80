#pragma once

#include "engine/sound/score.h"

namespace Game::Sounds {

// What a place sounds like by itself. Each goes round, after a time of its own: together they never repeat.
Engine::Score Wind();
Engine::Score Birds();
Engine::Score Crickets();
Engine::Score Bog();
Engine::Score Rain();
Engine::Score Cave();
Engine::Score Campfire();
Engine::Score Heartbeat();

}  // namespace Game::Sounds
