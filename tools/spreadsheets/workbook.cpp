#include "tools/spreadsheets/workbook.h"

#include <stdexcept>

#include "engine/base/date.h"
#include "engine/base/log.h"
#include "tools/spreadsheets/old_workbook.h"
#include "tools/spreadsheets/package.h"

namespace Game::Tools {

// What all sheets of a workbook share.
struct SharedParts {
  std::vector<std::string> texts;
  std::vector<bool> isDateStyle;  // by the number that a cell names its style with
  bool countsFrom1904 = false;
};

// A text may be cut into runs of different looks; what stands above it to help reading is no part of it.
static std::string ReadText(const pugi::xml_node& node) {
  std::string text = Child(node, "t").text().get();
  for (const pugi::xml_node& run : Children(node, "r")) text += Child(run, "t").text().get();
  return text;
}

// Dates are numbers that are shown as dates. Their picture says so with a letter for a unit of time, outside of quoted
// texts, of colours in brackets and of characters that stand for themselves.
static bool IsDatePicture(std::string_view picture) {
  for (size_t i = 0; i < picture.size(); ++i) {
    const char character = picture[i];
    if (character == '\\' || character == '_' || character == '*') {
      ++i;
    } else if (character == '"' || character == '[') {
      i = std::min(picture.find(character == '"' ? '"' : ']', i + 1), picture.size());
    } else if (std::string_view("ymdhsYMDHS").find(character) != std::string_view::npos) {
      return true;
    }
  }
  return false;
}

static std::vector<bool> ReadDateStyles(const pugi::xml_node& styles) {
  std::map<int, bool> isDateFormat;
  for (const auto& [first, last] : {std::pair(14, 22), std::pair(27, 36), std::pair(45, 47), std::pair(50, 58)}) {
    for (int format = first; format <= last; ++format) isDateFormat[format] = true;  // known without a picture
  }
  for (const pugi::xml_node& format : Children(Child(styles, "numFmts"), "numFmt")) {
    isDateFormat[format.attribute("numFmtId").as_int()] = IsDatePicture(format.attribute("formatCode").value());
  }
  std::vector<bool> isDateStyle;
  for (const pugi::xml_node& style : Children(Child(styles, "cellXfs"), "xf")) {
    isDateStyle.push_back(isDateFormat[style.attribute("numFmtId").as_int()]);
  }
  return isDateStyle;
}

static SharedParts ReadSharedParts(const Package& package, const Package::Relations& relations) {
  SharedParts shared;
  if (const auto texts = relations.byKind.find("sharedStrings"); texts != relations.byKind.end()) {
    const pugi::xml_document document = package.Read(texts->second);
    for (const pugi::xml_node& text : Children(document.document_element(), "si")) {
      shared.texts.push_back(ReadText(text));
    }
  }
  if (const auto styles = relations.byKind.find("styles"); styles != relations.byKind.end()) {
    shared.isDateStyle = ReadDateStyles(package.Read(styles->second).document_element());
  }
  return shared;
}

static Cell ReadNumber(double number, bool isDate, bool countsFrom1904) {
  constexpr double yearTenThousand = 2'958'466;
  if (!isDate || number < 0 || number >= yearTenThousand) return number;
  // Spreadsheets believe in a 29th of February 1900: up to it the count is one day off.
  const Engine::DateTime start =
      countsFrom1904 ? Engine::DateOf(1904, 1, 1) : Engine::DateOf(1899, 12, number < 60 ? 31 : 30);
  return start + std::chrono::milliseconds(Engine::ToLongInteger(Engine::RoundToEven(number * 86'400'000)));
}

static Cell ReadCell(const pugi::xml_node& cell, const SharedParts& shared) {
  const std::string_view kind = cell.attribute("t").value();
  const std::string content = Child(cell, "v").text().get();
  if (kind == "inlineStr") return ReadText(Child(cell, "is"));
  if (kind == "str") return content;  // the result of a formula
  if (content.empty()) return {};
  if (kind == "s") return shared.texts.at(Engine::Parse<size_t>(content).value());
  if (kind == "b") return content == "1";
  if (kind == "d") return Engine::ParseDate(content).value();
  if (kind == "e") {
    Engine::Log::Warning("The formula in {0} has no result but {1}", cell.attribute("r").value(), content);
    return {};
  }
  const size_t style = cell.attribute("s").as_uint();
  const bool isDate = style < shared.isDateStyle.size() && shared.isDateStyle[style];
  return ReadNumber(Engine::Parse<double>(content).value(), isDate, shared.countsFrom1904);
}

// From a place like "AB7"; a cell without one stands beside the cell before it.
static size_t ColumnOf(const pugi::xml_node& cell, size_t next) {
  size_t column = 0;
  for (const char* letter = cell.attribute("r").value(); *letter >= 'A' && *letter <= 'Z'; ++letter) {
    column = column * 26 + static_cast<size_t>(*letter - 'A') + 1;
  }
  return column == 0 ? next : column - 1;
}

static Row ReadRow(const pugi::xml_node& row, const SharedParts& shared) {
  constexpr size_t mostColumns = 16'384;
  Row cells;
  size_t next = 0;
  for (const pugi::xml_node& cell : Children(row, "c")) {
    const size_t column = ColumnOf(cell, next);
    next = column + 1;
    Cell value = ReadCell(cell, shared);
    if (value.IsNone()) continue;
    if (column >= mostColumns) throw std::out_of_range("A cell stands outside of the sheet.");
    if (column >= cells.size()) cells.resize(column + 1);
    cells[column] = std::move(value);
  }
  return cells;
}

static std::vector<Row> ReadRows(const pugi::xml_node& sheet, const SharedParts& shared) {
  constexpr size_t mostRows = 1'048'576;
  std::vector<Row> rows;
  for (const pugi::xml_node& row : Children(Child(sheet, "sheetData"), "row")) {
    const size_t number = row.attribute("r").as_uint(static_cast<unsigned>(rows.size()) + 1);
    if (number == 0 || number > mostRows) throw std::out_of_range("A row stands outside of the sheet.");
    if (number > rows.size()) rows.resize(number);
    rows[number - 1] = ReadRow(row, shared);
  }
  return rows;
}

// The identifier of a relation is the one attribute of a sheet that has a prefix.
static std::string RelationOf(const pugi::xml_node& sheet) {
  const auto isRelation = [](const pugi::xml_attribute& a) { return std::string_view(a.name()).ends_with(":id"); };
  return sheet.find_attribute(isRelation).value();
}

std::vector<Sheet> ReadWorkbook(const std::string& path) {
  if (Engine::ToLower(path).ends_with(".xls")) return ReadOldWorkbook(path);
  const Package package(path);
  const std::string part = package.RelationsOf("").byKind["officeDocument"];
  const pugi::xml_document workbook = package.Read(part);
  const Package::Relations relations = package.RelationsOf(part);
  SharedParts shared = ReadSharedParts(package, relations);
  shared.countsFrom1904 = Child(workbook.document_element(), "workbookPr").attribute("date1904").as_bool();

  std::vector<Sheet> sheets;
  for (const pugi::xml_node& sheet : Children(Child(workbook.document_element(), "sheets"), "sheet")) {
    const std::string name = sheet.attribute("name").value();
    try {
      const pugi::xml_document content = package.Read(relations.byIdentifier.at(RelationOf(sheet)));
      sheets.push_back({name, ReadRows(content.document_element(), shared)});
    } catch (const std::exception& error) {
      throw std::runtime_error(Engine::Format("Sheet {0} of {1} is damaged: {2}", name, path, error.what()));
    }
  }
  return sheets;
}

}  // namespace Game::Tools
