/*
 * Sorts the hits of one ray into what a touch can mean for one base. Objects outside the base's
 * root are passed over, and each remaining hit is traced to its building, whose kind decides which
 * target it fills. Since hits come nearest first, the first match of each kind is kept.
 */
#include "game/homebase/placement/building_hits.h"

#include "game/characters/zones/zone_detection.h"
#include "game/homebase/buildings/building_component.h"
#include "game/homebase/buildings/building_kind.h"
#include "game/homebase/grid/cell_component.h"

namespace Game {

static bool IsHitOn(const Engine::RayHit& hit, const Engine::GameObject& base) {
  return hit.Object && hit.Object->IsBelow(base);
}

static BuildingComponent* BuildingHitBy(const Engine::RayHit& hit) {
  const auto* zone = hit.Object->Get<ZoneDetection>();
  // A zone speaks for the building it refers to. If that reference is empty, the objects above
  // aren't searched.
  BuildingComponent* building = zone ? zone->buildingCmp.Get() : hit.Object->GetAbove<BuildingComponent>();
  return building && building->Data() ? building : nullptr;
}

TapTargets FindTapTargets(std::span<const Engine::RayHit> hits, const Engine::GameObject& base) {
  TapTargets targets;
  for (const Engine::RayHit& hit : hits) {
    if (!IsHitOn(hit, base)) continue;
    if (auto* cell = hit.Object->Get<CellComponent>(); cell && !targets.Cell) {
      targets.Cell = cell;
      targets.PointOnCell = hit.Point;
    }
    BuildingComponent* building = BuildingHitBy(hit);
    if (!building) continue;
    const BuildingKind kind = KindOf(building->Data());
    if (!targets.Furnishing && (kind == BuildingKind::Furnishing || kind == BuildingKind::Defense)) {
      targets.Furnishing = building;
    }
    // Pieces at level 0 are passed over, so one further back can still be the target.
    if (!targets.StructurePiece && kind == BuildingKind::Structure && building->Instance()->Level() != 0) {
      targets.StructurePiece = building;
    }
  }
  return targets;
}

BuildingComponent* FindMovableBuilding(std::span<const Engine::RayHit> hits, const Engine::GameObject& base) {
  for (const Engine::RayHit& hit : hits) {
    BuildingComponent* building = IsHitOn(hit, base) ? BuildingHitBy(hit) : nullptr;
    // A fixed building doesn't end the search: a movable one behind it is still found.
    if (building && !building->Data()->FixedStructure()) return building;
  }
  return nullptr;
}

}  // namespace Game
