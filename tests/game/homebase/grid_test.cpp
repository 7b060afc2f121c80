/*
 * Checks how a grid is cut from the size of its ground, how its cells know their neighbours, which
 * cells are added behind the last row, and which wall edge a tap picks. The grid tests build
 * theirs with GridOverGround, while the edge test needs no scene.
 */
#include <gtest/gtest.h>

#include "engine/render/renderers/mesh_renderer.h"
#include "game/homebase/grid/grid_component.h"
#include "game/homebase/grid/wall_edge.h"

namespace Game {
namespace {

// The ground, the material, the parent and the cell template have to be set before PrepareGrid,
// and CreateCells comes last.
GridComponent& GridOverGround(float width, float depth) {
  Engine::GameObject& root = Engine::Scenes::Active().Add("Base");
  auto& grid = root.Add<GridComponent>();
  grid.Mesh = root.AddChild("Ground");
  grid.Mesh->Add<Engine::MeshRenderer>().SetMesh(Engine::Mesh::Cube());
  grid.Mesh->Transform.SetScale({width, 1, depth});
  grid.LineMaterial = Engine::Material::Shared("Transparent");
  grid.CellsParent = root.AddChild("Cells");
  grid.CellObject = Engine::Template::Unlisted("Cell", [](Engine::GameObject& cell) {
    cell.Add<Engine::BoxCollider>();
    cell.Add<CellComponent>();
  });
  grid.PrepareGrid();
  grid.CreateCells();
  return grid;
}

TEST(BaseGrid, CoversItsGroundWithWholeCells) {
  const GridComponent& grid = GridOverGround(10.2f, 7.9f);
  // Cells are half a unit wide: 10.2 / 0.5 = 20.4 gives 20 columns and 7.9 / 0.5 = 15.8 gives 15
  // rows. The rest is not rounded up to a cell.
  EXPECT_EQ(grid.ColumnCount, 20);
  EXPECT_EQ(grid.RowCount, 15);

  const CellComponent& cell = *grid.GetCellAt({1, 2});
  // The ground's corner is at (-5.1, -3.95). The middle of cell (1, 2) lies 1.5 cells, or 0.75,
  // and 2.5 cells, or 1.25, from it.
  EXPECT_LT(glm::distance(cell.Box().Center(), {-5.1f + 0.75f, 0.6f, -3.95f + 1.25f}), 1e-4f);
  EXPECT_LT(glm::distance(cell.Box().Center(), cell.AnchorCenter), 1e-4f);
  EXPECT_EQ(cell.NorthCell, grid.GetCellAt({1, 1}));
  EXPECT_EQ(cell.SouthCell, grid.GetCellAt({1, 3}));
  EXPECT_EQ(cell.EastCell, grid.GetCellAt({2, 2}));
  // Before the first column, past the last column and row, between two cells, and far beyond what
  // an int can hold: all of these find no cell.
  for (const Engine::Vector2 nowhere : {Engine::Vector2(-1, 0), {20, 0}, {0, 15}, {1.5f, 2}, {1e30f, 0}}) {
    EXPECT_EQ(grid.GetCellAt(nowhere), nullptr);
  }
}

TEST(BaseGrid, HasTwoCellsBehindItsLastRow) {
  const std::pair<int, std::vector<float>> cases[] = {{20, {5, 14}}, {8, {2, 5}}, {3, {1, 2}}, {2, {1}}, {1, {}}};
  for (const auto& [columns, expected] : cases) {
    std::vector<float> found;
    for (const auto& cell : GridOverGround(columns * 0.5f, 1).Cells()) {
      // A depth of 1 gives rows 0 and 1, so cells with y = 2 are those added behind.
      if (cell->GridPosition.y == 2) found.push_back(cell->GridPosition.x);
    }
    EXPECT_EQ(found, expected) << columns;
  }
}

TEST(WallEdge, IsTheOneNearestToTheTap) {
  using enum WallOrientation;
  // The positions are the middles of the four sides of a box from 0 to 4. Left stands for the side
  // at x = 4 and Default for the one at x = 0.
  const struct {
    Engine::Vector2 tap;
    WallOrientation orientation;
    Engine::Vector2 position;
  } cases[] = {{{2, 0.5}, Top, {2, 0}},       {{2, 3.5}, Bottom, {2, 4}},   {{3.5, 2.2}, Left, {4, 2}},
               {{0.5, 2.2}, Default, {0, 2}}, {{2, 2}, Top, {2, 0}},        {{3.5, 3.5}, Top, {2, 0}},
               {{3.7, 0.5}, Top, {2, 0}},     {{0.3, 3.5}, Bottom, {2, 4}}, {{3.5, 1}, Left, {4, 2}}};
  for (const auto& [tap, orientation, position] : cases) {
    const WallEdge edge = WallEdge::At({tap.x, 0, tap.y}, {{0, 0, 0}, {4, 0, 4}});
    EXPECT_EQ(edge.Orientation, orientation) << Engine::ToText(tap);
    EXPECT_EQ(edge.GridPosition(), position) << Engine::ToText(tap);
  }
}

}  // namespace
}  // namespace Game
