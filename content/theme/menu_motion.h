#pragma once

#include "content/theme/piece.h"

namespace Game {
class Menu;
}

namespace Game::Theme {

enum class Arrival { Rises, FromTheSide };

// Lets the whole menu fade in and out, while the piece that this adds and answers slides.
Piece Sliding(Menu& menu, const Piece& parent, Arrival arrival);
// Covers the place with the next panel of such a menu, counted from 0. Two or three come in one after the other.
Piece SlidingPanel(Menu& menu, const Piece& place, size_t number);

}  // namespace Game::Theme
