#pragma once

#include "content/theme/piece.h"

// The pieces that lie over the world.
namespace Game::Theme {

// A face in a ring that shows the way to the next level.
struct Portrait : Piece {
  Portrait(const Piece& parent, std::string_view pictureAddress);

  Piece Face, Progress, Level;
};

struct Minimap : Piece {
  Minimap(const Piece& parent, std::string_view pictureAddress);

  Piece Map;
};

struct Joystick : Piece {
  explicit Joystick(const Piece& parent);

  Piece Knob;
};

}  // namespace Game::Theme
