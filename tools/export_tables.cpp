// Writes the data tables of spreadsheets as the JSON files that the game loads.

#include <cstdio>
#include <span>

#include "engine/base/log.h"
#include "tools/spreadsheets/excel_converter.h"
#include "tools/spreadsheets/json_exporter.h"

static constexpr char help[] =
    "tools/export_tables WORKBOOK.xls[x]... FOLDER\n"
    "  writes each data table of the workbooks to FOLDER/workbook/sheet/table.json\n"
    "  A cell \"@@ResourceData\" begins the table of that name; cells such as \"@ID\" in a row below it name its "
    "columns;\n"
    "  then each row is a record, up to a cell \"@@End\". All else in a sheet is for people.\n";

// Loading goes on after a table that can't be read and tells of it only in the log, so main learns
// from the log whether to answer 1.
static bool hasFailed = false;
static void NoteFailure(Engine::LogLevel level, const std::string&) {
  if (level == Engine::LogLevel::Error) hasFailed = true;
}

int main(int count, char** words) {
  // The program's own name is skipped; the last argument is the folder and those before it are
  // workbooks.
  const std::span<char*> arguments(words + 1, words + count);
  if (arguments.size() < 2) {
    std::fputs(help, stderr);
    return 2;
  }
  // Has to come before the first workbook is read, or errors logged until then would not count.
  Engine::Log::Written().Subscribe<&NoteFailure>();
  try {
    for (const char* workbook : arguments.first(arguments.size() - 1)) {
      Game::Tools::JsonExporter::SaveTablesToJson(Game::Tools::ExcelConverter::ReadExcelData(workbook),
                                                  arguments.back());
    }
  } catch (const std::exception& error) {
    // An exception that gets here ends the whole run: later workbooks are not read. Logging it
    // also sets hasFailed, through NoteFailure.
    Engine::Log::Error("{0}", error.what());
  }
  return hasFailed ? 1 : 0;
}
