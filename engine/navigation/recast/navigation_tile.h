#pragma once

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/Recast.h>

#include "engine/navigation/navigation_surface.h"
#include "engine/navigation/terrain.h"

namespace Engine {

// How a terrain is cut into tiles and cells.
struct TileGrid {
  static constexpr int cellsOfATile = 48;
  static constexpr float cellHeight = 0.05f;

  TileGrid(const Box& around, const WalkerMeasures& measures);

  float TileWidth() const { return cellsOfATile * walker.CellSize; }
  int RadiusInCells() const { return static_cast<int>(std::ceil(walker.Radius / walker.CellSize - 0.01f)); }
  int BorderInCells() const { return RadiusInCells() + 3; }  // a tile looks so far into its neighbours
  float BorderWidth() const { return static_cast<float>(BorderInCells()) * walker.CellSize; }
  glm::ivec2 TileAt(Vector3 point) const;  // the nearest one

  Box bounds;
  WalkerMeasures walker;
  glm::ivec2 count;
};

// One square of a navigation mesh. It keeps the floor that its terrain gives, and cuts the holes anew at each build.
class NavigationTile {
 public:
  NavigationTile(const TileGrid& grid, glm::ivec2 place) : grid_(&grid), place_(place) {}

  Terrain terrain;  // used up by the first build

  void AddHole(const Prism& hole);
  void RemoveHole(const Prism& hole);
  void BuildIfChanged(dtNavMesh& mesh);

 private:
  void FindFloor(rcContext& context);
  void Block(rcContext& context, const Prism& prism, float padding);
  void AddPolygons(rcContext& context, dtNavMesh& mesh);

  const TileGrid* grid_;
  glm::ivec2 place_;
  std::shared_ptr<rcCompactHeightfield> floor_;
  std::vector<unsigned char> areasWithoutHoles_;
  std::vector<const Prism*> holes_;
  bool hasChanged_ = true;
};

}  // namespace Engine
