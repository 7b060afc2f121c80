#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "tools/spreadsheets/data_type_converters.h"
#include "tools/spreadsheets/workbook.h"

namespace Game::Tools {

struct TableColumnInfo {
  int ColumnIndex = -1;  // in the sheet
  std::string ColumnName;
};

// A data table as it stands in a workbook. The position of a field is also that of its value in every row.
class DataTableInfo {
 public:
  std::string Name;
  std::string Sheet;
  std::string Database;  // the name of the workbook
  std::vector<TableColumnInfo> Fields;
  std::vector<Row> Rows;

  Row GetRow(size_t position) const { return position < Rows.size() ? Rows[position] : Row(); }
  int GetFieldIndex(std::string_view field) const;  // -1 when there is none

  // Every value of a column; what can't be a T is an empty one.
  template <class T>
  std::vector<T> GetColumn(size_t index) const {
    std::vector<T> column;
    for (const Row& row : Rows) column.push_back(DataTypeConverters::ForceConvert<T>(row.at(index)));
    return column;
  }
  template <class T>
  std::optional<std::vector<T>> GetColumnForField(std::string_view field) const {
    const int index = GetFieldIndex(field);
    if (index < 0) return std::nullopt;
    return GetColumn<T>(static_cast<size_t>(index));
  }

  // The first row that has the value there; none when there is no such row or field.
  template <class T>
  const Row* GetRowByFieldValue(size_t fieldIndex, const T& value) const {
    for (const Row& row : Rows) {
      if (DataTypeConverters::EqualsAfterConvert<T>(row.at(fieldIndex), value)) return &row;
    }
    return nullptr;
  }
  template <class T>
  const Row* GetRowByFieldValue(std::string_view field, const T& value) const {
    const int index = GetFieldIndex(field);
    return index < 0 ? nullptr : GetRowByFieldValue<T>(static_cast<size_t>(index), value);
  }
  template <class T>
  Cell GetCellByFieldValue(std::string_view field, const T& value, std::string_view columnField) const {
    const int column = GetFieldIndex(columnField);
    const Row* row = GetRowByFieldValue<T>(field, value);
    return column < 0 || !row ? Cell() : row->at(static_cast<size_t>(column));
  }

  // The rows between which a value lies in a column of ascending numbers. Outside of the column there is only the row
  // at that end.
  struct RowPair {
    const Row* RowA = nullptr;
    const Row* RowB = nullptr;
    float RatioAB = 0;  // the way from the one to the other
  };
  RowPair Get2RowsByFieldValue(std::string_view field, float value) const;
  // What a column of numbers would hold for a value between two rows.
  float LerpCellByFieldValue(std::string_view field, float value, std::string_view columnField) const;
};

}  // namespace Game::Tools
