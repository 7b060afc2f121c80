#pragma once

#include "content/theme/piece.h"

namespace Game {
class UIManager;
}

namespace Game::Theme {

// What lies over the globe, as a part of the hub: plates, the price of a travel and the water bar.
void AddMapOverlay(const Piece& screen, UIManager& hub);

}  // namespace Game::Theme
