#pragma once

#include "tools/spreadsheets/workbook.h"

namespace Game::Tools {

// The sheets of a workbook in the older binary form, .xls: its texts, numbers and dates.
std::vector<Sheet> ReadOldWorkbook(const std::string& path);

}  // namespace Game::Tools
