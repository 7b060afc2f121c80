/*
 * Answers questions about the laid out pieces by going through the whole list each time, so no
 * total or index has to be kept in step with Add and Remove.
 */
#include "game/homebase/placement/pending_structures.h"

#include <algorithm>

#include "game/homebase/buildings/building_kind.h"

namespace Game {

bool PendingStructures::Contains(const BuildingComponent& building) const {
  return std::ranges::any_of(pieces_, [&](const Piece& piece) { return piece.Building == &building; });
}

bool PendingStructures::HasWallAt(Engine::Vector2 position) const {
  return std::ranges::any_of(pieces_, [position](const Piece& piece) {
    // The positions must be exactly equal; a wall close by doesn't count.
    return IsWall(piece.Building->Data()) && piece.Building->Instance()->GridPosition == position;
  });
}

ResourceList PendingStructures::Cost() const {
  ResourceList cost;
  for (const Piece& piece : pieces_) cost.AddResources(piece.Building->Data()->Recipe());
  return cost;
}

void PendingStructures::Remove(const BuildingComponent& building) {
  // Only the entry goes; a building that isn't listed changes nothing.
  std::erase_if(pieces_, [&](const Piece& piece) { return piece.Building == &building; });
}

}  // namespace Game
