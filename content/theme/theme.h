#pragma once

// All of the theme, for the templates of screens. docs/ui.md shows the way.
#include "content/theme/frames.h"
#include "content/theme/hud_pieces.h"
#include "content/theme/item_pieces.h"
#include "content/theme/tabs.h"
