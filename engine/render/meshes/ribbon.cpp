/*
 * Turns a line of points into a flat band of triangles, added to a mesh. Each stop along the line
 * adds two vertices, one for each edge, and is tied to the stop before by two triangles. The
 * target should hold no vertex lists but positions, colours and coordinates, as the others don't
 * grow along.
 */
#include "engine/render/meshes/ribbon.h"

#include <algorithm>

namespace Engine {

static Vector3 DirectionOrNothing(Vector3 way) {
  return glm::dot(way, way) > 1e-12f ? glm::normalize(way) : Vector3(0);
}

// From a point to the band's edge. At a corner that is longer, so that both arms keep their width.
static Vector3 ToEdge(const RibbonPoint& point, Vector3 before, Vector3 after) {
  const Vector3 sideIn = DirectionOrNothing(glm::cross(point.Facing, point.Position - before));
  const Vector3 sideOut = DirectionOrNothing(glm::cross(point.Facing, after - point.Position));
  const Vector3 side = DirectionOrNothing(sideIn + sideOut);
  // On a straight line this is half the width; at a right angle it is about 1.41 times that. The
  // 0.5 limits sharp corners to twice the half width.
  return side * (point.Width / 2 / std::max({glm::dot(side, sideIn), glm::dot(side, sideOut), 0.5f}));
}

void AddRibbon(std::span<const RibbonPoint> points, bool isClosed, MeshData& to) {
  if (points.size() < 2) return;
  if (to.Submeshes.empty()) to.Submeshes.emplace_back();
  // A closed band visits its first point again, so that the texture can reach 1 there: three
  // points make four stops.
  const size_t count = points.size(), lastStop = isClosed ? count : count - 1;
  for (size_t stop = 0; stop <= lastStop; ++stop) {
    const RibbonPoint& point = points[stop % count];
    // At the ends of an open band the neighbour is the point itself, which gives no direction and
    // leaves the other arm to decide.
    const size_t before = isClosed ? (stop + count - 1) % count : std::max<size_t>(stop, 1) - 1;
    const size_t after = isClosed ? (stop + 1) % count : std::min(stop + 1, lastStop);
    const Vector3 toEdge = ToEdge(point, points[before].Position, points[after].Position);
    const float along = static_cast<float>(stop) / static_cast<float>(lastStop);

    const auto first = static_cast<uint32_t>(to.Positions.size());
    to.Positions.insert(to.Positions.end(), {point.Position - toEdge, point.Position + toEdge});
    to.Colors.insert(to.Colors.end(), 2, point.Color);
    to.Coordinates.insert(to.Coordinates.end(), {{along, 0}, {along, 1}});
    if (stop == 0) continue;
    std::vector<uint32_t>& corners = to.Submeshes.front();
    corners.insert(corners.end(), {first - 2, first - 1, first + 1, first - 2, first + 1, first});
  }
}

}  // namespace Engine
