/*
 * Builds .xlsx files for tests with libxlsxwriter. Each call of Sheet walks over its rows and
 * hands every cell to the Write overload for its type; row_ and column_ carry the position from
 * one to the other. Save comes last and only once, because closing writes the file and frees the
 * workbook.
 */
#pragma once

#include <filesystem>
#include <string>
#include <variant>
#include <vector>
#include <xlsxwriter.h>

#include "engine/base/date.h"
#include "engine/device/files.h"

namespace Game::Tools {

// Writes a workbook as a spreadsheet program would. The cells of a row follow each other; an empty one is
// std::monostate.
class SampleWorkbook {
 public:
  // The library calculates nothing, so the result to be stored is given along with the formula.
  struct Formula {
    std::string text;
    std::string result;
  };
  using Cell = std::variant<std::monostate, const char*, double, bool, lxw_datetime, Formula>;

  // path_ is declared before workbook_ and is therefore ready when the library asks for it.
  explicit SampleWorkbook(const std::string& name)
      : path_(Engine::DataFiles().Folder() / (name + ".xlsx")), workbook_(workbook_new(path_.c_str())) {
    date_ = workbook_add_format(workbook_);
    // A date is stored as a plain number, and only its format marks it as a date. The colour and
    // the quoted word test how well a reader recognises that.
    format_set_num_format(date_, "[Red]dd/mm/yyyy \"at\" hh:mm");
  }

  SampleWorkbook& Sheet(const std::string& name, const std::vector<std::vector<Cell>>& rows) {
    sheet_ = workbook_add_worksheet(workbook_, name.c_str());
    for (row_ = 0; row_ < rows.size(); ++row_) {
      for (column_ = 0; column_ < rows[row_].size(); ++column_) {
        std::visit([this](const auto& value) { Write(value); }, rows[row_][column_]);
      }
    }
    return *this;
  }

  std::string Save() {
    // The file is first written on closing, so the folder must exist by now.
    std::filesystem::create_directories(Engine::DataFiles().Folder());
    workbook_close(workbook_);
    return path_;
  }

 private:
  // Writes nothing, but the column still moves on, which leaves a gap.
  void Write(std::monostate) {}
  void Write(const char* text) { worksheet_write_string(sheet_, row_, column_, text, nullptr); }
  void Write(double number) { worksheet_write_number(sheet_, row_, column_, number, nullptr); }
  void Write(bool flag) { worksheet_write_boolean(sheet_, row_, column_, flag, nullptr); }
  void Write(lxw_datetime date) { worksheet_write_datetime(sheet_, row_, column_, &date, date_); }
  void Write(const Formula& formula) {
    worksheet_write_formula_str(sheet_, row_, column_, formula.text.c_str(), nullptr, formula.result.c_str());
  }

  std::string path_;
  lxw_workbook* workbook_;
  lxw_worksheet* sheet_ = nullptr;
  lxw_format* date_;
  lxw_row_t row_ = 0;
  lxw_col_t column_ = 0;
};

}  // namespace Game::Tools
