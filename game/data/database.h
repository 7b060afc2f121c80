#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/ordered_map.h"
#include "engine/base/text.h"
#include "engine/json/json.h"
#include "game/data/records/items/item_data.h"
#include "game/data/table.h"

namespace Engine {
class Serializer;
}

namespace Game {

// A table that can't be read. `what` names the table, the row and the column.
struct DataError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Enters a row of the named table under a key that no other row may have.
template <class Map, class Row>
void AddUnderKey(Map& rows, const typename Map::key_type& key, Row* row, const std::string& table) {
  if (rows.Contains(key)) throw DataError(Engine::Format("Table \"{0}\" has two rows for \"{1}\"", table, key));
  rows.Set(key, row);
}

// All static data tables. Their texts are gathered once, downloaded copies before shipped ones; a table is parsed when
// it is first asked for, and stays for the whole run.
class Database {
 public:
  Database();
  ~Database();

  void Initialize();
  // Empties the store for a new load. Tables and records that were handed out stay as they are.
  void Reset();

  // None when the table has been parsed into rows of another class; a new empty table when there is no such text.
  template <class T>
  Table<T>* GetTable(const std::string& name) {
    if (TableBase* parsed = FindCachedTable(name)) return dynamic_cast<Table<T>*>(parsed);
    return static_cast<Table<T>*>(ParseTable(name, std::make_unique<Table<T>>()));
  }
  // For rows that are no records: they are never indexed. database.cpp names the classes of such rows.
  template <class T>
  std::vector<T> GetRawTable(const std::string& name);
  // Every row under its key, in row order. Two rows of one key are an error.
  template <class Value, class KeyOf>
  auto GetDictionary(const std::string& name, KeyOf keyOf) {
    Engine::OrderedMap<std::remove_cvref_t<std::invoke_result_t<KeyOf, const Value&>>, Value*> rows;
    for (Value* row : *GetTable<Value>(name)) AddUnderKey(rows, std::invoke(keyOf, *row), row, name);
    return rows;
  }
  // An empty table that comes from no text, for rows that are made or gathered.
  template <class T>
  Table<T>* MakeTable() {
    return static_cast<Table<T>*>(otherTables_.emplace_back(std::make_unique<Table<T>>()).get());
  }
  TableBase* FindCachedTable(const std::string& name) const;
  // Every table whose rows are of that class, by name.
  std::vector<TableBase*> FindTablesOf(const std::type_info& rowClass) const;

  // Indexes rows that come from no table. The store owns them from now on.
  void RegisterItems(std::vector<std::unique_ptr<OverridableData>> rows);
  void Keep(std::unique_ptr<OverridableData> row) { records_.push_back(std::move(row)); }

  // An enabled row of any table by its identifier; of two, the one that was read last. None when it is no T.
  template <class T>
  T* GetObjectAs(const std::string& id) const {
    return dynamic_cast<T*>(FindObject(id));
  }
  template <class T>
  std::vector<T*> GetObjectsOfType() const {
    std::vector<T*> objects;
    for (OverridableData* record : dataObjectsList_) {
      if (T* object = dynamic_cast<T*>(record)) objects.push_back(object);
    }
    return objects;
  }
  // The enabled items of a category and subcategory, in the order of reading; none when there are none.
  const std::vector<BaseItemData*>* GetBaseItemData(CategoryData* category, CategoryData* subCategory) const;

  struct Statistics {
    int tables = 0;
    int records = 0;
  };
  Statistics GetStatistics() const;

 private:
  void InitializeSerializer();
  void LoadPersistentData();
  void LoadEmbeddedData();
  TableBase* ParseTable(const std::string& name, std::unique_ptr<TableBase> table);
  void ForEachRow(const std::string& name, const std::function<void(const Engine::Json&)>& read);
  void Index(OverridableData& record);
  OverridableData* FindObject(const std::string& id) const;

  std::map<std::string, std::string> jsonCache_;  // texts of tables that nobody has asked for yet
  std::map<std::string, std::unique_ptr<TableBase>> tableCache_;
  std::vector<std::unique_ptr<TableBase>> otherTables_;  // that somebody holds, but nobody finds by name
  std::unordered_map<std::string, OverridableData*> dataObjects_;
  std::vector<OverridableData*> dataObjectsList_;
  std::map<std::pair<CategoryData*, CategoryData*>, std::vector<BaseItemData*>> dataObjectsByCategories_;
  std::vector<std::unique_ptr<OverridableData>> records_;
  std::unique_ptr<Engine::Serializer> serializer_;
};

}  // namespace Game
