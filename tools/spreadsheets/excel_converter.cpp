/*
 * Collects the marked tables of a workbook in one pass down the rows of its sheets. ReadExcelData
 * makes a SheetReader for a sheet and calls LoadDataTable until the rows run out; this looks for a
 * name, then for fields, then for records. The position of the reader is the state they share: a
 * call begins at the current row and leaves the reader on the last row it used.
 */
#include "tools/spreadsheets/excel_converter.h"

#include <algorithm>
#include <filesystem>
#include <stdexcept>

#include "engine/base/log.h"

namespace Game::Tools {

std::vector<DataTableInfo> ExcelConverter::ReadExcelData(const std::string& excelFile) {
  std::vector<DataTableInfo> tables;
  for (const Sheet& sheet : ReadWorkbook(excelFile)) {
    SheetReader reader(sheet);
    // Read goes to the row that LoadDataTable looks at first. After a table it steps past the row
    // of the end mark.
    while (reader.Read()) {
      // An exception costs only its own table: the reader stays on the row that failed, and the
      // search for a next table goes on below it. Errors of ReadWorkbook are not caught here and
      // reach the caller.
      try {
        std::optional<DataTableInfo> table = LoadDataTable(reader);
        if (!table) continue;
        table->Database = std::filesystem::path(excelFile).stem().string();
        Engine::Log::Information("DATA>> Table added [{0}]", table->Name);
        tables.push_back(std::move(*table));
      } catch (const std::exception& error) {
        Engine::Log::Error("DATA>> FAiled to load table: {0}", error.what());
      }
    }
  }
  if (tables.empty()) {
    Engine::Log::Error(
        "{0} has no table that can be read. One begins with a cell such as @@ResourceData, and its columns "
        "are named by cells such as @ID.",
        excelFile);
  }
  return tables;
}

std::optional<DataTableInfo> ExcelConverter::LoadDataTable(SheetReader& reader) {
  std::optional<DataTableInfo> table;
  bool goesOn = true;
  do {
    if (!table) {
      const std::string name = FindTableName(reader);
      // In a do loop, continue goes to the condition, so the reader still moves to the next row.
      if (name.empty()) continue;
      table.emplace();
      table->Name = name;
      table->Sheet = reader.SheetName();
    } else if (table->Fields.empty()) {
      goesOn = FindFields(reader, *table);
    } else {
      goesOn = FindFieldsValues(reader, *table);
    }
  } while (goesOn && reader.Read());
  // A table whose sheet ends before an end mark is returned with the rows read so far.
  return table;
}

static constexpr std::string_view tableMark = "@@", fieldMark = "@", endMark = "@@End";

std::string ExcelConverter::FindTableName(const SheetReader& reader) {
  for (const Cell& cell : reader.Current()) {
    const std::string* text = cell.As<std::string>();
    const std::string_view mark = text ? Engine::Trim(*text) : std::string_view();
    // The end of a table that couldn't be read must not begin another one.
    if (mark.starts_with(tableMark) && mark != endMark) return std::string(mark.substr(tableMark.size()));
  }
  return {};
}

bool ExcelConverter::FindFields(const SheetReader& reader, DataTableInfo& table) {
  const Row& row = reader.Current();
  for (size_t column = 0; column < row.size(); ++column) {
    if (row[column].IsNone()) continue;
    const std::string* text = row[column].As<std::string>();
    if (!text) {
      Engine::Log::Error("Failed while processing: {0}", reader.SheetName());
      throw std::runtime_error(Engine::Format("{0}: {1} stands among its fields", table.Name, ToText(row[column])));
    }
    const std::string_view mark = Engine::Trim(*text);
    // Must be tested before the field mark: "@@End" begins with "@" too and would become a field
    // "@End".
    if (mark.starts_with(endMark)) return false;
    if (mark.starts_with(fieldMark)) {
      table.Fields.push_back({static_cast<int>(column), std::string(mark.substr(fieldMark.size()))});
    }
  }
  return true;
}

bool ExcelConverter::FindFieldsValues(const SheetReader& reader, DataTableInfo& table) {
  const Row& row = reader.Current();
  const auto isEnd = [](const Cell& cell) { return cell.As<std::string>() && *cell.As<std::string>() == endMark; };
  // The end mark counts in any column, and nothing else in its row becomes a record.
  if (std::ranges::any_of(row, isEnd)) return false;
  Row values;
  for (const TableColumnInfo& field : table.Fields) {
    const size_t column = static_cast<size_t>(field.ColumnIndex);
    // A row may be shorter than the sheet is wide. The empty cell keeps the values in step with
    // Fields: for fields in columns 1 and 4, a row of three cells gives its cell 1 and an empty
    // one.
    values.push_back(column < row.size() ? row[column] : Cell());
  }
  table.Rows.push_back(std::move(values));
  return true;
}

}  // namespace Game::Tools
