#pragma once

#include "content/theme/frames.h"

namespace Game {
class MainPopupContainer;
}

namespace Game::Theme {

// Fills a frame with the body that the popups of results, purchases and boxes share.
MainPopupContainer& AddPopupContainer(const PopupFrame& frame);

}  // namespace Game::Theme
