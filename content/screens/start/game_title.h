#pragma once

#include "content/theme/piece.h"

namespace Game::Theme {

// The game's name in large amber letters, over its motto. The piece is a column.
Piece GameTitle(const Piece& parent, float letterSize);

}  // namespace Game::Theme
