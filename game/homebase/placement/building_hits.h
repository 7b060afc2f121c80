// What a touch means among all that its ray has hit.
#pragma once

#include <span>

#include "engine/physics/physics.h"

namespace Game {

class BuildingComponent;
class CellComponent;

// Of each kind the nearest; any may be none.
struct TapTargets {
  CellComponent* Cell = nullptr;
  Engine::Vector3 PointOnCell{0, 0, 0};
  BuildingComponent* Furnishing = nullptr;  // or a defence: what can be selected
  BuildingComponent* StructurePiece = nullptr;
};

// The hits come nearest first. Both bases hear every touch; each looks only at what lies below its own root.
TapTargets FindTapTargets(std::span<const Engine::RayHit> hits, const Engine::GameObject& base);
BuildingComponent* FindMovableBuilding(std::span<const Engine::RayHit> hits, const Engine::GameObject& base);

}  // namespace Game
