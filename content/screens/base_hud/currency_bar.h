#pragma once

#include "content/theme/piece.h"

namespace Game::HudLook {

void AddCurrencyBar(const Theme::Piece& hubScreen);  // at the right end of every screen's header

}  // namespace Game::HudLook
