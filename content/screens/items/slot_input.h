#pragma once

#include "content/theme/piece.h"

namespace Game {
class InventoryItemManager;
}

namespace Game::ItemLook {

// The hub's controller of slots, with the context menu and the picture that follows a dragging finger.
InventoryItemManager& AddSlotInput(const Theme::Piece& screen);

}  // namespace Game::ItemLook
