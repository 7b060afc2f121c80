/*
 * Declares the builder that adds the notices to a screen.
 */
#pragma once

#include "content/theme/piece.h"

namespace Game {
class NotificationManager;
}

namespace Game::Theme {

NotificationManager& AddToasts(const Piece& screen);

}  // namespace Game::Theme
