/*
 * Turns a terrain into a Detour navigation mesh of square tiles and answers walking queries on it.
 * The constructor only hands each tile the triangles and solids near it; BuildChangedTiles makes
 * the polygons and must run again after holes change, or queries still see the old floor. Raycast
 * and FindCorridor pull loose places onto the mesh with Nearest and search from the polygon found.
 * The queries are const but share one query object and one result buffer, so two of them must not
 * run at the same time.
 */
#include "engine/navigation/recast/navigation_mesh.h"

#include <bit>
#include <stdexcept>

#include <glm/gtc/type_ptr.hpp>

namespace Engine {

static Box BoundsOf(const Terrain::Triangle& triangle) {
  const auto& [a, b, c] = triangle.corners;
  return {glm::min(a, glm::min(b, c)), glm::max(a, glm::max(b, c))};
}

static Box BoundsOf(const Terrain& terrain) {
  Box around = terrain.triangles.empty() ? Box() : BoundsOf(terrain.triangles.front());
  for (const Terrain::Triangle& triangle : terrain.triangles) around = BoxAround(around, BoundsOf(triangle));
  return around;
}

NavigationMesh::NavigationMesh(const Terrain& terrain, const WalkerMeasures& walker)
    : grid_(BoundsOf(terrain), walker) {
  // Row by row, the order that the index in ForTilesTouching relies on: in a grid of 5 columns,
  // column 2 of row 1 is tile 7.
  for (int row = 0; row < grid_.count.y; ++row) {
    for (int column = 0; column < grid_.count.x; ++column) tiles_.emplace_back(grid_, glm::ivec2(column, row));
  }
  for (const Terrain::Triangle& triangle : terrain.triangles) {
    ForTilesTouching(BoundsOf(triangle), [&](NavigationTile& tile) { tile.terrain.triangles.push_back(triangle); });
  }
  for (const Prism& solid : terrain.solids) {
    ForTilesTouching(solid.Bounds(), [&](NavigationTile& tile) { tile.terrain.solids.push_back(solid); });
  }

  constexpr unsigned polygonsInAll = 1 << 22;  // a reference has so many bits for tile and polygon
  // Detour numbers tiles and polygons with whole bits, so the tile count is rounded up to a power
  // of two: 15 tiles count as 16, which leaves 4,194,304 / 16 = 262,144 polygons for each.
  const unsigned tileCount = std::bit_ceil(static_cast<unsigned>(tiles_.size()));
  const dtNavMeshParams layout{{grid_.bounds.min.x, grid_.bounds.min.y, grid_.bounds.min.z},
                               grid_.TileWidth(),
                               grid_.TileWidth(),
                               static_cast<int>(tileCount),
                               static_cast<int>(polygonsInAll / tileCount)};
  if (dtStatusFailed(mesh_.init(&layout)) || dtStatusFailed(query_.init(&mesh_, mostSearched))) {
    throw std::runtime_error("The navigation mesh can't be set up.");
  }
}

template <class Visit>
void NavigationMesh::ForTilesTouching(const Box& box, Visit visit) {
  // A box with an infinite or NaN size belongs to no definite tiles and is skipped.
  if (!std::isfinite(glm::length(box.Size()))) return;
  // Widened by the border, because a tile also reads the ground just outside its square. With the
  // default walker a tile is 9.6 wide and the border 1.0, so a box from 9.0 to 9.2, counted from
  // the edge of the grid, touches tiles 0 and 1. A box beyond the grid falls to the outermost
  // tiles.
  const glm::ivec2 first = grid_.TileAt(box.min - grid_.BorderWidth());
  const glm::ivec2 last = grid_.TileAt(box.max + grid_.BorderWidth());
  for (int row = first.y; row <= last.y; ++row) {
    for (int column = first.x; column <= last.x; ++column) {
      visit(tiles_[static_cast<size_t>(row * grid_.count.x + column)]);
    }
  }
  hasChangedTiles_ = true;
}

void NavigationMesh::AddHole(const Prism& hole) {
  ForTilesTouching(hole.Bounds(), [&](NavigationTile& tile) { tile.AddHole(hole); });
}

void NavigationMesh::RemoveHole(const Prism& hole) {
  // Finds the same tiles as AddHole did only while the prism has the same bounds.
  ForTilesTouching(hole.Bounds(), [&](NavigationTile& tile) { tile.RemoveHole(hole); });
}

bool NavigationMesh::BuildChangedTiles() {
  if (!std::exchange(hasChangedTiles_, false)) return false;
  for (NavigationTile& tile : tiles_) tile.BuildIfChanged(mesh_);
  return true;
}

std::optional<MeshPlace> NavigationMesh::Nearest(Vector3 position, float radius) const {
  // Written as negations so that NaN is turned away too.
  if (!(radius >= 0) || !(glm::length(position) < 1e6f)) return std::nullopt;
  // Nearly everybody asks from on the mesh, where a small search will do.
  for (const float half : {std::min(radius, 0.3f), std::min(radius, 1e4f)}) {
    const Vector3 halves(half);
    MeshPlace place{0, position};
    query_.findNearestPoly(&position.x, &halves.x, &filter_, &place.polygon, &place.point.x);
    // The polygon is 0 when the search box holds none. The corners of the box lie further off than
    // its half width, 0.52 for 0.3, so the distance has to be checked as well.
    if (place.polygon != 0 && glm::distance(place.point, position) <= half) return place;
  }
  return std::nullopt;
}

std::optional<Vector3> NavigationMesh::Raycast(Vector3 from, Vector3 to) const {
  const std::optional<MeshPlace> start = Nearest(from, reach);
  // With no mesh near the start, or an end that isn't finite, the ray counts as stopped where it
  // began.
  if (!start || !std::isfinite(glm::length(to))) return from;
  dtRaycastHit hit{};
  query_.raycast(start->polygon, &start->point.x, &to.x, &filter_, 0, &hit);
  // Detour reports a huge t when nothing stops the ray. Otherwise t is the share of the way
  // covered: 0.4 on a way from 0 to 10 stops at 4.
  if (hit.t > 1) return std::nullopt;
  const Vector3 stop = glm::mix(start->point, to, hit.t);
  // The straight line between the two ends may run above or below the floor, so the stop is put
  // back on the mesh where that is possible.
  return Nearest(stop, reach).value_or(MeshPlace{0, stop}).point;
}

std::optional<Corridor> NavigationMesh::FindCorridor(Vector3 from, Vector3 to) const {
  const std::optional<MeshPlace> start = Nearest(from, reach);
  return start ? FindCorridor(*start, to) : std::nullopt;
}

std::optional<Corridor> NavigationMesh::FindCorridor(const MeshPlace& start, Vector3 to) const {
  const std::optional<MeshPlace> goal = Nearest(to, reach);
  if (!goal) return std::nullopt;
  int count = 0;
  const dtStatus status = query_.findPath(start.polygon, goal->polygon, &start.point.x, &goal->point.x, &filter_,
                                          found_.data(), &count, mostSearched);
  if (dtStatusFailed(status) || count == 0) return std::nullopt;
  Corridor corridor{{found_.begin(), found_.begin() + count}, start.point, goal->point};
  corridor.isComplete = corridor.polygons.back() == goal->polygon;
  // A goal out of reach is no failure to Detour: the path then leads to the polygon nearest to it.
  // All polygons are kept here and only the end moves.
  if (!corridor.isComplete) CutShort(corridor, corridor.polygons.size());
  return corridor;
}

void NavigationMesh::CutShort(Corridor& corridor, size_t polygons) const {
  // Copied because corridor.end is overwritten with the result. The new count must be at least 1,
  // as the last polygon is read, and no more than the present one.
  const Vector3 goal = corridor.end;
  corridor.polygons.resize(polygons);
  query_.closestPointOnPoly(corridor.polygons.back(), &goal.x, &corridor.end.x, nullptr);
}

std::vector<Vector3> NavigationMesh::CornersOf(const Corridor& corridor) const {
  const int polygons = static_cast<int>(corridor.polygons.size());
  // A path through n polygons crosses n - 1 edges, each of which gives at most one corner; with
  // start and end that makes n + 1.
  std::vector<Vector3> corners(corridor.polygons.size() + 1);
  int count = 0;
  query_.findStraightPath(&corridor.start.x, &corridor.end.x, corridor.polygons.data(), polygons,
                          glm::value_ptr(corners.front()), nullptr, nullptr, &count, polygons + 1);
  corners.resize(static_cast<size_t>(count));
  return corners;
}

}  // namespace Engine
