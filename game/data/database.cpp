/*
 * Turns the JSON texts of tables into typed records and makes them findable by table, identifier,
 * class and category. Initialize gathers the texts; ParseTable later takes one, has the serializer
 * fill its rows, indexes them and hands them to records_, which owns them. Tables, lists and maps
 * hold bare pointers into records_, so nothing may be removed from there while they are in use. A
 * table asked for before Initialize comes out empty, because there is no text for it yet.
 */
#include "game/data/database.h"

#include "engine/base/find.h"
#include "engine/base/log.h"
#include "engine/device/assets.h"
#include "engine/device/files.h"
#include "engine/json/serializer.h"
#include "game/data/cells/table_converters.h"
#include "game/data/level_scaling.h"

namespace Game {

Database::Database() = default;
Database::~Database() = default;

void Database::Initialize() {
  InitializeSerializer();
  LoadPersistentData();
  LoadEmbeddedData();
}

void Database::InitializeSerializer() {
  serializer_ = std::make_unique<Engine::Serializer>();
  RegisterTableConverters(*serializer_);
}

// Downloaded tables lie anywhere below their folder and go by their file names. One that can't be read doesn't hide the
// shipped copy.
void Database::LoadPersistentData() {
  const std::string extension = ".json";
  for (const std::string& path : Engine::DataFiles().List("DB")) {
    if (!path.ends_with(extension)) continue;
    // In a path without a slash rfind gives npos, and npos + 1 wraps to 0, so the whole path
    // counts as the file name.
    const std::string name = Engine::Replace(path.substr(path.rfind('/') + 1), extension, "");
    if (jsonCache_.contains(name)) continue;
    try {
      // The right side of an assignment is evaluated first, so a failing Read leaves no empty
      // entry behind that would keep out the shipped text.
      jsonCache_[name] = Engine::DataFiles().Read(path);
    } catch (const std::exception& error) {
      Engine::Log::Error("{0}", error.what());
    }
  }
}

void Database::LoadEmbeddedData() {
  for (Engine::TextAsset& table : Engine::Assets::All("tables")) {
    // try_emplace leaves a name that is already there alone, which is why the downloaded texts
    // have to be loaded first.
    jsonCache_.try_emplace(std::move(table.Name), std::move(table.Text));
  }
}

void Database::Reset() {
  jsonCache_.clear();
  // The tables are moved, not destroyed, because callers hold bare pointers to them. records_
  // stays untouched for the same reason, so GetStatistics goes on counting the old records.
  for (auto& [name, table] : tableCache_) otherTables_.push_back(std::move(table));
  tableCache_.clear();
  dataObjects_.clear();
  dataObjectsList_.clear();
  dataObjectsByCategories_.clear();
}

TableBase* Database::FindCachedTable(const std::string& name) const {
  return Engine::ValueOrNone(tableCache_, name);
}

std::vector<TableBase*> Database::FindTablesOf(const std::type_info& rowClass) const {
  std::vector<TableBase*> tables;
  for (const auto& [name, table] : tableCache_) {
    if (table->RowClass() == rowClass) tables.push_back(table.get());
  }
  return tables;
}

void Database::ForEachRow(const std::string& name, const std::function<void(const Engine::Json&)>& read) {
  const auto text = jsonCache_.find(name);
  if (text == jsonCache_.end() || Engine::Trim(text->second).empty()) return;
  size_t number = 0;
  try {
    const Engine::Json rows = Engine::ParseJson(text->second);
    if (!rows.is_array()) throw Engine::JsonError("it is no list of rows");
    for (const Engine::Json& row : rows) {
      ++number;
      // Null rows are skipped but still counted, so the number in an error matches the position in
      // the text.
      if (!row.is_null()) read(row);
    }
  } catch (const std::exception& error) {
    // The number is still 0 when the text as a whole could not be parsed; then the message names
    // no row.
    const std::string row = number == 0 ? "" : Engine::Format(", row {0}", number);
    throw DataError(Engine::Format("Table \"{0}\"{1}: {2}", name, row, error.what()));
  }
}

TableBase* Database::ParseTable(const std::string& name, std::unique_ptr<TableBase> table) {
  // This empty table isn't entered under its name, so the next request for the name makes another
  // one.
  if (!jsonCache_.contains(name)) return otherTables_.emplace_back(std::move(table)).get();
  // All rows are filled before the first is indexed. If one throws, the indexes are unchanged and
  // the text is still in jsonCache_.
  std::vector<std::unique_ptr<OverridableData>> rows;
  ForEachRow(name, [&](const Engine::Json& row) { serializer_->Fill(row, *rows.emplace_back(table->MakeRow())); });
  for (std::unique_ptr<OverridableData>& row : rows) {
    table->Append(*row);
    // A disabled row stays in its table but can't be found by identifier, type or category.
    // Indexing comes before Keep, which empties the pointer.
    if (row->Enabled() && !row->ID().empty()) Index(*row);
    Keep(std::move(row));
  }
  jsonCache_.erase(name);
  return (tableCache_[name] = std::move(table)).get();
}

template <class T>
std::vector<T> Database::GetRawTable(const std::string& name) {
  std::vector<T> rows;
  ForEachRow(name, [&](const Engine::Json& row) { serializer_->Fill(row, rows.emplace_back()); });
  return rows;
}
template std::vector<ScalingRawData> Database::GetRawTable(const std::string& name);

void Database::RegisterItems(std::vector<std::unique_ptr<OverridableData>> rows) {
  for (std::unique_ptr<OverridableData>& row : rows) {
    Index(*row);
    Keep(std::move(row));
  }
}

void Database::Index(OverridableData& record) {
  // A later record with the same identifier replaces the earlier one here, while the list and the
  // category map keep both.
  dataObjects_[record.ID()] = &record;
  dataObjectsList_.push_back(&record);
  auto* item = dynamic_cast<BaseItemData*>(&record);
  if (item && item->Category() && item->SubCategory()) {
    dataObjectsByCategories_[{item->Category(), item->SubCategory()}].push_back(item);
  }
}

OverridableData* Database::FindObject(const std::string& id) const {
  return Engine::ValueOrNone(dataObjects_, id);
}

const std::vector<BaseItemData*>* Database::GetBaseItemData(CategoryData* category, CategoryData* subCategory) const {
  return Engine::ValueOrNone(dataObjectsByCategories_, {category, subCategory});
}

Database::Statistics Database::GetStatistics() const {
  return {static_cast<int>(tableCache_.size()), static_cast<int>(records_.size())};
}

}  // namespace Game
