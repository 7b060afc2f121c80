/*
 * Declares the builder that adds the player menu and registers it with the hub.
 */
#pragma once

#include "content/theme/piece.h"

namespace Game {
class UIManager;
}

namespace Game::Theme {

void AddPlayerContextMenu(const Piece& screen, UIManager& hub);

}  // namespace Game::Theme
