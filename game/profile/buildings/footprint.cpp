/*
 * Works out the grid cells of a building and whether two buildings collide. CellAt turns steps
 * from the anchor into a cell, and Covers goes back from a cell to steps. Overlaps joins the two,
 * and IsPlaceInUse applies it to the buildings of one layer.
 */
#include "game/profile/buildings/footprint.h"

#include <algorithm>

#include "engine/base/numbers.h"
#include "game/profile/buildings/homebase_item_instance.h"

namespace Game {

// The signs in which the steps grow. From anchor (5, 5), steps (1, 2) lead to (4, 3) at 0 and to
// (6, 7) at 180.
static Engine::Vector2 DirectionOfRotation(int rotation) {
  switch (rotation) {
    case 0:
      return {-1, -1};
    case 90:
      return {-1, 1};
    case 180:
      return {1, 1};
    case 270:
      return {1, -1};
    default:
      return {0, 0};
  }
}

Footprint::Footprint(const HomebaseItemData* data, Engine::Vector2 anchor, int rotation)
    : shape_(data && !data->GridOccupation().Grid.empty() ? &data->GridOccupation() : nullptr),
      anchor_(anchor),
      direction_(DirectionOfRotation(shape_ ? rotation : 0)) {}

Footprint::Footprint(const HomebaseItemInstance& building)
    : Footprint(building.Data(), building.GridPosition, building.Rotation) {}

int Footprint::Depth() const {
  if (direction_.x == 0) return 0;
  return shape_ ? static_cast<int>(shape_->Grid.size()) : 1;
}

int Footprint::Width(int y) const {
  // Row 0 is the shape's last. The row isn't checked here, so y must be below Depth().
  return shape_ ? static_cast<int>(shape_->Grid.rbegin()[y].size()) : 1;
}

bool Footprint::IsCovered(int x, int y) const {
  if (y < 0 || y >= Depth() || x < 0 || x >= Width(y)) return false;
  return !shape_ || shape_->Grid.rbegin()[y][static_cast<size_t>(x)];
}

Sequence<Engine::Vector2> Footprint::Cells() const {
  // The walk gets its own copy, so the sequence may outlive this footprint, but not the record
  // that holds the shape.
  return Sequence(
      [](Footprint footprint) -> Walk<Engine::Vector2> {
        for (int y = 0; y < footprint.Depth(); ++y) {
          for (int x = 0; x < footprint.Width(y); ++x) {
            if (footprint.IsCovered(x, y)) co_yield footprint.CellAt(x, y);
          }
        }
      },
      *this);
}

bool Footprint::Covers(Engine::Vector2 cell) const {
  // Multiplying by a sign twice undoes it: from (5, 5) at 0, cell (4, 3) gives steps (1, 2) again.
  const Engine::Vector2 steps = (cell - anchor_) * direction_;
  const int x = Engine::ToInteger(steps.x);
  const int y = Engine::ToInteger(steps.y);
  // Going back through CellAt rejects positions between the cells, whose fraction was lost in the
  // conversion.
  return IsCovered(x, y) && CellAt(x, y) == cell;
}

bool Footprint::Overlaps(const Footprint& other) const {
  for (int y = 0; y < Depth(); ++y) {
    for (int x = 0; x < Width(y); ++x) {
      if (IsCovered(x, y) && other.Covers(CellAt(x, y))) return true;
    }
  }
  return false;
}

bool IsPlaceInUse(std::span<const Building> buildings, const HomebaseItemData& data, Engine::Vector2 gridPosition,
                  int rotation, const HomebaseItemInstance* moved) {
  const Footprint wanted(&data, gridPosition, rotation);
  return std::ranges::any_of(buildings, [&](const Building& other) {
    const HomebaseItemData* otherData = other->Data();
    return other.get() != moved && otherData && otherData->Layer() == data.Layer() &&
           wanted.Overlaps(Footprint(otherData, other->GridPosition, other->Rotation));
  });
}

}  // namespace Game
