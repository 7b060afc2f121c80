#pragma once

#include "content/theme/piece.h"

// The pieces that show things and their numbers. Their members are there for the game's components to fill.
namespace Game::Theme {

void TintWear(const Piece& bar, float left);  // it turns red near the end

// The look of a cell alone, for what is no item; those have item_cells.h. What is not needed yet is hidden.
struct Cell : Piece {
  explicit Cell(const Piece& parent, float size = Measure::cell);
  const Cell& Show(std::string_view pictureAddress, Rarity rarity) const;
  const Cell& ShowWear(float left) const;

  Piece Selection, Ground, Thing, Count, Wear;
};

// A thing at large, on the light of its rarity.
struct Stage : Piece {
  explicit Stage(const Piece& parent);
  void Show(std::string_view pictureAddress, Rarity rarity, std::string_view rarityKey) const;

  Piece Thing, RarityTag, Level;
};

// How much the player has of a currency.
struct Purse : Piece {
  Purse(const Piece& parent, std::string_view pictureAddress);
  Piece AddButton() const;

  Piece Amount;
};

// A value by name, with a bar and a place for how it would change.
struct Stat : Piece {
  Stat(const Piece& parent, Symbol symbol, std::string_view key);

  Piece Words, Value, Change, Gauge;
};

// One of the few numbers that say the most about somebody.
struct KeyFigure : Piece {
  KeyFigure(const Piece& parent, Symbol symbol, Tone tone, std::string_view key);

  Piece Words, Value;
};

}  // namespace Game::Theme
