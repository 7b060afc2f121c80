// Beside these there are the templates "UI/PlayerInfo" and "UI/EnemyInfo".
#pragma once

#include "content/screens/hud/hud_motion.h"

namespace Game::HudLook {

Piece MakeSpeechBubble(const Piece& piece);  // a UISpeechBubble
Piece MakeStatusIcon(const Piece& piece, float size);

}  // namespace Game::HudLook
