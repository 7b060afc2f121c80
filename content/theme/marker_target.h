// How a template lets quests point at its controls.
#pragma once

#include "content/theme/piece.h"

namespace Game::Theme {

// Quests know it by its menu and by that name, or else the piece's own: "JournalMenu_ClaimButton". Answers the piece.
Piece MarkerTarget(const Piece& piece, std::string name = {});
// By the name alone, also inside a menu: "EquipButton".
Piece PlainMarkerTarget(const Piece& piece, std::string name = {});

}  // namespace Game::Theme
