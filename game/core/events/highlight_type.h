#pragma once

#include "engine/base/enumeration.h"

namespace Game {

// How the tutorial points at something.
GAME_ENUM(HighlightType, dot, Glow, GlowMove, GlowRun, GlowShoot)

// The corner of the target that the pointer keeps to.
GAME_ENUM(HighlightAnchorType, TopRight, BottomRight, TopLeft, BottomLeft, Centered)

}  // namespace Game
