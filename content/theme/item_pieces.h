#pragma once

#include "content/theme/piece.h"

// The pieces that show things and their numbers. Their members are there for the game's components to fill.
namespace Game::Theme {

void TintWear(const Piece& bar, float left);  // it turns red near the end

// How much the player has of a currency.
struct Purse : Piece {
  Purse(const Piece& parent, std::string_view pictureAddress);

  Piece Amount;
};

}  // namespace Game::Theme
