#pragma once

#include <string>
#include <vector>

#include "engine/reflect/type.h"
#include "engine/reflect/value.h"

namespace Game::Tools {

// A text, a number (double), a flag, a date, or none.
using Cell = Engine::Value;
using Row = std::vector<Cell>;

struct Sheet {
  std::string Name;
  std::vector<Row> Rows;  // empty ones too; a row ends with its last filled cell
};

// The sheets of an .xlsx or .xls workbook, with the results of their formulas. Throws when the file is none.
std::vector<Sheet> ReadWorkbook(const std::string& path);

}  // namespace Game::Tools
