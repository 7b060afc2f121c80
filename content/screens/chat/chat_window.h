#pragma once

#include "content/theme/piece.h"

namespace Game {
class UIManager;
}

namespace Game::Theme {

void AddChatWindow(const Piece& screen, UIManager& hub);
void AddChatStrip(const Piece& safeArea);  // in the lower left corner of a HUD

}  // namespace Game::Theme
