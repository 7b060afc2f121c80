#pragma once

#include "game/hud/combat_text/symbols_texture_data.h"

namespace Game::Characters {

std::shared_ptr<const ParticleTextAsset> CombatSymbols();  // white, with a dark outline

}  // namespace Game::Characters
