// The parts of the HUD that live in the hub, whichever HUD is shown.
#pragma once

#include "content/screens/hud/hud_motion.h"
#include "game/ui/hub/ui_manager.h"

namespace Game::HudLook {

void AddWorldLayers(const Piece& screen, UIManager& hub);  // for plates, bubbles and floating texts
void AddVitals(const Piece& screen, UIManager& hub);       // with the list of emojis

inline constexpr float vitalsWidth = 294;
void PutInItsCorner(const Theme::Piece& vitals);  // after a screen has borrowed them

}  // namespace Game::HudLook
