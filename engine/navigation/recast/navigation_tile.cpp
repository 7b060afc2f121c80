/*
 * Builds single tiles of the navigation mesh with Recast and puts them into the Detour mesh. The
 * first build turns the terrain into a floor of cells and remembers which of them are walkable;
 * later builds start from that memory, cut the present holes, keep the walker's radius away from
 * every edge and make polygons of the rest. Each tile is computed with a border of neighbouring
 * ground, so that its edges come out as if the floor went on. TileGrid gives all tiles the same
 * origin and measures and must outlive them.
 */
#include "engine/navigation/recast/navigation_tile.h"

#include <recastnavigation/DetourNavMeshBuilder.h>
#include <stdexcept>

namespace Engine {

static constexpr float widestTerrain = 1000;

static void RequireBuilt(bool isBuilt) {
  if (!isBuilt) throw std::runtime_error("A tile of the navigation mesh can't be built.");
}

TileGrid::TileGrid(const Box& around, const WalkerMeasures& measures) : bounds(around), walker(measures) {
  // Both tests are negated so that NaN measures are refused as well.
  if (!(glm::length(around.Size()) < widestTerrain) || !(walker.CellSize >= 0.05f)) {
    throw std::invalid_argument("The terrain is too large for a navigation mesh, or its cells are too small.");
  }
  // Heights are rounded up to whole cells: begun half a cell lower, a level floor is not lifted by a whole one.
  bounds.min.y = (std::floor(bounds.min.y / cellHeight) - 1.5f) * cellHeight;
  bounds.max.y += walker.Height;
  // The division is cut to whole tiles and one is added: a terrain 20 wide with tiles of 9.6 gets
  // 2 + 1 = 3, and one without any width still gets 1.
  count = glm::ivec2(Vector2(bounds.Size().x, bounds.Size().z) / TileWidth()) + 1;
}

glm::ivec2 TileGrid::TileAt(Vector3 point) const {
  const Vector3 tiles = (point - bounds.min) / TileWidth();
  // Clamped before it becomes whole numbers, since a float too large for an int can't be
  // converted.
  return glm::clamp(Vector2(tiles.x, tiles.z), Vector2(0), Vector2(count - 1));
}

void NavigationTile::AddHole(const Prism& hole) {
  // Kept by address, which is also how RemoveHole finds it; a copy of the prism would not be
  // recognised.
  holes_.push_back(&hole);
  hasChanged_ = true;
}

void NavigationTile::RemoveHole(const Prism& hole) {
  std::erase(holes_, &hole);
  hasChanged_ = true;
}

void NavigationTile::BuildIfChanged(dtNavMesh& mesh) {
  if (!std::exchange(hasChanged_, false)) return;
  rcContext context(/*state=*/false);
  if (!floor_) FindFloor(context);
  // Detour refuses a tile where one already lies, so the old one goes first. It also has to go
  // when nothing walkable replaces it.
  if (const dtTileRef old = mesh.getTileRefAt(place_.x, place_.y, 0)) mesh.removeTile(old, nullptr, nullptr);
  if (areasWithoutHoles_.empty()) return;

  // Blocking and eroding both write into the areas of the floor. Without this reset, removed holes
  // would stay and the margins would grow with each build.
  std::ranges::copy(areasWithoutHoles_, floor_->areas);
  for (const Prism* hole : holes_) Block(context, *hole, grid_->walker.CellSize / 2);  // also one thinner than a cell
  // Comes after the holes, so that the walker's radius is kept from them as from walls.
  RequireBuilt(rcErodeWalkableArea(&context, grid_->RadiusInCells(), *floor_));
  AddPolygons(context, mesh);
}

void NavigationTile::FindFloor(rcContext& context) {
  const WalkerMeasures& walker = grid_->walker;
  // Rounded up, so that nobody is led under a ceiling that is too low: 1.8 / 0.05 gives 36 cells.
  // A step of 0.4 gives 8.
  const int height = static_cast<int>(std::ceil(walker.Height / TileGrid::cellHeight));
  const int step = static_cast<int>(std::round(walker.StepHeight / TileGrid::cellHeight));
  const int cells = TileGrid::cellsOfATile + 2 * grid_->BorderInCells();
  // The border lies outside the square on all sides. With the default walker, column 1 begins at
  // 9.6 - 1.0 = 8.6 and covers 48 + 2 * 5 = 58 cells, or 11.6.
  const Vector2 corner = Vector2(place_) * grid_->TileWidth() - grid_->BorderWidth();
  const Vector3 low = grid_->bounds.min + Vector3(corner.x, 0, corner.y);
  const float width = static_cast<float>(cells) * walker.CellSize;
  const Vector3 high(low.x + width, grid_->bounds.max.y, low.z + width);

  const std::shared_ptr<rcHeightfield> solid(rcAllocHeightfield(), &rcFreeHeightField);
  RequireBuilt(
      rcCreateHeightfield(&context, *solid, cells, cells, &low.x, &high.x, walker.CellSize, TileGrid::cellHeight));
  const float leastUprightness = std::cos(glm::radians(walker.SteepestSlope));
  for (const auto& [corners, isWalkable] : terrain.triangles) {
    const Vector3 normal = glm::cross(corners[1] - corners[0], corners[2] - corners[0]);
    // The same as comparing the upward part of the unit normal, without dividing by a length that
    // is 0 for a degenerate triangle; such a triangle is no floor. At a limit of 45 degrees the
    // bound is 0.707, so a slope of 30 with 0.866 passes. Triangles that face down fail, but are
    // still drawn in as obstacles.
    const bool isFloor = isWalkable && normal.y > leastUprightness * glm::length(normal);
    RequireBuilt(rcRasterizeTriangle(&context, &corners[0].x, &corners[1].x, &corners[2].x,
                                     isFloor ? RC_WALKABLE_AREA : RC_NULL_AREA, *solid, step));
  }
  // Must run before the ledge filter, or it could make walkable again what that one has ruled out.
  rcFilterLowHangingWalkableObstacles(&context, step, *solid);
  rcFilterLedgeSpans(&context, height, step, *solid);
  rcFilterWalkableLowHeightSpans(&context, height, *solid);

  floor_.reset(rcAllocCompactHeightfield(), &rcFreeCompactHeightfield);
  RequireBuilt(rcBuildCompactHeightfield(&context, height, step, *solid, *floor_));
  for (const Prism& prism : terrain.solids) Block(context, prism, 0);
  // Saved before any hole is cut or margin taken, as the starting point of each build.
  areasWithoutHoles_.assign(floor_->areas, floor_->areas + floor_->spanCount);
  terrain = {};
}

// The floor that it stands on or hangs over, but not the one on its top, and nothing when one can step over it.
void NavigationTile::Block(rcContext& context, const Prism& prism, float padding) {
  std::vector<Vector3> outline = prism.outline;
  const size_t count = outline.size();
  // Recast marks a cell when its centre is inside the outline, so a thin prism could slip between
  // centres. Each corner moves away from both its neighbours: with a padding of 0.1, a square 0.1
  // wide becomes 0.3 wide.
  for (size_t corner = 0; corner < count && padding > 0; ++corner) {
    for (const size_t neighbour : {(corner + 1) % count, (corner + count - 1) % count}) {
      const Vector3 away = prism.outline[corner] - prism.outline[neighbour];
      // Two corners in one place have no direction, and normalizing would give NaN.
      if (glm::length(away) > 0) outline[corner] += glm::normalize(away) * padding;
    }
  }
  // With the default walker, a crate from 0 to 1 blocks floors between -1.8 and 0.6, so its top
  // stays walkable. For one only 0.3 high the range ends at -0.1, and the floor at 0 stays open.
  rcMarkConvexPolyArea(&context, &outline.front().x, static_cast<int>(count), outline.front().y - grid_->walker.Height,
                       prism.top - grid_->walker.StepHeight, RC_NULL_AREA, *floor_);
}

void NavigationTile::AddPolygons(rcContext& context, dtNavMesh& mesh) {
  const WalkerMeasures& walker = grid_->walker;
  const std::shared_ptr<rcContourSet> contours(rcAllocContourSet(), &rcFreeContourSet);
  const std::shared_ptr<rcPolyMesh> polygons(rcAllocPolyMesh(), &rcFreePolyMesh);
  const std::shared_ptr<rcPolyMeshDetail> heights(rcAllocPolyMeshDetail(), &rcFreePolyMeshDetail);
  RequireBuilt(rcBuildLayerRegions(&context, *floor_, grid_->BorderInCells(), /*minRegionArea=*/8));
  RequireBuilt(rcBuildContours(&context, *floor_, /*maxError=*/1.1f, /*maxEdgeLen=*/0, *contours));
  if (contours->nconts == 0) return;
  RequireBuilt(rcBuildPolyMesh(&context, *contours, DT_VERTS_PER_POLYGON, *polygons));
  if (polygons->npolys == 0) return;
  RequireBuilt(rcBuildPolyMeshDetail(&context, *polygons, *floor_, /*sampleDist=*/walker.CellSize * 6,
                                     /*sampleMaxError=*/TileGrid::cellHeight * 2, *heights));
  // The query filter skips polygons without a flag.
  std::fill_n(polygons->flags, polygons->npolys, 1);
  // Takes back the rounding up; the heights in between come lifted by one more cell.
  polygons->bmin[1] -= TileGrid::cellHeight / 2;
  for (int vertex = 0; vertex < heights->nverts; ++vertex) {
    heights->verts[3 * vertex + 1] -= TileGrid::cellHeight * 1.5f;
  }

  dtNavMeshCreateParams tile{};
  tile.verts = polygons->verts;
  tile.vertCount = polygons->nverts;
  tile.polys = polygons->polys;
  tile.polyFlags = polygons->flags;
  tile.polyAreas = polygons->areas;
  tile.polyCount = polygons->npolys;
  tile.nvp = polygons->nvp;
  tile.detailMeshes = heights->meshes;
  tile.detailVerts = heights->verts;
  tile.detailVertsCount = heights->nverts;
  tile.detailTris = heights->tris;
  tile.detailTriCount = heights->ntris;
  tile.tileX = place_.x;
  tile.tileY = place_.y;
  std::ranges::copy(polygons->bmin, tile.bmin);
  std::ranges::copy(polygons->bmax, tile.bmax);
  // In world units, unlike the cell counts that the Recast steps take.
  tile.walkableHeight = walker.Height;
  tile.walkableRadius = walker.Radius;
  tile.walkableClimb = walker.StepHeight;
  tile.cs = walker.CellSize;
  tile.ch = TileGrid::cellHeight;

  unsigned char* data = nullptr;
  int size = 0;
  RequireBuilt(dtCreateNavMeshData(&tile, &data, &size));
  const bool isAdded = dtStatusSucceed(mesh.addTile(data, size, DT_TILE_FREE_DATA, 0, nullptr));
  // With DT_TILE_FREE_DATA the mesh owns the data once the tile is added; after a failure it is
  // still ours to free.
  if (!isAdded) dtFree(data);
  RequireBuilt(isAdded);
}

}  // namespace Engine
