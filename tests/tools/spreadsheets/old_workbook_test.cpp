/*
 * Reads a stored workbook of the older .xls format and checks its texts, numbers, dates and gaps,
 * and that a missing file throws.
 */
#include <gtest/gtest.h>

#include "engine/base/date.h"
#include "tools/spreadsheets/workbook.h"

namespace Game::Tools {
namespace {

TEST(OldWorkbook, GivesTextsNumbersAndDates) {
  const std::vector<Sheet> sheets = ReadWorkbook("tests/tools/spreadsheets/old_workbook.xls");
  ASSERT_EQ(sheets.size(), 2u);
  EXPECT_EQ(sheets[0].Name, "Goods");
  const std::vector<Row>& rows = sheets[0].Rows;
  EXPECT_EQ(rows.at(0).at(0).To<std::string>(), "Épée");
  EXPECT_TRUE(rows.at(0).at(1).IsNone());
  EXPECT_EQ(*rows.at(0).at(2).As<double>(), 12);
  // An empty row keeps its place, so the date below is still found at index 2.
  EXPECT_TRUE(rows.at(1).empty());
  EXPECT_EQ(rows.at(2).at(1).To<Engine::DateTime>(), Engine::DateOf(2026, 12, 26) + std::chrono::hours(6));
  EXPECT_THROW(ReadWorkbook("missing.xls"), std::runtime_error);
}

}  // namespace
}  // namespace Game::Tools
