#pragma once

// All of the theme, and what its pieces turn into, for the templates of screens. docs/ui.md shows the way.
#include "content/theme/frames.h"
#include "content/theme/hud_pieces.h"
#include "content/theme/item_cells.h"
#include "content/theme/item_pieces.h"
#include "content/theme/tabs.h"
#include "content/theme/widgets.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/buttons/currency_button.h"
#include "game/ui/hub/menu_addresses.h"
