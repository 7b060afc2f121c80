#pragma once

#include <vector>

#include "game/data/values/resource_list.h"
#include "game/homebase/buildings/building_component.h"
#include "game/homebase/grid/cell_component.h"

namespace Game {

// The walls and floors that the player has laid out but not yet paid for, in the order in which he tapped them.
class PendingStructures {
 public:
  struct Piece {
    Engine::Ref<BuildingComponent> Building;
    Engine::Ref<CellComponent> Cell;
  };

  const std::vector<Piece>& Pieces() const { return pieces_; }
  int Count() const { return static_cast<int>(pieces_.size()); }
  bool Contains(const BuildingComponent& building) const;
  bool HasWallAt(Engine::Vector2 position) const;
  ResourceList Cost() const;

  void Add(BuildingComponent& building, CellComponent& cell) { pieces_.push_back({building, cell}); }
  void Remove(const BuildingComponent& building);
  std::vector<Piece> TakeAll() { return std::exchange(pieces_, {}); }

 private:
  std::vector<Piece> pieces_;
};

}  // namespace Game
