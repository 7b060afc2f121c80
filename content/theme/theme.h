#pragma once

// All of the theme, and what its pieces turn into, for the templates of screens. docs/ui.md shows the way.
// IWYU pragma: begin_exports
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
// IWYU pragma: end_exports

// What nearly each line of a template names, for namespaces that are full of them: using namespace Theme::Words;
namespace Game::Theme::Words {

namespace Anchor = Engine::Anchor;
namespace Measure = Theme::Measure;
namespace Space = Theme::Space;
using Theme::Piece;
using Theme::Surface;
using Theme::Symbol;
using Theme::Tone;

}  // namespace Game::Theme::Words
