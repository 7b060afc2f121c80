#pragma once

#include "engine/ui/layout/layout_group.h"

namespace Engine {

// Cells of one size, row by row from the top.
class GridLayout final : public LayoutGroup {
 public:
  Vector2 CellSize() const { return cellSize_; }
  void SetCellSize(Vector2 size) { Change(cellSize_, size); }
  int Columns() const;
  void SetColumns(int columns) { Change(columns_, columns); }  // 0 for as many as fit

 private:
  Wish MeasureMembers(const Members& members, Axis axis) override;
  void ArrangeMembers(const Members& members, Axis axis, float start, float room) override;
  float LengthOf(size_t cells, Axis axis) const;
  size_t CellsAlong(Axis axis, size_t members) const;

  Vector2 cellSize_{100, 100};
  int columns_ = 0;
};

}  // namespace Engine
