#pragma once

#include "content/theme/piece.h"

namespace Game {
class TutorialManager;
}

namespace Game::Theme {

// The presenter, with a layer for the dot over objects of the world.
TutorialManager& AddTutorial(const Piece& screen);

}  // namespace Game::Theme
