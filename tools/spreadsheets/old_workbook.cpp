/*
 * Reads binary workbooks through FreeXL into plain sheets. ReadOldWorkbook makes an OldWorkbook
 * for a single Read, which opens the file and has ReadSheet copy the sheets cell by cell through
 * CellAt. Expect turns a failed library call into an exception. The calls share the handle, which
 * also remembers the active worksheet, so a sheet must be selected before its size and cells are
 * asked for.
 */
#include "tools/spreadsheets/old_workbook.h"

#include <freexl.h>

#include "engine/base/date.h"
#include "engine/base/text.h"

namespace Game::Tools {
namespace {

class OldWorkbook {
 public:
  explicit OldWorkbook(std::string path) : path_(std::move(path)) {}
  ~OldWorkbook() {
    if (handle_) freexl_close(handle_);
  }

  // To be called once per object, as a second opening would overwrite the handle. When a call in
  // here throws, the object is already complete, so the destructor still closes the file.
  std::vector<Sheet> Read() {
    Expect(freexl_open(path_.c_str(), &handle_));
    unsigned count = 0;
    Expect(freexl_get_info(handle_, FREEXL_BIFF_SHEET_COUNT, &count));
    std::vector<Sheet> sheets;
    for (unsigned short index = 0; index < count; ++index) sheets.push_back(ReadSheet(index));
    return sheets;
  }

 private:
  Sheet ReadSheet(unsigned short index) const {
    const char* name = nullptr;
    unsigned rows = 0;
    unsigned short columns = 0;
    Expect(freexl_get_worksheet_name(handle_, index, &name));
    // The dimensions and cell values below are those of the sheet selected here.
    Expect(freexl_select_active_worksheet(handle_, index));
    Expect(freexl_worksheet_dimensions(handle_, &rows, &columns));
    Sheet sheet{name ? name : "", std::vector<Row>(rows)};
    for (unsigned row = 0; row < rows; ++row) {
      Row& cells = sheet.Rows[row];
      // Empty cells at the end are taken off again below. A blank row stays as an empty one, so
      // that later rows keep their positions.
      for (unsigned short column = 0; column < columns; ++column) cells.push_back(CellAt(row, column));
      while (!cells.empty() && cells.back().IsNone()) cells.pop_back();
    }
    return sheet;
  }

  Cell CellAt(unsigned row, unsigned short column) const {
    FreeXL_CellValue cell{};
    Expect(freexl_get_cell_value(handle_, row, column, &cell));
    switch (cell.type) {
      case FREEXL_CELL_NULL:
        return {};
      case FREEXL_CELL_INT:
        // Whole numbers become doubles as well, the one number type that the exporter looks for
        // when it leaves out 0.
        return static_cast<double>(cell.value.int_value);
      case FREEXL_CELL_DOUBLE:
        return cell.value.double_value;
      case FREEXL_CELL_DATE:
      case FREEXL_CELL_DATETIME:
        // FreeXL gives dates as texts: "2020-01-31 12:00:00" becomes "2020-01-31T12:00:00" for the
        // parser. One that can't be parsed falls through and stays a text.
        if (const auto date = Engine::ParseDate(Engine::Replace(cell.value.text_value, " ", "T"))) return *date;
        [[fallthrough]];
      default:
        return cell.value.text_value;
    }
  }

  void Expect(int answer) const {
    if (answer != FREEXL_OK) throw std::runtime_error(Engine::Format("{0} is no workbook, or is damaged.", path_));
  }

  std::string path_;
  const void* handle_ = nullptr;
};

}  // namespace

std::vector<Sheet> ReadOldWorkbook(const std::string& path) {
  return OldWorkbook(path).Read();
}

}  // namespace Game::Tools
