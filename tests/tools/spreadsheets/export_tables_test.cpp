/*
 * Sends sample workbooks through the reader and the exporter, and checks which tables are found,
 * how broken input is reported and which values the JSON leaves out. Each workbook is really
 * written to the data folder and read back from there; the exporter's tests then save its tables
 * below DB and read the resulting file. Names of workbook, sheet and table matter throughout,
 * since they appear in the log and make up the path of the export.
 */
#include <gtest/gtest.h>

#include "engine/json/json.h"
#include "log_lines.h"
#include "sample_workbook.h"
#include "tools/spreadsheets/excel_converter.h"
#include "tools/spreadsheets/json_exporter.h"

namespace Game::Tools {
namespace {

// Stands for an empty cell, which keeps those after it in their columns.
constexpr std::monostate none;

std::vector<DataTableInfo> TablesOf(const std::vector<std::vector<SampleWorkbook::Cell>>& rows) {
  return ExcelConverter::ReadExcelData(SampleWorkbook("Items").Sheet("Resources", rows).Save());
}

std::vector<std::string> TextsOf(const Row& row) {
  std::vector<std::string> texts;
  for (const Cell& cell : row) texts.push_back(ToText(cell));
  return texts;
}

// Titles and notes around a table are ignored, a mark may stand in any column with spaces around
// it, and only names with an @ are fields.
TEST(ExcelConverter, FindsTheTablesAmongWhatIsForPeople) {
  const std::vector<DataTableInfo> tables = TablesOf({
      {"Everything we gather", 2026.0},
      {none, " @@Wood "},
      {"a note"},
      {none, "@ID", "@Price", "note", " @Since "},
      {1.0, "Oak", 2.5, "hard", lxw_datetime{2026, 12, 26, 6, 30, 0}, "beyond"},
      {2.0, SampleWorkbook::Formula{"=\"Fir\"", "Fir"}, true, "soft"},
      {},
      {"@@End", "Ash"},
      {},
      {"@@Stone"},
      {"@ID", "@@End of it"},
  });
  ASSERT_EQ(tables.size(), 2u);
  const DataTableInfo& wood = tables[0];
  EXPECT_EQ(wood.Name + wood.Sheet + wood.Database, "WoodResourcesItems");
  // The column "note" has no @ and takes no index: ID is 0, Price 1, Since 2. Its "hard" and the
  // "beyond" past the last field are missing from the rows too.
  EXPECT_EQ(wood.GetFieldIndex("Since"), 2);
  // The blank line before the end mark counts as a third row, while "Ash" beside the mark belongs
  // to none.
  ASSERT_EQ(wood.Rows.size(), 3u);
  EXPECT_EQ(TextsOf(wood.Rows[0]), (std::vector<std::string>{"Oak", "2.5", "2026-12-26T06:30:00Z"}));
  // A formula gives its stored result, and a row that stops early is filled up with nulls.
  EXPECT_EQ(TextsOf(wood.Rows[1]), (std::vector<std::string>{"Fir", "True", "null"}));
  EXPECT_EQ(TextsOf(wood.Rows[2]), (std::vector<std::string>{"null", "null", "null"}));
  EXPECT_EQ(tables[1].Name, "Stone");
  // The end mark stands in the row of the fields, to their right, and still closes the table.
  EXPECT_TRUE(tables[1].Rows.empty());
}

// The number 7 among the fields spoils Wood alone; reading goes on with Stone.
TEST(ExcelConverter, ReadsOnAfterATableThatIsBroken) {
  LogLines log;
  const std::vector<DataTableInfo> tables = TablesOf({
      {"@@Wood"},
      {"@ID", 7.0},
      {"Oak", 1.0},
      {"@@End"},
      {"@@Stone"},
      {"@ID"},
      {"Flint"},
  });
  ASSERT_EQ(tables.size(), 1u);
  EXPECT_EQ(tables[0].Name, "Stone");
  EXPECT_EQ(tables[0].Rows.size(), 1u);
  // The texts are compared letter for letter, odd capitals included, so a change of wording in the
  // converter has to be made here too.
  EXPECT_EQ(log.lines, (std::vector<std::string>{"Failed while processing: Resources",
                                                 "DATA>> FAiled to load table: Wood: 7 stands among its fields",
                                                 "DATA>> Table added [Stone]"}));
}

// Without the marks nothing is a table. That is no error for the caller, who gets an empty list
// and a line in the log naming the file.
TEST(ExcelConverter, SaysThatAWorkbookHasNoTable) {
  LogLines log;
  EXPECT_TRUE(TablesOf({{"ResourceData"}, {"ID"}, {"Oak"}}).empty());
  ASSERT_EQ(log.lines.size(), 1u);
  EXPECT_NE(log.lines.front().find("Items.xlsx has no table"), std::string::npos);
}

// A text file with the right extension and a file that doesn't exist both end in an exception,
// unlike a workbook without tables.
TEST(ExcelConverter, RefusesWhatIsNoWorkbook) {
  Engine::DataFiles().Write("Notes.xlsx", "wood, stone");
  EXPECT_THROW(ExcelConverter::ReadExcelData(Engine::DataFiles().Folder() / "Notes.xlsx"), std::runtime_error);
  EXPECT_THROW(ExcelConverter::ReadExcelData("missing.xlsx"), std::runtime_error);
}

// What the file of the one table holds.
std::string Exported(const std::string& sheet, const std::vector<std::vector<SampleWorkbook::Cell>>& rows) {
  // The sheet becomes a folder and the table's name the file, so the rows must begin with
  // "@@Table" for the path below to exist.
  const std::string workbook = SampleWorkbook("Items").Sheet(sheet, rows).Save();
  JsonExporter::SaveTablesToJson(ExcelConverter::ReadExcelData(workbook), Engine::DataFiles().Folder() / "DB");
  // Parsing and printing again makes the comparison independent of the exporter's line breaks and
  // spaces.
  return Engine::PrintJson(Engine::ParseJson(Engine::DataFiles().Read("DB/Items/" + sheet + "/Table.json")));
}

// Zeros, empty cells and a false IsNew are left out, but a false Enabled is written, as leaving it
// out doesn't mean false. A row with nothing to tell stays as {}, so the rows keep their
// positions.
TEST(JsonExporter, LeavesOutWhatRecordsBeginWith) {
  EXPECT_EQ(Exported("Tools", {{"@@Table"},
                               {"@ID", "@Level", "@Price", "@Icon", "@IsNew", "@Enabled"},
                               {"Axe", 1.0, 1000000.0, "axe_icon", true, true},
                               {"Axe_2", 2.0, 0.0, none, false, false},
                               {none, 0.0, none, none, false, none}}),
            R"([{"ID":"Axe","Level":"1","Price":"1000000","Icon":"axe_icon","IsNew":"True","Enabled":"True"},)"
            R"({"ID":"Axe_2","Level":"2","Enabled":"False"},{}])");
}

// Both rows share icon and name, yet only the name is dropped from the second; the icon, whose
// column stands before the level, is repeated.
TEST(JsonExporter, TellsOnlyWhatChangesWithTheLevelOfAnItem) {
  const auto rows = [](SampleWorkbook::Cell level) {
    return std::vector<std::vector<SampleWorkbook::Cell>>{{"@@Table"},
                                                          {"@ID", "@Icon", "@Level", "@Name", "@Damage", "@Enabled"},
                                                          {"Axe", "axe_icon", 1.0, "Axe", 10.0, true},
                                                          {"Axe_3", "axe_icon", level, "Axe", 12.5, false}};
  };
  EXPECT_EQ(Exported("WeaponData", rows(3.0)),
            R"([{"ID":"Axe","Icon":"axe_icon","Level":"1","Name":"Axe","Damage":"10","Enabled":"True"},)"
            R"({"ID":"Axe_3","Icon":"axe_icon","Level":"3","Damage":"12.5","Enabled":"False"}])");
  // A level that is no number stops the export.
  EXPECT_THROW(Exported("GearData", rows("three")), std::runtime_error);
}

// From DB/Items/Resources the three steps up would put Table.json into the data folder itself,
// which is where the last check looks for it.
TEST(JsonExporter, StaysInItsFolder) {
  const std::vector<DataTableInfo> tables = TablesOf({{"@@../../../Table"}, {"@ID"}, {"Axe"}});
  EXPECT_THROW(JsonExporter::SaveTablesToJson(tables, Engine::DataFiles().Folder() / "DB"), std::system_error);
  EXPECT_FALSE(Engine::DataFiles().Exists("Table.json"));
}

}  // namespace
}  // namespace Game::Tools
