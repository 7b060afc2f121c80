#pragma once

#include "content/theme/frames.h"

namespace Game {
class MainPopupContainer;
class RewardsList;
}  // namespace Game

namespace Game::Theme {

RewardsList& AddRewardsList(const Piece& cells);  // of a row, a grid or a list

// Fills a frame with the body that the popups of results, purchases and boxes share.
MainPopupContainer& AddPopupContainer(const PopupFrame& frame);

}  // namespace Game::Theme
