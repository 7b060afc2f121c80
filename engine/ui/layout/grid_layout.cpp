/*
 * Places members in equal cells by their number in the list, filling a row before the next begins.
 * The column count follows from the room across unless it is set, so the height can be measured
 * rightly only once the width is settled.
 */
#include "engine/ui/layout/grid_layout.h"

#include <algorithm>

#include "engine/base/numbers.h"

namespace Engine {

int GridLayout::Columns() const {
  if (columns_ > 0) return columns_;
  constexpr float roundingError = 0.01f;
  // Each column but the last brings a gap, so one more gap is added to the room: 320 units hold
  // (320 + 10) / (100 + 10) = 3 cells of 100 with gaps of 10.
  return std::max(1, ToInteger((Room(Horizontal) + Gap() + roundingError) / (cellSize_.x + Gap())));
}

float GridLayout::LengthOf(size_t cells, Axis axis) const {
  return static_cast<float>(cells) * cellSize_[axis] + Gaps(cells);
}

size_t GridLayout::CellsAlong(Axis axis, size_t members) const {
  const auto columns = static_cast<size_t>(Columns());
  return axis == Horizontal ? columns : (members + columns - 1) / columns;
}

Wish GridLayout::MeasureMembers(const Members& members, Axis axis) {
  if (axis == Horizontal && columns_ <= 0) return {cellSize_.x, std::max(cellSize_.x, LengthOf(members.size(), axis))};
  const float length = LengthOf(CellsAlong(axis, members.size()), axis);
  return {length, length};
}

void GridLayout::ArrangeMembers(const Members& members, Axis axis, float start, float room) {
  const auto columns = static_cast<size_t>(Columns());
  start += Lead(axis, std::max(0.f, room - LengthOf(CellsAlong(axis, members.size()), axis)));
  for (size_t i = 0; i < members.size(); ++i) {
    const size_t place = axis == Horizontal ? i % columns : i / columns;
    const float offset = static_cast<float>(place) * (cellSize_[axis] + Gap());
    if (members[i]) members[i]->Layout.Put(axis, start + offset, cellSize_[axis]);
  }
}

}  // namespace Engine
