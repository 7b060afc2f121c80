#pragma once

// Screens are written for 1280 by 720, and get more room in one direction where the display has other proportions.
namespace Game::Theme {

namespace Space {
inline constexpr float none = 0, tight = 4, small = 8, gap = 10, usual = 16, margin = 24;
}

namespace Measure {
inline constexpr float button = 52, lip = 5, field = 48, tab = 40, pill = 32, tag = 20, badge = 24;
inline constexpr float cell = 80, costCell = 64, smallCell = 52;
inline constexpr float symbol = 20, largeSymbol = 28;
inline constexpr float thinBar = 8, bar = 11, thickBar = 22;
inline constexpr float smallRoundButton = 52, roundButton = 68, largeRoundButton = 76, attackButton = 128;
inline constexpr float joystick = 168, minimap = 164, portrait = 86;
inline constexpr float popup = 520, widePopup = 760, popupList = 400, popupStage = 220, sidePanel = 292, hudPanel = 246;
}  // namespace Measure

}  // namespace Game::Theme
