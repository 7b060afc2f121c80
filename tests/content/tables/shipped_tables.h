#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/reflect/class.h"
#include "shipped_game.h"

namespace Game {

// A cell as a designer wrote it, and what the game made of its row.
struct Cell {
  const std::string& Table;
  size_t Row;  // from 1
  std::string_view Column;
  std::string Text;
  const Engine::Class& RowClass;
  const OverridableData& Record;

  const Engine::Member* Member() const { return RowClass.FindMember(Column); }
};

// Begins the message of a fault with the place where it is mended.
std::ostream& operator<<(std::ostream& out, const Cell& cell);
std::ostream& operator<<(std::ostream& out, const OverridableData& record);

// What fills the spawners of a module.
std::vector<std::string> PopulationsOf(const EncounterTypeData& module);

class ShippedTables : public ShippedGame {
 protected:
  using ShippedGame::ShippedGame;

  // Every cell of every table that the game reads, table by table.
  void ForEachCell(const std::function<void(const Cell&)>& visit) const;
  int HighestHQLevel() const;
};

}  // namespace Game
