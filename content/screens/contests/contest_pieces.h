#pragma once

#include "content/theme/piece.h"
#include "game/screens/gacha/reward_slots.h"

// The pieces that the journal, its community events, the leaderboards and the seasons share.
namespace Game::Theme {

RewardSlots RewardRow(const Piece& row, float cellSize = Measure::cell);  // the slots go into that row or list
Piece Mark(const Piece& parent, Symbol symbol, Tone tone, float size = Measure::badge);  // a symbol on a disc
Piece Poster(const Piece& parent);  // a frame that a published picture fills; the piece turns into that RemotePicture
constexpr float PosterHeight(float width) {
  return (width - 2 * Space::tight) * 9 / 16 + 2 * Space::tight;
}
// Says why there is nothing, below a picture. It covers the parent, and is hidden at first.
Piece EmptyNote(const Piece& parent, std::string_view pictureAddress, std::string_view key = {});

Piece CommunityEventPage(const Piece& parent);  // CommunityEventContainer

}  // namespace Game::Theme
