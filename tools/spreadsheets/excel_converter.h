#pragma once

#include <optional>
#include <string>
#include <vector>

#include "tools/spreadsheets/data_table_info.h"

namespace Game::Tools {

// Walks the rows of a sheet.
class SheetReader {
 public:
  explicit SheetReader(const Sheet& sheet) : sheet_(sheet) {}

  bool Read() { return ++next_ <= sheet_.Rows.size(); }  // goes to the next row, the first one at the beginning
  const Row& Current() const { return sheet_.Rows[next_ - 1]; }
  const std::string& SheetName() const { return sheet_.Name; }

 private:
  const Sheet& sheet_;
  size_t next_ = 0;
};

// Finds the data tables in the sheets of a workbook. A cell "@@ResourceData" begins the table of that name; cells like
// "@ID" in one of the next rows name its columns; each row below is a record, up to a cell "@@End". What stands in
// other columns, or between tables, is for people.
class ExcelConverter {
 public:
  static std::vector<DataTableInfo> ReadExcelData(const std::string& excelFile);

  // Reads on from the current row, over a table. None when the sheet ends before one begins.
  static std::optional<DataTableInfo> LoadDataTable(SheetReader& reader);

 private:
  static std::string FindTableName(const SheetReader& reader);
  // Answer whether the table goes on.
  static bool FindFields(const SheetReader& reader, DataTableInfo& table);
  static bool FindFieldsValues(const SheetReader& reader, DataTableInfo& table);
};

}  // namespace Game::Tools
