/*
 * Turns a tapped point into one edge of its cell, from the offset between the two.
 */
#include "game/homebase/grid/wall_edge.h"

#include <cmath>

namespace Game {

WallEdge WallEdge::At(Engine::Vector3 point, const Engine::Box& cell) {
  const Engine::Vector3 centre = cell.Center();
  const float dx = centre.x - point.x, dz = centre.z - point.z;
  const float quarter = cell.Size().x / 4;
  const auto tenths = [](double value) { return std::nearbyint(value * 10); };

  // The offsets run from the tap to the centre. In a cell 0.5 wide, a tap 0.2 towards greater x
  // gives -0.2 and 0, which ends at max.x as Left.
  const bool isTowardsTopOrBottom = std::abs(dx) < quarter ? dz != 0 : std::abs(dz) > quarter;
  if (tenths(dx) == tenths(dz) || (isTowardsTopOrBottom && dz > 0)) {
    return {{centre.x, 0, cell.min.z}, WallOrientation::Top};
  }
  if (isTowardsTopOrBottom) return {{centre.x, 0, cell.max.z}, WallOrientation::Bottom};
  if (dx < 0) return {{cell.max.x, 0, centre.z}, WallOrientation::Left};
  return {{cell.min.x, 0, centre.z}, WallOrientation::Default};
}

}  // namespace Game
