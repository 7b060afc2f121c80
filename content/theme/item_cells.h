#pragma once

#include "content/theme/piece.h"

// The game's cells, with all their parts. The piece turns into a Ref to the class that its line names. For lists and
// grids each is also a template: "UI/ItemCell", "UI/DisplaySlot", "UI/CostCell"; and so are "UI/InventorySlot" and
// "UI/DragItem".
namespace Game::Theme {

Piece ItemCell(const Piece& parent, float size = Measure::cell);  // InventoryItem, which hears taps by itself
Piece ItemSlot(const Piece& parent, float size = Measure::cell);  // DisplaySlot
Piece FurnishItemSlot(const Piece& place, float size);            // the same of that piece, as a template's root needs
// InventorySlot. While it is empty it shows what belongs there.
Piece DragSlot(const Piece& parent, Symbol placeholder = Symbol::None, float size = Measure::cell);
Piece CostCell(const Piece& parent, float size = Measure::costCell);  // CurrencyListItem
Piece CostLine(const Piece& parent, std::string_view key);            // the same in a line, behind words of its own
Piece RecipeCell(const Piece& parent);  // CurrencyListItemContainer, and the CurrencyListItem above its arrow

}  // namespace Game::Theme
