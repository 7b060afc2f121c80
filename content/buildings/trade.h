#pragma once

#include <string>
#include <vector>

#include "content/buildings/parts/parts.h"
#include "content/buildings/works.h"
#include "engine/scene/game_object.h"

namespace Game {
class BuildingComponent;
}

namespace Game::Buildings {

// One kind of building through all its levels. It is drawn around the middle of its square of cells, facing along z.
struct Trade {
  std::string Name;           // the subcategory of its rows
  int Cells = 2;              // along each side
  std::vector<Grade> Grades;  // one for each level
  Shades Tiles = Palette::roof;
  void (*Draw)(Shape& shape, const Style& style);
  void (*DrawGoods)(Shape& shape, const Style& style) = nullptr;  // what lies there until it is collected
  void (*Enliven)(const Works& works, const Style& style) = nullptr;
  void (*Equip)(BuildingComponent& building, const Style& style) = nullptr;  // with what only this trade has
  float WallLength = 0;  // how far it runs along z, if it stands on the edge between two cells

  float Width() const;
  bool IsWallPiece() const { return WallLength > 0; }
  std::string RowOf(const Style& style) const { return Name + "_" + std::to_string(style.Level); }
  std::string ModelOf(const Style& style) const { return "Building" + RowOf(style); }
  std::string GoodsOf(const Style& style) const { return "Goods" + RowOf(style); }
};

// Enters each level of a trade: its model, the template "Buildings/<row>" and the picture "2d/Buildings/<row>".
// "2d/Buildings/<name>" shows the trade as a whole.
class Building {
 public:
  explicit Building(Trade trade);
};

inline constexpr Vector3 towardsCamera{0, 180, 0};
inline const std::vector<Grade> allGrades{Grade::Thatch, Grade::Timber, Grade::Plaster, Grade::Brick, Grade::Grand};

}  // namespace Game::Buildings
