/*
 * Checks how cells become typed values and how a table finds rows, columns and values between two
 * rows by the content of a field. The conversions come first because the table's lookups rest on
 * them: a level is found by its converted value, whether the cell holds a number or a text.
 */
#include "tools/spreadsheets/data_table_info.h"

#include <gtest/gtest.h>

#include "log_lines.h"

namespace Game::Tools {

GAME_ENUM(Material, Wood, Stone)

namespace {

using namespace DataTypeConverters;

TEST(DataTypeConverters, ConvertWhatCanBeConverted) {
  // Rounding half up would give 3 here.
  EXPECT_EQ(ForceConvert<int>(Cell(2.5)), 2);
  EXPECT_EQ(ForceConvert<float>(Cell("1.5")), 1.5f);
  EXPECT_EQ(ForceConvert<std::string>(Cell(1.5)), "1.5");
  EXPECT_EQ(ForceConvert<Material>(Cell("Stone")), Material::Stone);
  EXPECT_EQ(ForceConvert<std::optional<int>>(Cell("3")), 3);
  EXPECT_EQ(ForceConvert<std::vector<int>>(Cell("1,2,3")), (std::vector{1, 2, 3}));
  // A lone number passes as a list of one.
  EXPECT_EQ(ForceConvert<std::vector<float>>(Cell(1.5)), std::vector{1.5f});
  EXPECT_TRUE(EqualsAfterConvert<int>(Cell("5"), 5));

  int number = 7;
  // An empty cell succeeds and overwrites the 7 with 0, whereas an empty text, tested below, fails
  // for a number.
  EXPECT_TRUE(TryConvert(Cell(), number));
  EXPECT_EQ(number, 0);
  std::string text = "old";
  EXPECT_TRUE(TryConvert(Cell(""), text));
  EXPECT_EQ(text, "");
}

TEST(DataTypeConverters, FailWithoutAWordButForLists) {
  LogLines log;
  int number = 7;
  Material material{};
  EXPECT_FALSE(TryConvert(Cell(""), number));
  EXPECT_FALSE(TryConvert(Cell("wood"), number));
  // Names of enum values must match in case, and a number isn't taken for one either.
  EXPECT_FALSE(TryConvert(Cell("stone"), material));
  EXPECT_FALSE(TryConvert(Cell(1.0), material));
  // A failed conversion leaves its target as it was.
  EXPECT_EQ(number, 7);
  EXPECT_TRUE(log.lines.empty());

  std::vector<int> numbers;
  // One empty element fails the whole list, with a single line in the log.
  EXPECT_FALSE(TryConvert(Cell("1,,3"), numbers));
  ASSERT_EQ(log.lines.size(), 1u);
  EXPECT_TRUE(log.lines[0].starts_with("Failed to convert values to List<int> while reading database: "));
}

TEST(DataTableInfo, FindsRowsAndWhatLiesBetweenThem) {
  DataTableInfo table;
  table.Fields = {{0, "Level"}, {1, "Health"}};
  // The level 3 is a text on purpose, and the last health is an empty cell.
  table.Rows = {{1.0, 100.0}, {"3", 200.0}, {5.0, Cell()}};
  EXPECT_EQ(table.GetColumnForField<int>("Level"), (std::vector{1, 3, 5}));
  EXPECT_EQ(table.GetColumnForField<int>("Mana"), std::nullopt);
  EXPECT_EQ(table.GetRowByFieldValue<int>("Level", 3), &table.Rows[1]);
  EXPECT_EQ(table.GetRowByFieldValue<int>("Level", 4), nullptr);
  EXPECT_EQ(table.GetCellByFieldValue<int>("Level", 3, "Health").To<int>(), 200);
  EXPECT_TRUE(table.GetCellByFieldValue<int>("Level", 3, "Mana").IsNone());
  // Rows count from 0, so 3 is just past the end.
  EXPECT_TRUE(table.GetRow(3).empty());

  const DataTableInfo::RowPair between = table.Get2RowsByFieldValue("Level", 1.5f);
  EXPECT_EQ(between.RowA, &table.Rows[0]);
  EXPECT_EQ(between.RowB, &table.Rows[1]);
  // Level 1.5 lies between 1 and 3: (1.5 - 1) / (3 - 1) = 0.25.
  EXPECT_EQ(between.RatioAB, 0.25f);
  EXPECT_EQ(table.Get2RowsByFieldValue("Level", 5).RowB, nullptr);
  // Below the first level its health holds. Level 2 is halfway from 100 to 200, level 4 halfway
  // from 200 to the empty cell's 0, and beyond the last level that 0 stays.
  for (const auto& [level, health] : {std::pair(0.0f, 100.0f), {1, 100}, {2, 150}, {4, 100}, {9, 0}}) {
    EXPECT_EQ(table.LerpCellByFieldValue("Level", level, "Health"), health) << level;
  }
}

}  // namespace
}  // namespace Game::Tools
