/*
 * Finds fields by name and interpolates between the rows of a table. LerpCellByFieldValue gets the
 * two rows around a value from Get2RowsByFieldValue, and both turn names into positions through
 * GetFieldIndex. The row pointers lead into Rows, so they hold only until that vector changes.
 */
#include "tools/spreadsheets/data_table_info.h"

#include <algorithm>
#include <cmath>

namespace Game::Tools {

int DataTableInfo::GetFieldIndex(std::string_view field) const {
  const auto found = std::ranges::find(Fields, field, &TableColumnInfo::ColumnName);
  return found == Fields.end() ? -1 : static_cast<int>(found - Fields.begin());
}

DataTableInfo::RowPair DataTableInfo::Get2RowsByFieldValue(std::string_view field, float value) const {
  const std::vector<float> column = GetColumnForField<float>(field).value_or(std::vector<float>());
  // An unknown field and a table without rows both end here; front() and back() below need at
  // least one row.
  if (column.empty()) return {};
  const auto above = std::ranges::find_if(column, [&](float number) { return number > value; });
  const size_t i = static_cast<size_t>(above - column.begin());
  if (i == 0) return {.RowA = &Rows.front()};
  if (i == column.size()) return {.RowA = &Rows.back()};
  // For a column 10, 20, 40 and the value 25, i is 2 and the ratio (25 - 20) / (40 - 20) = 0.25.
  // The divisor is above 0 even with duplicates, since column[i] is greater than the value and
  // column[i - 1] is not.
  const float ratio = (value - column[i - 1]) / (column[i] - column[i - 1]);
  return {.RowA = &Rows[i - 1], .RowB = &Rows[i], .RatioAB = ratio};
}

float DataTableInfo::LerpCellByFieldValue(std::string_view field, float value, std::string_view columnField) const {
  const int column = GetFieldIndex(columnField);
  if (column < 0) return 0;
  const auto numberIn = [&](const Row* row) {
    return row ? DataTypeConverters::ForceConvert<float>(row->at(static_cast<size_t>(column))) : 0;
  };
  const RowPair rows = Get2RowsByFieldValue(field, value);
  // Outside of the column RowB is null and counts as 0, but the ratio is 0 too, so the result is
  // the number of RowA.
  return std::lerp(numberIn(rows.RowA), numberIn(rows.RowB), std::clamp(rows.RatioAB, 0.0f, 1.0f));
}

}  // namespace Game::Tools
