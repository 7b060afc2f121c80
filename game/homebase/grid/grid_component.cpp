/*
 * Measures a ground, divides it into cells of a fixed size and creates one linked object for each.
 * PrepareGrid must have succeeded before CreateCells or DrawGrid do their work, since it sets the
 * corner and the counts they build on. Cells are kept twice: in a flat list for callers, and by
 * row and column for lookups and links.
 */
#include "game/homebase/grid/grid_component.h"

#include <cmath>

#include "engine/base/numbers.h"
#include "engine/render/drawing/immediate_lines.h"
#include "game/core/scene/game_object_extentions.h"

namespace Game {

void GridComponent::OnStarted() {
  PrepareGrid();
  CreateCells();
}

void GridComponent::PrepareGrid() {
  if (!Mesh || !LineMaterial) return;
  const Engine::Box ground = GameObjectExtentions::GetObjectBBox(*Mesh, /*useCollider=*/false);
  topLeft_ = {ground.min.x, ground.max.y + CellHeightPos, ground.min.z};
  ColumnCount = Engine::ToInteger(ground.Size().x / CellWidth);
  RowCount = Engine::ToInteger(ground.Size().z / CellDepth);
  prepared_ = true;
}

void GridComponent::CreateCells() {
  if (!prepared_) return;
  cells_.clear();
  // The row past the last is for the extra cells. Its unfilled places stay empty references, for
  // which CellAt answers null.
  cellsArray_.assign(RowCount + 1, std::vector<Engine::Ref<CellComponent>>(ColumnCount));
  GameObjectExtentions::RemoveChildren(*CellsParent);
  for (int row = 0; row < RowCount; ++row) {
    for (int column = 0; column < ColumnCount; ++column) CreateCell(column, row);
  }
  if (isHomeBase) CreateExtraCells();
}

// At about a quarter and three quarters of the width.
void GridComponent::CreateExtraCells() {
  // Integer division: 20 columns give 5 and 14. A single column gives 1 and 2, both outside, so
  // the check below drops them.
  const int first = (ColumnCount - 1) / 4 + 1;
  const int second = std::max((3 * ColumnCount - 3) / 4, first + 1);
  for (const int column : {first, second}) {
    if (column < ColumnCount) CreateCell(column, RowCount);
  }
}

void GridComponent::CreateCell(int column, int row) {
  const Engine::Vector3 width{CellWidth, 0, 0}, depth{0, 0, CellDepth};
  const Engine::Vector3 corner = topLeft_ + width * static_cast<float>(column) + depth * static_cast<float>(row);
  Engine::GameObject& object = Engine::Instantiate(*CellObject, corner, Engine::noRotation, CellsParent.Get());
  CellComponent& cell = *Engine::Ref(object.Get<CellComponent>());
  cell.GridPosition = {column, row};
  cell.AnchorTopLeft = corner;
  cell.AnchorTopRight = corner + width;
  cell.AnchorBottomLeft = corner + depth;
  cell.AnchorBottomRight = corner + width + depth;
  cell.AnchorCenter = corner + (width + depth) / 2.f;
  cell.SetBox({cell.AnchorTopLeft, cell.AnchorBottomRight});
  object.Name = "Cell" + Engine::ToText(cell.GridPosition);

  // Cells are made row by row from the west, so these two neighbours already exist if there are
  // any. South and east ones don't yet, which is why each new cell also enters itself in its
  // neighbours.
  cell.NorthCell = CellAt(column, row - 1);
  cell.WestCell = CellAt(column - 1, row);
  if (cell.NorthCell) cell.NorthCell->SouthCell = cell;
  if (cell.WestCell) cell.WestCell->EastCell = cell;
  cellsArray_[row][column] = cell;
  cells_.emplace_back(cell);
}

CellComponent* GridComponent::CellAt(int column, int row) const {
  if (row < 0 || row >= std::ssize(cellsArray_) || column < 0 || column >= std::ssize(cellsArray_[row])) return nullptr;
  return cellsArray_[row][column].Get();
}

CellComponent* GridComponent::GetCellAt(Engine::Vector2 gridPosition) const {
  CellComponent* cell =
      CellAt(Engine::ToInteger(std::round(gridPosition.x)), Engine::ToInteger(std::round(gridPosition.y)));
  // Rounding picks a candidate, and the distance refuses places between cells: (2.5, 3) rounds to
  // (3, 3) but lies 0.5 away.
  return cell && glm::distance(cell->GridPosition, gridPosition) < 1e-5f ? cell : nullptr;
}

std::array<Engine::Vector2, 2> GridComponent::CellsBeside(Engine::Vector2 wall) const {
  const Engine::Vector2 corner(topLeft_.x, topLeft_.z), size(CellWidth, CellDepth);
  // Counts in half cells, where even numbers are centres and odd ones are edges. With cells of
  // 0.5, a wall 1.0 along x and 0.25 along z from the corner gives 3 and 0, so it stands between
  // (1, 0) and (2, 0).
  const Engine::Vector2 halves = glm::round(2.f * (wall - corner) / size - 1.f);
  return {glm::floor(halves / 2.f), glm::ceil(halves / 2.f)};
}

void GridComponent::ShowGrid() {
  if (GridObject) GridObject->SetActive(true);
}

void GridComponent::HideGrid() {
  if (GridObject) GridObject->SetActive(false);
}

void GridComponent::DrawGrid() const {
  if (!prepared_ || !Visible) return;
  const auto drawLines = [this](int count, Engine::Vector3 step, Engine::Vector3 length) {
    for (int line = 0; line <= count; ++line) {
      const Engine::Vector3 from = topLeft_ + step * static_cast<float>(line);
      Engine::ImmediateLines::Draw(from, from + glm::trunc(length), Color, LineMaterial);
    }
  };
  drawLines(RowCount, {0, 0, CellDepth}, {CellWidth * ColumnCount, 0, 0});
  drawLines(ColumnCount, {CellWidth, 0, 0}, {0, 0, CellDepth * RowCount});
}

}  // namespace Game
