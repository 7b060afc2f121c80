#pragma once

#include <span>
#include <string>

#include "tools/spreadsheets/data_table_info.h"

namespace Game::Tools {

// Writes tables as the game reads them: a list of rows, each with its cells as texts. Cells that hold nothing, false or
// 0 are left out, because records begin with these values.
class JsonExporter {
 public:
  // Each table has a file of its own: folder/workbook/sheet/table.json. Throws for a name that leads out of the folder.
  static void SaveTablesToJson(std::span<const DataTableInfo> tables, const std::string& destinationFolder);
};

}  // namespace Game::Tools
