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
  // Places are shares of the map's size.
  Piece Mark(Engine::Vector2 place, Tone tone) const;
  Piece Mark(Engine::Vector2 place, Symbol symbol) const;

  Piece Map;
};

struct Joystick : Piece {
  explicit Joystick(const Piece& parent);

  Piece Knob;
};

// Who somebody is and how he fares. Its position is the point over his head.
struct NamePlate : Piece {
  NamePlate(const Piece& parent, Tone tone);

  Piece Name, Gauges, Level, Health;
};

}  // namespace Game::Theme
