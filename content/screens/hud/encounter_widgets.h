// What the action HUD tells of a fight. The piece turns into a Ref to the class that its line names.
#pragma once

#include "content/screens/hud/hud_motion.h"

namespace Game::HudLook {

Piece StarGoals(const Piece& parent);           // HUDStarContainer
Piece ActionBanners(const Piece& parent);       // ActionNotificationManager; as large as its banner
Piece BossBar(const Piece& safeArea);           // BossUiContainer
Piece BaseDefencePanel(const Piece& safeArea);  // BaseDefenceUiContainer

}  // namespace Game::HudLook
