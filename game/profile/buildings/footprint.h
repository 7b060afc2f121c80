#pragma once

#include <span>

#include "engine/base/vectors.h"
#include "game/core/owned_things.h"
#include "game/core/sequences/sequence.h"

namespace Game {

struct GridOccupancy;
class HomebaseItemData;

// The cells of the grid that a building covers. A rotation mirrors the shape into another quarter around the anchor; it
// never turns it. At a rotation that is no quarter turn the shape covers nothing.
class Footprint {
 public:
  // Without a record, or without a shape in it, it is the anchor alone.
  Footprint(const HomebaseItemData* data, Engine::Vector2 anchor, int rotation);
  explicit Footprint(const HomebaseItemInstance& building);

  Sequence<Engine::Vector2> Cells() const;  // the shape's last row first
  bool Covers(Engine::Vector2 cell) const;
  bool Overlaps(const Footprint& other) const;

 private:
  int Depth() const;
  int Width(int y) const;
  bool IsCovered(int x, int y) const;  // counted from the anchor
  Engine::Vector2 CellAt(int x, int y) const { return anchor_ + direction_ * Engine::Vector2(x, y); }

  const GridOccupancy* shape_;  // none for a single cell
  Engine::Vector2 anchor_;
  Engine::Vector2 direction_;  // in which x and y grow; zero when nothing is covered
};

// Whether one of the buildings, of the same layer, covers a cell that such a building would cover there. One that is
// being moved is not in its own way.
bool IsPlaceInUse(std::span<const Building> buildings, const HomebaseItemData& data, Engine::Vector2 gridPosition,
                  int rotation, const HomebaseItemInstance* moved = nullptr);

}  // namespace Game
