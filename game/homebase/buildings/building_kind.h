#pragma once

#include <string>

namespace Game {

class HomebaseItemData;

// The categories of buildings, which decide where and how one is placed.
enum class BuildingKind { Other, Furnishing, Decoration, Structure, Defense };
BuildingKind KindOf(const HomebaseItemData* data);

inline bool IsFurnishingOrDecoration(BuildingKind kind) {
  return kind == BuildingKind::Furnishing || kind == BuildingKind::Decoration;
}
inline bool BelongsToHomebase(BuildingKind kind) {
  return IsFurnishingOrDecoration(kind) || kind == BuildingKind::Structure;
}

std::string SubCategoryName(const HomebaseItemData& data);  // its identifier: "Well"

// A wall stands on the edge of a cell. Its GridPosition is no cell, but its x and z in the world.
bool IsWall(const HomebaseItemData* data);

}  // namespace Game
