/*
 * Turns tables into JSON arrays of records and writes a file for each. SaveTablesToJson hands the
 * rows to ToJson, which decides cell by cell what to write: IsLeftOut drops default values, while
 * ContinuesRows and ChangesWithLevel thin out the rows of higher levels. The order of the columns
 * matters there, because the level takes effect only from its own column on.
 */
#include "tools/spreadsheets/json_exporter.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/text.h"
#include "engine/device/files.h"
#include "engine/json/json.h"

namespace Game::Tools {

// Items of many levels: the rows of higher levels continue the row of the first one and tell only what changes.
static bool ContinuesRows(const DataTableInfo& table) {
  // These are compared with the name of the sheet, not of the table, so they hold for all tables
  // in such a sheet.
  constexpr std::string_view sheets[] = {"WeaponData", "CharacterWeaponData", "GearData"};
  return std::ranges::find(sheets, table.Sheet) != std::end(sheets);
}
static bool ChangesWithLevel(std::string_view column) {
  constexpr std::string_view columns[] = {
      "Damage",     "MinDamage",           "MaximumDurability", "DurabilityLostByHit",
      "Durability", "DurabilityThreshold", "MaxHealthAdded"};
  return std::ranges::find(columns, column) != std::end(columns);
}

// Goes by the type that the cell holds: the number 0 is left out, but a text "0" is written.
static bool IsLeftOut(const Cell& cell) {
  const bool* flag = cell.As<bool>();
  const double* number = cell.As<double>();
  return cell.IsNone() || (flag && !*flag) || (number && *number == 0);
}

static Engine::Json ToJson(const Row& row, const DataTableInfo& table) {
  Engine::Json json = Engine::Json::object();
  bool isContinued = false;
  for (size_t k = 0; k < row.size(); ++k) {
    // Cells and Fields share their positions, since the converter stores one value per field.
    const std::string& column = table.Fields[k].ColumnName;
    // Records begin enabled, and so may the row that this one continues: here, false says something.
    const std::optional<bool> enabled = column == "Enabled" ? row[k].To<bool>() : std::nullopt;
    if (enabled) {
      json[column] = Engine::ToText(*enabled);
    } else if (!IsLeftOut(row[k]) && (!isContinued || ChangesWithLevel(column))) {
      json[column] = ToText(row[k]);
    }
    // With the columns ID, Level, Name and Damage, a row of level 2 gets ID, Level and Damage, but
    // no Name: ID was written before the level was known. An empty or 0 level is not in the JSON,
    // so such a row is written like a first one.
    if (column == "Level" && json.contains(column) && ContinuesRows(table)) {
      const std::string text = json[column];
      const std::optional<int> level = Engine::Parse<int>(text);
      if (!level) throw std::runtime_error(Engine::Format("{0}: the level {1} is no whole number", table.Name, text));
      isContinued = *level > 1;
    }
  }
  return json;
}

void JsonExporter::SaveTablesToJson(std::span<const DataTableInfo> tables, const std::string& destinationFolder) {
  const Engine::Files destination(destinationFolder);
  for (const DataTableInfo& table : tables) {
    Engine::Json rows = Engine::Json::array();
    // All rows are converted before the file is written. When ToJson throws, this table and those
    // after it get no file, while earlier files stay.
    for (const Row& row : table.Rows) rows.push_back(ToJson(row, table));
    destination.Write(Engine::Format("{0}/{1}/{2}.json", table.Database, table.Sheet, table.Name),
                      Engine::PrintJsonIndented(rows));
  }
}

}  // namespace Game::Tools
