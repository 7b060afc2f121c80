#pragma once

#include "content/theme/piece.h"

namespace Game {
class Menu;
}

namespace Game::Theme {

enum class Arrival { Rises, FromTheSide };

// Lets the whole menu fade in and out, while the piece that this adds and answers slides.
Piece Sliding(Menu& menu, const Piece& parent, Arrival arrival);

}  // namespace Game::Theme
