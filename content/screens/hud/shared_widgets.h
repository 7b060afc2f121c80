// The widgets that both HUDs have. The piece turns into a Ref to the class that its line names.
#pragma once

#include "content/screens/hud/hud_motion.h"
#include "engine/input/key_code.h"
#include "game/ui/buttons/action_button.h"

namespace Game::HudLook {

Piece ObjectivePanel(const Piece& safeArea);  // HudObjectiveNotification, below the vitals
Piece QuestBanners(const Piece& parent);      // QuestNotificationManager; as large as its banner
Piece GemPurse(const Piece& parent);          // HardCurrencyContainer
Piece TeamList(const Piece& parent);          // HudTeamMemberContainer
Piece StickArea(const Piece& safeArea);       // FloatingJoystick, in the lower left corner

// An ActionButton with its name below it, which a key presses too. Quests know it by that name.
Piece MenuButton(const Piece& parent, std::string name, Symbol symbol, Engine::KeyCode key,
                 float size = Measure::smallRoundButton);
Piece ChatButton(const Piece& parent);  // that one, with a dot while a private message waits

}  // namespace Game::HudLook
