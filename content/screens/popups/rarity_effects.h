// What a cell of rewards gets behind and before it when it shows something rare.
#pragma once

#include <memory>

#include "game/data/enumerations/rarity.h"

namespace Engine {
class Template;
}

namespace Game::Theme {

std::shared_ptr<Engine::Template> RarityGlow(Rarity rarity);
std::shared_ptr<Engine::Template> RaritySparks(Rarity rarity);

}  // namespace Game::Theme
