#pragma once

#include "content/screens/hud/hud_motion.h"

namespace Game::HudLook {

// A UI::WeaponBox, whose slots the digits press too. For the wheels there is the template "UI/WeaponSlot".
Piece WeaponRow(const Piece& parent);

}  // namespace Game::HudLook
