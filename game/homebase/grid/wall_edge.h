#pragma once

#include "engine/base/box.h"

namespace Game {

// A wall's rotation in degrees, named after the edge of the cell that was tapped.
enum class WallOrientation { Default = 0, Top = 270, Bottom = 90, Right = 0, Left = 180 };

// The middle of one of a cell's four edges.
struct WallEdge {
  Engine::Vector3 Position{0, 0, 0};
  WallOrientation Orientation = WallOrientation::Default;

  // The one that a tap at this point means. Corners, the centre and one diagonal go to those that run along x.
  static WallEdge At(Engine::Vector3 point, const Engine::Box& cell);
  Engine::Vector2 GridPosition() const { return {Position.x, Position.z}; }
};

}  // namespace Game
