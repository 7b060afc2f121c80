#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/scene/scene.h"
#include "game/homebase/grid/cell_component.h"

namespace Engine {
class Material;
}

namespace Game {

// Lays cells over a ground when it starts. Columns count along x and rows along z, from the ground's least corner.
class GridComponent : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> Mesh;        // the ground, measured by its renderers
  Engine::Ref<Engine::GameObject> GridObject;  // what the player sees of the grid; may be none
  std::shared_ptr<const Engine::Template> CellObject;
  Engine::Ref<Engine::GameObject> CellsParent;
  float CellHeightPos = 0.1f;  // above the ground
  float CellWidth = 0.5f, CellDepth = 0.5f;
  bool isHomeBase = true;  // it has two more cells, behind its last row
  int ColumnCount = 0, RowCount = 0;

  // Thin lines, drawn beside the GridObject
  bool Visible = false;
  std::shared_ptr<Engine::Material> LineMaterial;  // there is no grid without one
  Engine::Color Color{0, 0.8f, 1, 0.8f};

  void PrepareGrid();
  void CreateCells();
  const std::vector<Engine::Ref<CellComponent>>& Cells() const { return cells_; }  // row by row
  CellComponent* GetCellAt(Engine::Vector2 gridPosition) const;
  // The places in the grid between which a wall stands. One of them may lie outside.
  std::array<Engine::Vector2, 2> CellsBeside(Engine::Vector2 wall) const;

  void ShowGrid();
  void HideGrid();
  void DrawGrid() const;

 private:
  void OnStarted() override;
  void CreateExtraCells();
  void CreateCell(int column, int row);
  CellComponent* CellAt(int column, int row) const;

  std::vector<Engine::Ref<CellComponent>> cells_;
  std::vector<std::vector<Engine::Ref<CellComponent>>> cellsArray_;  // by row and column, with gaps in the last row
  Engine::Vector3 topLeft_{0, 0, 0};
  bool prepared_ = false;
};

}  // namespace Game
