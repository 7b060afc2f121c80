/*
 * Applies one entry of a live event to a row of static data and takes it back later.
 * OverwriteDataFields finds the row by class and identifier, or adds one, and then hands it to
 * Apply or Restore. The OverrideInfo carries the state between the two calls: the old values, and
 * whether the row was added. The same object must therefore be passed both times.
 */
#include "game/data/overwritten_data.h"

#include "engine/base/log.h"
#include "engine/reflect/class.h"
#include "game/data/database.h"
#include "game/data/news_event.h"

namespace Game {

// Tables are often called like the class of their rows; if none is, every table of such rows may have the row.
static std::vector<TableBase*> FindTables(const Database& database, const std::string& rowClassName) {
  const Engine::Class* rowClass = Engine::FindClass<OverridableData>(rowClassName);
  if (!rowClass) return {};
  TableBase* namesake = database.FindCachedTable(rowClassName);
  // The name alone doesn't decide, since a table may be called like the class and still hold rows
  // of another one. In that case the search goes on by class.
  if (namesake && namesake->RowClass() == rowClass->Info()) return {namesake};
  return database.FindTablesOf(rowClass->Info());
}

// With both set, the row exists. With only the table set, a row can be added there. With neither,
// no table takes such rows.
struct RowPlace {
  TableBase* table;
  OverridableData* row;
};

// Where a row of that identifier would go when there is none.
static RowPlace FindPlace(const std::vector<TableBase*>& tables, const std::string& id) {
  for (TableBase* table : tables) {
    // This is a linear search, and the first match wins, in the order of the tables.
    for (size_t place = 0; place < table->size(); ++place) {
      if (table->RowAt(place).ID() == id) return {table, &table->RowAt(place)};
    }
  }
  return {tables.empty() ? nullptr : tables.front(), nullptr};
}

// The identifier is set before the table gets the row. The table receives only a reference, while
// ownership passes to the database.
static OverridableData& AddRow(Database& database, TableBase& table, const std::string& id) {
  std::unique_ptr<OverridableData> row = table.MakeRow();
  OverridableData& added = *row;
  added.SetID(id);
  table.Append(added);
  database.Keep(std::move(row));
  return added;
}

// Numbers, flags and enumerations always have a value; all else can be nothing.
static Engine::Value Nothing(const Engine::Type& type) {
  // An empty value stands for a type that has no such state. For other types the result is a newly
  // made value of that type.
  const bool hasValue = type.Kind() == Engine::TypeKind::Number || type.Kind() == Engine::TypeKind::Flag ||
                        type.Kind() == Engine::TypeKind::Enumeration;
  return hasValue ? Engine::Value() : type.Box(type.Make().get());
}

// False for a name that the enumeration doesn't have: as in a table, it means nothing.
static bool Overwrite(const Engine::Member& member, void* row, const Engine::Json& value) {
  if (member.Set(row, value.is_null() ? Nothing(member.type()) : Engine::ToValue(value))) return true;
  // Only an unknown enumeration name is passed over, and the member keeps its value. Any other
  // misfit, such as text for a number, ends in the exception.
  if (member.type().Kind() == Engine::TypeKind::Enumeration && value.is_string()) return false;
  throw DataError(Engine::Format("{0} can't become {1}", member.name, Engine::PrintJson(value)));
}

static bool Apply(OverridableData& row, const std::shared_ptr<NewsEvent>& liveEvent, OverrideInfo& dataInfo) {
  const Engine::Class& rowClass = *Engine::ClassOf(row);
  // The cast gives the address of the whole object, which can differ from that of its
  // OverridableData part. The members are read and written from that address.
  void* object = dynamic_cast<void*>(&row);
  bool hasChanged = false;
  for (const auto& [name, value] : dataInfo.Data.items()) {
    const Engine::Member* member = name.starts_with('$') ? nullptr : rowClass.FindMember(name);
    if (!member || !member->CanWrite()) continue;
    // The old value is read before the write but stored only after it succeeded, so DefaultData
    // lists just the members that changed. An applied entry must be restored before it is applied
    // again: if 10 became 20, a second pass would store 20 as the old value.
    Engine::Value before = member->Get(object);
    if (!Overwrite(*member, object, value)) continue;
    dataInfo.DefaultData.Set(name, std::move(before));
    hasChanged = true;
  }
  row.SetLiveEvent(liveEvent);
  return hasChanged;
}

static bool Restore(const RowPlace& place, const std::shared_ptr<NewsEvent>& liveEvent, OverrideInfo& dataInfo) {
  // Taking the values out leaves DefaultData empty, so a second restore has nothing to write back.
  const Engine::OrderedMap<std::string, Engine::Value> values = std::exchange(dataInfo.DefaultData, {});
  // A row that exists only for the event leaves its table whole, so its members needn't be reset.
  if (std::exchange(dataInfo.Added, false)) {
    place.table->Remove(*place.row);
    return true;
  }
  const Engine::Class& rowClass = *Engine::ClassOf(*place.row);
  // Apply stored these names only after it had found the members, so the lookup finds them again.
  for (const auto& [name, value] : values) rowClass.FindMember(name)->Set(dynamic_cast<void*>(place.row), value);
  if (place.row->LiveEvent() == liveEvent) place.row->SetLiveEvent(nullptr);  // another event may have the row by now
  return !values.empty();
}

bool OverwriteDataFields(Database& database, const std::shared_ptr<NewsEvent>& liveEvent, OverrideInfo& dataInfo,
                         bool restore) {
  if (dataInfo.ID.empty() || dataInfo.DataType.empty()) return false;
  RowPlace place = FindPlace(FindTables(database, dataInfo.DataType), dataInfo.ID);
  if (!place.row) {
    // Restoring never creates a row. If it is gone, there is nothing to put back.
    if (restore) return false;
    dataInfo.NewTable = !place.table;
    if (dataInfo.NewTable) {
      Engine::Log::Error("A live event changes {0}, but no table has rows of the class {1}", dataInfo.ID,
                         dataInfo.DataType);
      return false;
    }
    place.row = &AddRow(database, *place.table, dataInfo.ID);
    // This is set before Apply runs, so the row is still known as an added one if a value makes
    // Apply throw.
    dataInfo.Added = true;
  }
  const bool hasChanged = restore ? Restore(place, liveEvent, dataInfo) : Apply(*place.row, liveEvent, dataInfo);
  // Listeners are told last, when the values and the live event of the row are already in place.
  if (hasChanged) place.row->TriggerDataChanged();
  return hasChanged;
}

}  // namespace Game
