// What the screens before the game share.
#pragma once

#include "content/theme/piece.h"
#include "game/screens/about/legal_pages.h"

namespace Game::Theme {

Piece GameTitle(const Piece& parent, float letterSize);  // a column: the name in amber letters, over the motto
LegalPages LegalButtons(const Piece& parent);

}  // namespace Game::Theme
